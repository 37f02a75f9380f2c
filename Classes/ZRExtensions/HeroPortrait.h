#pragma once

#include "Sprite.h"

class StarRow;

/// A hero's head under glass in the frame of its quality, 108 points square. What stands on it counts from its middle.
class HeroPortrait : public engine::Node {
public:
    /// What it shows besides.
    struct Extras {
        bool attribute = false;
        bool friendSkill = false;
        bool stars = false;
    };

    static HeroPortrait* create(uint16_t heroId, Extras extras);

    /// 0, or a hero that the tables lack, leaves an empty frame.
    void setHero(uint16_t heroId);

private:
    engine::Sprite* m_Frame = nullptr;
    engine::Sprite* m_Head = nullptr;
    engine::Sprite* m_Attribute = nullptr;
    engine::Sprite* m_FriendSkill = nullptr;
    StarRow* m_Stars = nullptr;
};
