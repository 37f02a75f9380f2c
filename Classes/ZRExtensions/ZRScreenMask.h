#pragma once

#include "Layer.h"

/// Covers the margins beside the design area. Those of a wide window always, those of a tall one on demand.
class CZRScreenMask : public engine::Layer {
public:
    static CZRScreenMask* create() { return engine::makeWithInit<CZRScreenMask>(); }
    bool init() override;

    void setMaskVisible(bool visible);

private:
    engine::Node* m_Top = nullptr;
    engine::Node* m_Bottom = nullptr;
};
