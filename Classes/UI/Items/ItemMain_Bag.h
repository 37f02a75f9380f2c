#pragma once

#include "Layer.h"

class CZRTableView;

/// A row for each kind of item that the player owns, fragments aside.
class ItemMain_Bag : public engine::Layer {
public:
    static ItemMain_Bag* create() { return engine::makeWithInit<ItemMain_Bag>(); }
    bool init() override;
    void RefreshBagItemNum();

private:
    void _createBagViewContent(uint16_t id);
    void _onUseItemBtnClicked(uint16_t id);

    /// Its keys are item ids.
    CZRTableView* m_List = nullptr;
    engine::Node* m_EmptyHint = nullptr;
};
