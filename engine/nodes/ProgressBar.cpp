/*
 * Cuts the picture and the area it is drawn to at the same percentage, so that the bar is
 * uncovered and not squeezed. Both actions share progress(), which moves the percentage step by
 * step through setPercentage().
 */
#include "ProgressBar.h"

#include <algorithm>

namespace engine {

namespace {

float asPercentage(float value)
{
    // std::clamp would pass a NaN through, so it is caught first.
    return std::isnan(value) ? 100 : std::clamp(value, 0.f, 100.f);
}

/// Without `from`, from where the bar stands when the step starts.
Action progress(float seconds, std::optional<float> from, float to)
{
    // The goal is limited before the mixing: going from 0 to 150 would otherwise fill the bar
    // after two thirds of the time. On a node that is no progress bar the step changes nothing.
    return tween(seconds, [from, to = asPercentage(to)](Node& node) -> Pose {
        auto* bar = dynamic_cast<ProgressBar*>(&node);
        if (!bar)
            return [](float) {};
        const float start = asPercentage(from.value_or(bar->percentage()));
        return [bar, start, to](float share) { bar->setPercentage(mix(start, to, share)); };
    });
}

} // namespace

ProgressBar* ProgressBar::create(std::string_view pictureName, float percentage)
{
    auto* bar = make<ProgressBar>();
    bar->setPictureOrStandIn(pictureName);
    bar->setPercentage(percentage);
    return bar;
}

void ProgressBar::setPercentage(float percentage)
{
    m_Percentage = asPercentage(percentage);
}

void ProgressBar::draw(Renderer& renderer, const Transform& toWorld, Rgba tint)
{
    if (!picture() || m_Percentage == 0)
        return;

    // At 25 percent, a picture 200 wide shown 100 wide gives its left 50 to an area of 25.
    const auto leftPart = [&](Size size) { return Rect{{}, {size.width * m_Percentage / 100, size.height}}; };
    renderer.draw(picture().part(leftPart(picture().size)), toWorld, leftPart(contentSize()), tint);
}

Action progressTo(float seconds, float percentage)
{
    return progress(seconds, {}, percentage);
}

Action progressFromTo(float seconds, float from, float to)
{
    return progress(seconds, from, to);
}

} // namespace engine
