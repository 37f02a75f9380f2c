#pragma once

#include "DoubleTapGuard.h"
#include "PopupScreen.h"
#include "ShopRules.h"
#include "item_events.h"

class CountdownClock;
class CZRLabelFont;

/// Gold for diamonds. Purchases in quick succession make a streak, which pays more.
class CGetGold : public PopupScreen, public GetGoldEvents {
public:
    static CGetGold* create() { return engine::makeWithInit<CGetGold>(); }
    bool init() override;

    void showInfo() override;
    void RefreshData(uint8_t streak, int32_t streakSeconds) override;
    bool isBuying() const override { return m_IsBuying; }
    void beginDay() override;

private:
    void _setInfo();
    void OnSureBtnClick();
    void refuse(uint16_t textId);

    CZRLabelFont* m_Uses = nullptr;
    CZRLabelFont* m_Price = nullptr;
    CZRLabelFont* m_Gold = nullptr;
    CountdownClock* m_Clock = nullptr;
    std::array<engine::Node*, kLongestGoldStreak> m_Hearts{};

    uint8_t m_Streak = 0;
    /// Whether the server has named its price since the last login or midnight.
    bool m_HasInfo = false;
    bool m_IsBuying = false;
    DoubleTapGuard m_Taps;
};
