#pragma once

#include "Sprite.h"

class CZRLabelFont;

/// What the guide points with: an arrow at a button, or a finger that shows how a hero is flung.
class GuidePointer : public engine::Sprite {
public:
    static GuidePointer* create() { return engine::makeWithInit<GuidePointer>(); }
    bool init() override;

    /// The arrow bobs beside the area round `middle`. `side` is 1 above, 2 below, 3 left or 4 right.
    void pointAt(engine::Vec2 middle, engine::Size area, uint8_t side);
    /// Presses, drags and lets go, over and over. The fight's aiming arrow goes along.
    void showDrag(engine::Vec2 from, engine::Vec2 to);
    void putAway();

private:
    void takeUp(std::string_view picture, engine::Vec2 anchor);
    void nameStep(const std::string& step);
    void press();
    void drag(engine::Vec2 pull, float seconds);
    void release();
    void returnTo(engine::Vec2 start);

    engine::Node* m_StepBox = nullptr;
    CZRLabelFont* m_Step = nullptr;
};
