#pragma once

#include "TouchDispatcher.h"

#include <string>

/// Makes a double tap count once. Its second half would answer a question that nobody has read, or buy what the first
/// has uncovered or slid under the finger. So it counts only on the very thing that had the first, with the same words
/// on it, and only if no pop-up has opened or closed since. Whoever taps on reaches anything new after a moment.
class SlipGuard : public engine::TouchGuard {
public:
    bool mayBegin(const engine::Touch& touch) override;
    bool mayEnd(const engine::Touch& tap, const engine::Node& taker) override;

private:
    /// Whether the touch under way may be the second half of a double tap.
    bool isSecond(const engine::Touch& touch) const;

    double m_Began = 0;

    // The last tap
    double m_LastEnd = 0;
    engine::Vec2 m_LastPlace;
    unsigned m_Changes = 0; ///< how many pop-ups had opened or closed when it began
    engine::WeakPtr<const engine::Node> m_Target;
    std::string m_Words;
    double m_TargetSince = 0; ///< it may have come that early
};
