#pragma once

#include "Layer.h"

namespace engine {
class Sprite;
}
class CZRLabelFont;

/// A line of the guide or of a dialogue, with the speaker looking over the upper edge of its box. It is laid out for
/// the bottom of the 640 x 960.
class SpeechBox : public engine::Layer {
public:
    static SpeechBox* create() { return engine::makeWithInit<SpeechBox>(); }
    bool init() override;

    engine::Sprite* speaker() const { return m_Speaker; }
    CZRLabelFont* name() const { return m_Name; }
    CZRLabelFont* line() const { return m_Line; }

    /// The speaker, who stands on the right at first, comes in from the other side.
    void changeSides();
    bool isSpeakerArriving() const;

private:
    engine::Sprite* m_Speaker = nullptr;
    engine::Sprite* m_NamePlate = nullptr;
    CZRLabelFont* m_Name = nullptr;
    CZRLabelFont* m_Line = nullptr;
    bool m_SpeakerOnRight = true;
};
