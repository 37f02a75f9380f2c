#pragma once

#include "PopupScreen.h"
#include "shell_types.h"

#include <array>
#include <string>

namespace engine {
class Sprite;
}
class CZRButton;
class CZRLabelFont;

/// Lists up to eight rewards under a title. Call `setRewardType`, `setTitle`, `AddRewardInfo` for each, and show it.
class CCommonReward : public PopupScreen {
public:
    static CCommonReward* create() { return engine::makeWithInit<CCommonReward>(); }
    bool init() override;

    /// Begins a new list: what was added for a claim that the server then refused is gone.
    void setRewardType(E_Reward_Type source);
    /// With `claims` the button of an online reward asks the server for it.
    void setTitle(const std::string& title, const std::string& caption, bool claims);
    void AddRewardInfo(uint8_t kind, int32_t count, uint16_t id) { m_Rewards.push_back({kind, count, id}); }
    /// Whether the home screen's checks wait for its button.
    bool leadsOn() const { return m_Source == kRewardMonthSignIn; }

private:
    struct Slot {
        engine::Node* background = nullptr;
        engine::Sprite* icon = nullptr;
        CZRLabelFont* count = nullptr;
        CZRLabelFont* name = nullptr;
    };

    void onShow(unsigned) override;
    void onHide() override;
    void _setShowBg();
    void _setRewardInfo();
    void OnSureBtnClick();

    engine::Node* m_Frame = nullptr;
    engine::Node* m_Pane = nullptr;
    CZRLabelFont* m_Title = nullptr;
    CZRButton* m_Sure = nullptr;
    std::array<Slot, 8> m_Slots;

    std::vector<T_RewardInfos> m_Rewards;
    E_Reward_Type m_Source = kRewardNone;
    bool m_Claims = false;
};
