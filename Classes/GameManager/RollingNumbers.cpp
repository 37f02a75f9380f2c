/*
 * Rolls numbers from one value to another, on a label or, for a hero's health, in the battle menu.
 * Each call of `advanceNumbers` moves the running entries of one list by a step, and `advance`
 * writes the new value through `show`. Entries are ended by a mark and leave the list after the
 * round.
 */
#include "RollingNumbers.h"

#include "ZRLabelFont.h"
#include "battle_view.h"

#include <fmt/core.h>

namespace {

std::string written(E_NumJump_Type kind, int value)
{
    switch (kind) {
    case kNumJumpHundredths: return fmt::format("{:.2f}", value / 100.0);
    case kNumJumpGain: return fmt::format("+{}", value);
    // Zero would otherwise read "+0.00"; 125 gives "+1.25".
    case kNumJumpGainHundredths: return value == 0 ? "+0" : fmt::format("+{:.2f}", value / 100.0);
    default: return std::to_string(value);
    }
}

} // namespace

void RollingNumbers::registerNumJumpEft(E_NumJump_Type kind, int from, int to, CZRLabelFont* label, float delay,
                                        float duration, int minStep, int heroSlot)
{
    // An earlier, longer roll of a hero's health would end last and leave its own number standing.
    for (T_NumJumpEft& number : m_Numbers)
        number.ended |= kind == kNumJumpHeroHp && number.kind == kind && number.heroSlot == heroSlot;
    m_Numbers.push_back({kind, from, to, label, delay, duration, minStep, heroSlot});
}

void RollingNumbers::unregisterNumJumpEft(E_NumJump_Type kind)
{
    for (T_NumJumpEft& number : m_Numbers)
        number.ended |= number.kind == kind;
}

void RollingNumbers::unregisterNumJumpEft(const CZRLabelFont* label)
{
    // Ends one roll per call, the oldest still running on this label.
    const auto first = std::ranges::find_if(
        m_Numbers, [label](const T_NumJumpEft& number) { return !number.ended && number.label == label; });
    if (first != m_Numbers.end())
        first->ended = true;
}

void RollingNumbers::advanceNumbers(float seconds)
{
    for (T_NumJumpEft& number : m_Numbers) {
        number.ended |= !number.label && number.kind != kNumJumpHeroHp;
        if (!number.ended)
            number.advance(seconds);
    }
    m_Numbers.remove_if(std::mem_fn(&T_NumJumpEft::ended));
}

/// Of the way that is left, each frame covers the share of the time that has passed.
void RollingNumbers::T_NumJumpEft::advance(float seconds)
{
    elapsed += seconds;
    if (elapsed < delay)
        return;

    const int64_t left = std::abs(int64_t{target} - current);
    // With 80 left at 0.5 of 1 second the step is 40; at 0.6 it is 24 of the remaining 40. From
    // `duration` on the step is infinite, so the number arrives, and a duration of 0 is never
    // divided by. `ended` then picks the target, so infinity isn't cast to `int`.
    const float share = elapsed < duration ? static_cast<float>(left) * elapsed / duration : INFINITY;
    const double step = std::max<double>(std::ceil(share), minStep);
    ended = step >= static_cast<double>(left);
    current = ended ? target : static_cast<int>(target > current ? current + step : current - step);
    show();
}

void RollingNumbers::T_NumJumpEft::show() const
{
    if (kind == kNumJumpHeroHp)
        BattleView::get().getBattleMenu()->setHeroHp(static_cast<uint8_t>(heroSlot), current);
    else
        label->setString(written(kind, current));
}
