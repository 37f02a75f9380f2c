/*
 * Turns finger movements into slashes and slashes into progress on a bar of three stages. putDown
 * sets the starting point, move judges each step, and lift ends the touch. passTime drives both
 * clocks, the cool-down and the time since the last slash, while drain lowers the bar.
 */
#include "PeachKnife.h"

#include "Store.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

using namespace engine;

namespace {

constexpr int kFullBar = PeachKnife::kStages * PeachKnife::kProgressPerStage;

} // namespace

PeachKnife::Settings PeachKnife::Settings::stored()
{
    Settings settings;
    settings.leastStep = Store::getInt("MoveDis", settings.leastStep);
    settings.coolDown = Store::getFloat("CDTime", settings.coolDown);
    for (int number = 1; Stage & stage : settings.stages) {
        stage.comboSeconds = Store::getFloat(fmt::format("AddTime_{}", number), stage.comboSeconds);
        stage.gain = Store::getInt(fmt::format("AddPer_{}", number), stage.gain);
        stage.drain = Store::getInt(fmt::format("SubPer_{}", number), stage.drain);
        ++number;
    }
    return settings;
}

PeachKnife::Stroke PeachKnife::move(Vec2 finger, bool isOverPeach)
{
    // The last point stays put here, so short steps add up: with a least step of 30, movements to
    // 12 and 24 points away are ignored and one to 36 counts.
    if (m_CoolDown > 0 || finger.distanceTo(m_LastPoint) < static_cast<float>(m_Settings.leastStep))
        return Stroke::Nothing;
    m_LastPoint = finger;
    if (!isOverPeach)
        return Stroke::Nothing;

    m_CoolDown = m_Settings.coolDown;
    const std::optional<float> gap = std::exchange(m_SinceSlash, 0.f);
    if (!gap)
        return Stroke::FirstSlash;

    // The stage is read before the gain: at 95 a gain of 10 leads to 105, but the cut still
    // belongs to stage 0. A slow slash is counted as a cut without any gain.
    const Settings::Stage& rules = m_Settings.stages[stage()];
    ++m_Cuts[stage()];
    if (*gap <= rules.comboSeconds)
        m_Progress = std::clamp(m_Progress + rules.gain, 0, kFullBar);
    return Stroke::Counted;
}

void PeachKnife::passTime(float seconds)
{
    if (m_CoolDown > 0)
        m_CoolDown -= seconds;
    if (m_SinceSlash)
        *m_SinceSlash += seconds;
}

void PeachKnife::drain()
{
    m_Progress = std::clamp(m_Progress - m_Settings.stages[stage()].drain, 0, kFullBar);
}

int PeachKnife::stage() const
{
    // A full bar of 300 would give stage 3, past the end of the arrays.
    return std::min(m_Progress / kProgressPerStage, kStages - 1);
}
