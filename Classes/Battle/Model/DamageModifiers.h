#pragma once

#include "battle_types.h"

#include <array>

/// A bonus in per cent. Bonuses add up.
class PercentUp {
public:
    void add(int percent) { m_Percent = static_cast<uint16_t>(m_Percent + percent); }
    float share() const { return m_Percent / 100.f; }
    float factor() const { return share() + 1; }

private:
    uint16_t m_Percent = 0;
};

/// What is left after reductions in per cent. Each reduces what the ones before have left.
class PercentDown {
public:
    void reduce(int percent);
    float factor() const { return m_Left / 100.f; }

private:
    uint16_t m_Left = 100;
};

struct T_TalentInfo;

/// What a creature's talents do for it, for a whole fight, against certain attributes, races, props and kinds of hit.
class TalentModifiers {
public:
    /// Talents of other kinds are passed over.
    void add(const T_TalentInfo& talent);

    float attackFactor(uint8_t targetAttribute, uint8_t targetRace) const;
    float attributeDefence(uint8_t attribute) const;
    float raceDefence(uint8_t race) const { return m_RaceDefence[race].factor(); }
    /// `hitType` is an `E_Hit_Type`.
    float hitTypeDefence(uint8_t hitType) const;
    /// The share of damage that is added against props of that category.
    float propBonus(uint8_t category) const
    {
        return m_PropAttack[kTalentForAll].share() + m_PropAttack[category].share();
    }
    bool ignoresProps(uint8_t category) const { return m_IgnoredProps[kTalentForAll] || m_IgnoredProps[category]; }

private:
    template <class Value>
    using ForEveryByte = std::array<Value, 256>;

    std::array<PercentUp, kAttributeCount> m_AttributeAttack;
    std::array<PercentDown, kAttributeCount> m_AttributeDefence;
    PercentDown m_ThroughDefence;
    PercentDown m_ReboundDefence;
    PercentDown m_SkillDefence;
    ForEveryByte<PercentUp> m_RaceAttack;
    ForEveryByte<PercentDown> m_RaceDefence;
    ForEveryByte<PercentUp> m_PropAttack;
    ForEveryByte<bool> m_IgnoredProps = {};
};
