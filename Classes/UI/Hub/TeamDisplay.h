#pragma once

#include "HubScreen.h"
#include "hub_events.h"

class HomeStrip;
class OnlineReward;

/// The home screen: a landscape whose buildings lead to the other screens, with a few buttons floating over it. It
/// also decides what greets a player who arrives in the hub.
class CTeamDisplay : public HubScreen, public TeamDisplayEvents {
public:
    static CTeamDisplay* create() { return engine::makeWithInit<CTeamDisplay>(); }
    bool init() override;

    void refreshAfterLogin();
    void checkSign() override;
    void checkGuide() override;

    // The red dots on three of the buildings

    void setTaskTipShow() override;
    void setAchiTipShow() override;
    void setMailTipShow() override;
    bool isTaskTipShow() const { return m_TaskDot->isVisible(); }
    bool isAchiTipShow() const { return m_AchievementDot->isVisible(); }
    bool isMailTipShow() const { return m_MailDot->isVisible(); }

    // The online reward

    void initOnlineRewardInfo(const MSG_RESP_ONLINE_REWARD_INFO& reply, std::span<const T_OnlineReward> gift) override;
    void refreshOnlineRewardInfo(const MSG_RESP_OBTAIN_ONLINE_REWARD& reply,
                                 std::span<const T_OnlineReward> nextGift) override;
    void setOnlineTimeShow(float secondsPassed) override;

private:
    void addBuildings();
    void addFloatingButtons();
    void onShow(unsigned) override;
    void onHide() override;

    void OnHomeBtnClicked(const engine::Node* building);
    void OnClimbTowerBtnClicked();
    void OnTreasureBoxBtnClicked();
    void OnMonthSignBtnClicked();
    void OnHomeSetBtnClicked();

    HomeStrip* m_Strip = nullptr;
    OnlineReward* m_OnlineReward = nullptr;
    engine::Node* m_Glow = nullptr;
    engine::Node* m_TaskDot = nullptr;
    engine::Node* m_AchievementDot = nullptr;
    engine::Node* m_MailDot = nullptr;
};
