#pragma once

#include "Node.h"

namespace engine {
class ProgressBar;
} // namespace engine
class CZRLabelFont;

/// A level of the player, and the experience gathered in it.
struct Standing {
    /// The player's own, at this moment.
    static Standing now();

    int level = 0;
    int exp = 0;
};

/// The player's level beside a bar, which fills once for each level gained and then up to where they stand.
class ExperienceBar : public engine::Node {
public:
    /// The seconds that one filling takes.
    static constexpr float kFillTime = 1;

    static ExperienceBar* create(Standing standing);

    void countUp(Standing from, Standing to);
    /// Ends any counting.
    void jumpTo(Standing standing);

private:
    engine::Action _fill(int level, int from, int to);
    void _showExp(int level, int exp);

    CZRLabelFont* m_LvlLabel = nullptr;
    engine::ProgressBar* m_ExpBar = nullptr;
    CZRLabelFont* m_ExpLabel = nullptr;
};
