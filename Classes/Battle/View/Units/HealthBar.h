#pragma once

#include "Node.h"

namespace engine {
class ProgressBar;
} // namespace engine

/// The bar under a unit or a prop, with a red one behind it that shows what has just been lost.
class HealthBar : public engine::Node {
public:
    static HealthBar* create(std::string_view picture);

    engine::ProgressBar& bar() const { return *m_Bar; }
    engine::ProgressBar& redBar() const { return *m_RedBar; }

    /// Both bars, at once.
    void setPercentage(float percentage);
    /// For one that is hidden at rest: fades in, rolls the one bar and then the other, and fades out.
    void flash(float percentage, float leastSeconds = 0);

private:
    engine::ProgressBar* m_RedBar = nullptr;
    engine::ProgressBar* m_Bar = nullptr;
};
