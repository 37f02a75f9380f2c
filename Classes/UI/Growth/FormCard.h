#pragma once

#include "HeroStats.h"

class StarRow;
struct T_HeroInfo;

namespace engine {
class Sprite;
} // namespace engine

/// One form of a hero with its bare stats: before an evolution, or after it.
class FormCard : public engine::Node {
public:
    static FormCard* create();

    void setForm(const T_HeroInfo& kind, uint8_t level);
    void setLevelColor(engine::Color color);

private:
    engine::Sprite* m_Figure = nullptr;
    engine::Sprite* m_AttackType = nullptr;
    engine::Sprite* m_FriendSkill = nullptr;
    StarRow* m_Stars = nullptr;
    CZRLabelFont* m_Name = nullptr;
    CZRLabelFont* m_Level = nullptr;
    CZRLabelFont* m_Skill = nullptr;
    StatLine* m_Power = nullptr;
    std::array<StatLine*, kBodyStats.size()> m_Stats{};
};
