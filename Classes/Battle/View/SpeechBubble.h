#pragma once

#include "Geometry.h"

#include <cstdint>

namespace engine {
class Node;
} // namespace engine
class CZRLabelFont;

/// The one bubble in which monsters and props speak.
class SpeechBubble {
public:
    explicit SpeechBubble(engine::Node& layer);

    void CallCreatureTalk(engine::Vec2 position, uint16_t textId);
    /// Gives everybody on the field a chance to speak up.
    void chatter();

private:
    engine::Node* m_pTalkFrame = nullptr;
    CZRLabelFont* m_pTalkLabel = nullptr;
};
