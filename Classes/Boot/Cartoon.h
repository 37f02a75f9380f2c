#pragma once

#include "PopupScreen.h"
#include "story_events.h"

namespace engine {
class Sprite;
}

/// A page of the comic that frames the tutorial. A touch closes it; after the opening page the first fight begins.
class CCartoon : public PopupScreen, public CartoonEvents {
public:
    static CCartoon* create() { return engine::makeWithInit<CCartoon>(); }
    bool init() override;
    bool onTouchBegan(const engine::Touch&) override;

    void showCartoon(uint8_t number) override;

private:
    engine::Sprite* m_Page = nullptr;
    uint8_t m_Number = 0;
};
