#pragma once

#include "Layer.h"
#include "PeachKnife.h"
#include "activity_events.h"

namespace engine {
class ProgressBar;
class Sprite;
} // namespace engine
class CZRButton;
class CZRLabelFont;

/// Fifteen seconds in which to slash the peach as often as the finger can. The server turns the cuts into gold.
class CEatPeach : public engine::Layer, public EatPeachEvents {
public:
    static CEatPeach* create() { return engine::makeWithInit<CEatPeach>(); }
    bool init() override;

    /// The reply shows the page, and its screen.
    void openSelf();
    void respCutPeachInfo(const MSG_RESP_CUT_PEACH_INFO& reply) override;
    void respEnterCutPeach(bool admitted) override;
    void respUpdateCutPeachResult(const MSG_RESP_UPDATE_CUT_PEACH_RESULT& reply) override;
    void initData() override;

    bool onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch&) override { m_Knife.lift(); }
    void update(float seconds) override { m_Knife.passTime(seconds); }

private:
    void showPlayed(bool played);
    void OnEatBtnClicked();
    void _startTime();
    void _actionStartTime(const std::string& text);
    void _subGameTime();
    void _subPrgEvent();
    void _setPrgPer();
    void _createGold(int stage);

    engine::Node* m_Area = nullptr;
    engine::Node* m_Hours = nullptr;
    std::array<CZRLabelFont*, 2> m_Windows{};
    std::array<engine::ProgressBar*, PeachKnife::kStages> m_Bars{};
    std::array<engine::Sprite*, PeachKnife::kStages> m_StageIcons{};
    engine::Node* m_Peach = nullptr;
    engine::Node* m_Flash = nullptr;
    engine::Node* m_Trail = nullptr;
    CZRButton* m_StartButton = nullptr;
    engine::Node* m_PlayedText = nullptr;
    CZRLabelFont* m_Countdown = nullptr;
    CZRLabelFont* m_Seconds = nullptr;

    const PeachKnife::Settings m_Settings = PeachKnife::Settings::stored();
    PeachKnife m_Knife{m_Settings};
    int32_t m_GoldPerCut = 0;
    /// Of the countdown, and then of the play.
    int m_SecondsLeft = 0;
};
