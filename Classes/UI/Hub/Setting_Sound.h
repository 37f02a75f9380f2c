#pragma once

#include "PopupScreen.h"
#include "hub_events.h"

class CZRButton;

/// The switches for music and effects. In a fight it is also the way out of that.
class CSetting_Sound : public PopupScreen, public SettingSoundEvents {
public:
    static CSetting_Sound* create() { return engine::makeWithInit<CSetting_Sound>(); }
    bool init() override;

    void setEnterBattle(bool inBattle) override;

private:
    void showSwitches();
    void OnSwitchBtnClicked(const CZRButton* sender);
    void OnExitBattleBtnClicked();

    CZRButton* m_Music = nullptr;
    CZRButton* m_Effects = nullptr;
    CZRButton* m_Sure = nullptr;
    CZRButton* m_Leave = nullptr;
};
