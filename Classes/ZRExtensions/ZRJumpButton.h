#pragma once

#include "ZREffectButton.h"

/// An effect button that bounces over a background to catch the eye.
class CZRJumpButton : public engine::Node {
public:
    static CZRJumpButton* create(std::string_view background, std::string_view normal, std::string_view selected);

    void setDelegate(engine::Object* delegate) { m_Button->setDelegate(delegate); }
    void registerEvent(E_EVENT_ZRLAYER kind, const WidgetHandler& handler) { m_Button->registerEvent(kind, handler); }
    void setJump(bool jumps);

private:
    void onEnter() override { setJump(m_Jumps); }

    CZREffectButton* m_Button = nullptr;
    bool m_Jumps = true;
};
