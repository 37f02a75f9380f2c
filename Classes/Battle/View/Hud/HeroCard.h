#pragma once

#include "Sprite.h"

class Hero;

/// The card with a hero's numbers and skills, which stands over its icon while the finger rests there.
class HeroCard : public engine::Sprite {
public:
    static HeroCard* create() { return engine::makeWithInit<HeroCard>(); }
    bool init() override;

    /// Grows out of the point of the icon.
    void open(const Hero& hero, engine::Vec2 icon);
    /// Shrinks back into it.
    void close();

private:
    void _setPetInfo(const Hero& hero);

    engine::Vec2 m_Icon;
};
