#pragma once

#include "Layer.h"

#include <vector>

class CZRLabelFont;

/// The short messages that float over the screen, each on a dark plate, and fade. The newest three are stacked, the
/// newest at the bottom.
class CZRTip : public engine::Layer {
public:
    static constexpr int kMostTips = 3;
    /// Then a message begins to fade.
    static constexpr float kSecondsToRead = 1.5f;

    static CZRTip* create() { return engine::makeWithInit<CZRTip>(); }
    bool init() override;

    void setText(std::string_view text, engine::Color color);

private:
    void retire(CZRLabelFont* label);

    std::vector<CZRLabelFont*> m_Free;
    std::vector<CZRLabelFont*> m_Shown; ///< the oldest first
};
