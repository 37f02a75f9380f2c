#pragma once

#include "PopupScreen.h"

class CZRLabelFont;

/// Offers to renew the player's month card, or to change it for the next better one.
class CMonthCardTip : public PopupScreen {
public:
    static CMonthCardTip* create() { return engine::makeWithInit<CMonthCardTip>(); }
    bool init() override;

    bool onTouchBegan(const engine::Touch& touch) override;

private:
    /// A button with its price.
    struct Offer {
        engine::Node* node = nullptr;
        CZRLabelFont* price = nullptr;
    };

    void onShow(unsigned) override;

    engine::Node* m_Frame = nullptr;
    CZRLabelFont* m_Days = nullptr;
    CZRLabelFont* m_UpgradeText = nullptr;
    CZRLabelFont* m_BetterCards = nullptr;
    Offer m_Renewal;
    Offer m_Upgrade;
};
