#pragma once

#include "SwipeLayer.h"

#include <array>

struct HeroValues;

/// The lower part of the hero page: the skills, and a swipe to the left of them the bonds.
class HeroInfoPanel : public SwipeLayer {
public:
    static HeroInfoPanel* create() { return engine::makeWithInit<HeroInfoPanel>(); }
    bool init() override;

    /// Also goes back to the skills.
    void setHero(const HeroValues& hero);

private:
    enum Sheet { kSkills, kBonds };

    void showSkills(const HeroValues& hero);
    void showBonds(const HeroValues& hero);
    void restOn(Sheet sheet);

    bool takesFingerAt(engine::Vec2 point) const override;
    void follow(float way) override;
    void letGo(int flick) override;

    engine::Node* m_Slider = nullptr;
    /// These three by `Sheet`.
    std::array<engine::Node*, 2> m_Grounds{};
    std::array<engine::Node*, 2> m_Rows{};
    std::array<engine::Node*, 2> m_Arrows{};
};
