#pragma once

#include "Geometry.h"

#include <cstdint>

namespace engine {
class Node;
} // namespace engine
class CZRLabelFont;
class Monster;

/// The one bubble in which monsters and props speak.
class SpeechBubble {
public:
    explicit SpeechBubble(engine::Node& layer);

    void CallCreatureTalk(engine::Vec2 position, uint16_t textId);
    /// Above the monster, however large that is.
    void CallCreatureTalk(const Monster& speaker, uint16_t textId);
    void close();
    /// Once it has been quiet for a while, gives everybody on the field a chance to speak up.
    void chatter(float seconds);

private:
    /// From one remark to the next. Without it the monsters would snatch the bubble from each other all the time.
    static constexpr float kQuietSeconds = 14;

    engine::Node* m_pTalkFrame = nullptr;
    CZRLabelFont* m_pTalkLabel = nullptr;
    float m_QuietTime = kQuietSeconds; ///< what is left of it
};
