/*
 * Joins the tower screen to the event interface through which the rest of the game drives it. The
 * overridden methods bring in news or answer questions about the floor and the sweep, and the
 * private ones redraw parts of the screen, from the whole in refresh() down to a single tick of a
 * sweep. Widgets are made once in init() and only changed afterwards.
 */
#pragma once

#include "HubScreen.h"
#include "mode_events.h"

#include <vector>

namespace engine {
class Sprite;
}
class CountdownClock;
class CZRButton;
class CZRLabelFont;
class Page;
class TowerPicture;

/// The climbing tower: a fight a floor, and a sweep that climbs the floors of earlier days without fights.
class CClimbTower : public HubScreen, public ClimbTowerEvents {
public:
    static CClimbTower* create() { return engine::makeWithInit<CClimbTower>(); }
    bool init() override;

    void refresh() override;
    void refreshPlayTime() override;
    // Only takes note; the reward appears with the next refresh().
    void setShowReward(bool show) override { m_bShowReward = show; }
    uint16_t getDungeonID() const override;
    void sentDungeonMsg() override;
    void sendResetMsg() override;

    bool isSweep() const override;
    void setSweepInfo(int32_t secondsLeft) override;
    void setSweep(bool sweeps) override;
    uint8_t getSweepLevel() const override;

private:
    void buildInfoPanel(const Page& top);
    void buildControls(const Page& bottom);
    void buildSweepPanel(const Page& bottom);

    // Each showing reads everything anew, so changes made while the screen was hidden are picked
    // up.
    void onShow(unsigned) override { refresh(); }
    void refreshStageInfo();
    void refreshResetNum();
    void refreshSweepTime();
    void refreshFinishOffer() const;
    std::string finishOffer() const;
    static void showFloorReward(int floor, uint16_t title);

    void OnStageIconBtnClicked();
    void OnStageRewardBgBtnClicked();
    void OnRewardLookBoxBtnClicked();
    void OnRankBtnClicked();
    void OnResetBtnClicked();
    void OnSweepBtnClicked();
    void OnFinishSoonBtnClicked();

    /// Where the player or the sweep stands, but no higher than the top.
    int m_ShowFloor = 0;
    bool m_bShowReward = false;

    // This and the pointers below are null until init() has built the widgets, so nothing may
    // refresh before that.
    TowerPicture* m_Picture = nullptr;
    CZRLabelFont* m_Floor = nullptr;
    CZRLabelFont* m_Condition = nullptr;
    CZRLabelFont* m_SoulStones = nullptr;
    std::vector<engine::Sprite*> m_Hearts;
    engine::Node* m_RewardBox = nullptr;
    CZRLabelFont* m_RewardFloor = nullptr;

    CZRButton* m_ResetButton = nullptr;
    CZRLabelFont* m_ResetsLeft = nullptr;
    // Hidden through its parent, so that whatever stands beside the number goes with it.
    CZRLabelFont* m_ResetPrice = nullptr;
    CZRButton* m_SweepButton = nullptr;
    /// With the button that finishes the sweep.
    engine::Node* m_SweepPanel = nullptr;
    CZRLabelFont* m_SweepCaption = nullptr;
    CZRLabelFont* m_SweepProgress = nullptr;
    // More than a display: getSweepLevel() works out the swept floor from its seconds.
    CountdownClock* m_SweepClock = nullptr;
};
