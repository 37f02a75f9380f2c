#pragma once

#include "Node.h"

#include <functional>

namespace engine {
class Sprite;
} // namespace engine
class CZRButton;
class CZRLabelFont;

/// The button with the face of the hero that a friend has lent for one launch.
class AidButton : public engine::Node {
public:
    enum class State { Absent, Available, StandingIn, Used };

    static AidButton* create(std::function<void()> onClick);

    void setHero(uint16_t baseId);
    State state() const { return m_State; }
    void setState(State state);

private:
    State m_State = State::Absent;
    CZRButton* m_Button = nullptr;
    engine::Sprite* m_Head = nullptr;
    CZRLabelFont* m_Caption = nullptr;
    CZRLabelFont* m_NoAidLabel = nullptr;
};
