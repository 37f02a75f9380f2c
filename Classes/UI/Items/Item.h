#pragma once

#include "Layer.h"

#include <map>

class CZRLabelFont;
class Page;
struct T_ItemInfo;

/// The twelve props as a pyramid, in which each row is fused from the one below.
class CItem : public engine::Layer {
public:
    static CItem* create() { return engine::makeWithInit<CItem>(); }
    bool init() override;
    void RefreshItemNum();

private:
    void _createProp(const Page& board, const T_ItemInfo& item);

    /// By item.
    std::map<uint16_t, CZRLabelFont*> m_Counts;
};
