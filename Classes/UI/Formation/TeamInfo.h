#pragma once

#include "Layer.h"

#include <array>
#include <functional>

namespace engine {
class Sprite;
}
class CZRLabelFont;
class Page;
class StarRow;
struct HeroValues;

/// What the formation screen tells above and below its ring: the team's power, and all about the hero in front.
class TeamInfo : public engine::Layer {
public:
    static TeamInfo* create(const std::function<void()>& onBonds, const std::function<void()>& onHero);

    /// Hero 0, of an empty slot, leaves only the team's power.
    void setHero(uint32_t hero);

private:
    void _createFightInfo(const Page& top);
    void _createCurHeroInfo(const Page& panel, const std::function<void()>& onBonds,
                            const std::function<void()>& onHero);
    void _refreshFetterName(const HeroValues& hero);

    CZRLabelFont* m_TotalFightLabel = nullptr;
    StarRow* m_Stars = nullptr;
    /// Which attribute beats which: among the first three, and between the other two.
    std::array<engine::Node*, 2> m_AttrChart{};

    engine::Node* m_CurHeroLayer = nullptr;
    engine::Node* m_Heading = nullptr;
    engine::Sprite* m_AttributeIcon = nullptr;
    CZRLabelFont* m_NameLabel = nullptr;
    CZRLabelFont* m_LvLabel = nullptr;
    engine::Node* m_FetterNames = nullptr;
    engine::Node* m_Numbers = nullptr;
    CZRLabelFont* m_FightLabel = nullptr;
    std::array<CZRLabelFont*, 4> m_AttrLabel{};
};
