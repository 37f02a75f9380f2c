#pragma once

#include "Node.h"
#include "WireRows.h"

class CZRLabelFont;

namespace engine {
class ProgressBar;
} // namespace engine

/// A hero's experience between its level now and its level after a feeding.
class LevelBar : public engine::Node {
public:
    static LevelBar* create();

    /// Ends whatever is moving.
    void show(const MSG_HERO_DB& hero);
    /// Lets what the feeding would bring blink behind the bar.
    void preview(const MSG_HERO_DB& before, const MSG_HERO_DB& after);
    /// Fills the bar once for each level that was gained, and then as far as the hero has got.
    void climb(const MSG_HERO_DB& before, const MSG_HERO_DB& after);

private:
    void reach(int level);

    CZRLabelFont* m_Level = nullptr;
    CZRLabelFont* m_LevelAfter = nullptr;
    engine::ProgressBar* m_Exp = nullptr;
    engine::ProgressBar* m_ExpAfter = nullptr;
};
