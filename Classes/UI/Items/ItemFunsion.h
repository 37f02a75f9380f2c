#pragma once

#include "PopupScreen.h"
#include "item_events.h"

class CZRLabelFont;
class ZREditBox;
struct T_FusionInfo;

/// Makes a prop from others, as often as the player says. It is shown with the prop's id.
class CItemFunsion : public PopupScreen, public ItemFunsionEvents {
public:
    static CItemFunsion* create() { return engine::makeWithInit<CItemFunsion>(); }
    bool init() override;
    void update(float) override;
    void refresh() override;

private:
    void onShow(unsigned item) override;
    void onHide() override;
    /// Null for an item that can't be fused.
    const T_FusionInfo* rule() const;
    void refreshFunsionAttribute(int count);
    void changeCount(int step);
    void _onFunsionBtnClicked();

    /// Holds the result and its materials.
    engine::Node* m_Recipe = nullptr;
    CZRLabelFont* m_Cost = nullptr;
    ZREditBox* m_CountBox = nullptr;

    uint16_t m_Item = 0;
    uint8_t m_Count = 1;
};
