#pragma once

#include "Director.h"

#include <string>

/// Makes a double tap count once. Its second half would answer a question that nobody has read, or buy what the first
/// has uncovered or slid under the finger. So it counts only on the very thing that had the first, with the same words
/// on it, and only if no pop-up has opened or closed since. Whoever taps on reaches anything new after a moment.
class SlipGuard : public engine::TouchGuard {
public:
    bool mayBegin(const engine::Touch& touch) override;
    bool hasStayed() override;
    bool mayEnd(const engine::Touch& tap, const engine::Node& taker) override;

private:
    /// Whether the touch under way may be the second half of a double tap.
    bool isSecond(const engine::Touch& touch) const;

    engine::PlayedTime m_Began{};
    unsigned m_ChangesBefore = 0; ///< how many pop-ups had opened or closed when it began

    // The last tap
    engine::PlayedTime m_LastEnd{};
    engine::Vec2 m_LastPlace;
    unsigned m_Changes = 0;
    engine::WeakPtr<const engine::Node> m_Target;
    std::string m_Words;
    engine::PlayedTime m_TargetSince{}; ///< it may have come that early
};
