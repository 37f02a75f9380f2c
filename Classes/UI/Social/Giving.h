/*
 * Declares a page that refills itself whenever it is shown, and that takes single changes through
 * GivingEvents in between.
 */
#pragma once

#include "ZRUpdateLayer.h"
#include "social_events.h"

class CZRLabelFont;
class RowsById;
struct T_FriendGift;

/// The page of the friends screen on which the gifts of stamina wait.
class CGiving : public CZRUpdateLayer, public GivingEvents {
public:
    static CGiving* create() { return engine::makeWithInit<CGiving>(); }
    bool init() override;
    void setUpdate(bool show, unsigned) override;

    // Adds only the rows that are missing, so calling it repeatedly makes no duplicates.
    void checkGiftCell() override;
    void delGiftCell(int gift) override;
    void refreshResidualInfo() override;

private:
    void addGiftCell(const T_FriendGift& gift);
    void OnReceiveBtnClick(int32_t gift);
    void OnReceiveSentBtnClick();

    RowsById* m_Gifts = nullptr;
    CZRLabelFont* m_Remaining = nullptr;
};
