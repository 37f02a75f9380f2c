#pragma once

#include "Node.h"
#include "shop_events.h"

#include <string>

/// What came out of an egg: a hero's figure, or an item with its amount. It is drawn for `kSize` points.
class EggPrize : public engine::Node {
public:
    static constexpr float kSize = 270;

    static EggPrize* create(const T_EggInfo& egg);

    /// The hero that it is, or is a fragment of; 0 for any other item.
    uint16_t hero() const { return m_Hero; }
    int stars() const { return m_Stars; }
    bool isWholeHero() const { return m_IsWholeHero; }
    bool isRare() const;
    const std::string& name() const { return m_Name; }

    /// Lets it jump out at that scale; a rare one comes in a fountain of light.
    void popUp(float scale);
    /// Its stars at its feet, all at once.
    void showStars();
    /// Its stars one after the other, each with its sound and sparks, in a row around a point of `parent`.
    void lightStars(engine::Node* parent, engine::Vec2 middle, float spacing) const;

private:
    uint16_t m_Hero = 0;
    int m_Stars = 0;
    bool m_IsWholeHero = false;
    std::string m_Name;
};
