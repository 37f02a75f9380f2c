#pragma once

#include "Director.h"
#include "PopupScreen.h"
#include "story_events.h"

class CZRLabelFont;

/// The story so far, in white on black, while the server opens a stage that the player hasn't won yet. It closes on a
/// tap or after five seconds; a fight that has been waiting for that then begins.
class CStoryResume : public PopupScreen, public StoryResumeEvents {
public:
    static CStoryResume* create() { return engine::makeWithInit<CStoryResume>(); }
    bool init() override;
    bool onTouchBegan(const engine::Touch& touch) override;

    /// Shows the stage's summary, if it has one and is new to the player.
    void setResume(uint16_t dungeon) override;
    bool isOpen() const override { return m_Open; }
    void setEnabled(bool awaited) override { m_Awaited = awaited; }

private:
    void onShow(unsigned) override;
    void onHide() override;
    void update(float) override;
    void end() { setShow(false); }

    CZRLabelFont* m_Text = nullptr;
    bool m_Open = false;
    bool m_Awaited = false;
    engine::PlayedTime m_OpenedAt{};
};
