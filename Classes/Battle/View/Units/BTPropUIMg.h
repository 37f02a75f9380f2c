#pragma once

#include "BTPropUI.h"

#include <map>

/// Makes the views of the props on the battle layer, and finds them by their object ids.
class BTPropUIMg : public PropViews {
public:
    explicit BTPropUIMg(engine::Node& layer) : m_Layer(layer) {}

    void createPropUI(const Prop& prop, T_Point origin, bool dropIn) override;
    BTPropUI* getPropUI(uint32_t id) override;
    void removePropUI(uint32_t id) override;
    /// Forgets all views; without `cleanup` they stay on the layer.
    void clearWithCleanup(bool cleanup) override;

private:
    engine::Node& m_Layer;
    std::map<uint32_t, BTPropUI*> m_Views; ///< children of the layer
};
