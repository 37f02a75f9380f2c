#pragma once

#include "Sprite.h"

namespace engine {

/// A sprite of which only the left part shows, up to a percentage.
class ProgressBar : public Sprite {
public:
    /// A missing picture gives a stand-in.
    static ProgressBar* create(std::string_view pictureName, float percentage = 100);

    float percentage() const { return m_Percentage; }
    /// Kept within 0 to 100; what is no number, like 0 / 0, fills the bar.
    void setPercentage(float percentage);

protected:
    void draw(Renderer& renderer, const Transform& toWorld, Rgba tint) override;

private:
    float m_Percentage = 100;
};

// For a progress bar.
Action progressTo(float seconds, float percentage);
Action progressFromTo(float seconds, float from, float to);

} // namespace engine
