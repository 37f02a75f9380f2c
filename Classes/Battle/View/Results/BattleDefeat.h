#pragma once

#include "PopupScreen.h"
#include "battle_events.h"

class CZRLabelFont;

/// The pop-up after a lost fight, with three ways to make the heroes stronger.
class CBattleDefeat : public PopupScreen, public BattleDefeatEvents {
public:
    static CBattleDefeat* create() { return engine::makeWithInit<CBattleDefeat>(); }
    bool init() override;

    void refreshDefeatInfo(uint16_t dungeon) override;

private:
    struct Shortcut;

    void onShow(unsigned) override;
    void onHide() override;
    void _dropTitle();
    void _callChangeBtnAct();

    void _callChangeScene(const Shortcut& shortcut);
    void OnSureBtnClicked();

    CZRLabelFont* m_NameLabel = nullptr;
    CZRLabelFont* m_Advice = nullptr;
    engine::Node* m_Entrance = nullptr; ///< what comes in anew with each showing
};
