/*
 * Turns a creature's talents into factors for the damage it deals and takes. TalentModifiers::add
 * files each talent under its attribute, race, prop category or kind of hit, and the const methods
 * read the factors back. Bonuses of one kind add up, while reductions multiply.
 */
#include "DamageModifiers.h"

#include "BattleRows.h"
#include "BattleRules.h"

#include <algorithm>

void PercentDown::reduce(int percent)
{
    // Works on what is left, not on the full 100: 20 per cent and then 50 per cent leave 80 and
    // then 40, not 30.
    const int left = ScaleAmount(m_Left, 1 - static_cast<float>(percent) / 100);
    // A reduction of more than 100 per cent would go negative, and the unsigned cast would make a
    // huge factor of it.
    m_Left = static_cast<uint16_t>(std::max(left, 0));
}

void TalentModifiers::add(const T_TalentInfo& talent)
{
    if (talent.TriggerType != kTalentOnSetUp)
        return;

    const uint8_t subject = talent.EffectParam;
    // Attributes count from 1 and their slots from 0. A talent for all is written into every slot
    // here, so the readers need no special case.
    for (uint8_t attribute = 1; attribute <= kAttributeCount; ++attribute) {
        if (subject != attribute && subject != kTalentForAll)
            continue;
        if (talent.EffectType == kTalentAttributeAttack)
            m_AttributeAttack[attribute - 1].add(talent.Value1);
        else if (talent.EffectType == kTalentAttributeDefence)
            m_AttributeDefence[attribute - 1].reduce(talent.Value1);
    }

    switch (talent.EffectType) {
    case kTalentRaceAttack: return m_RaceAttack[subject].add(talent.Value1);
    case kTalentRaceDefence: return m_RaceDefence[subject].reduce(talent.Value1);
    case kTalentPropAttack: return m_PropAttack[subject].add(talent.Value1);
    case kTalentResistThrough: return m_ThroughDefence.reduce(talent.Value1);
    case kTalentResistRebound: return m_ReboundDefence.reduce(talent.Value1);
    case kTalentResistSkills: return m_SkillDefence.reduce(talent.Value1);
    case kTalentIgnoreProps: m_IgnoredProps[subject] = true;
    }
}

float TalentModifiers::attackFactor(uint8_t targetAttribute, uint8_t targetRace) const
{
    // Without the check, attribute 0 would index before the start of the array.
    const float byAttribute = IsAttribute(targetAttribute) ? m_AttributeAttack[targetAttribute - 1].factor() : 1;
    return byAttribute * m_RaceAttack[targetRace].factor();
}

float TalentModifiers::attributeDefence(uint8_t attribute) const
{
    return IsAttribute(attribute) ? m_AttributeDefence[attribute - 1].factor() : 1;
}

float TalentModifiers::hitTypeDefence(uint8_t hitType) const
{
    switch (hitType) {
    case kHitThrough:
    case kHitThroughSpace: return m_ThroughDefence.factor();
    case kHitRebound:
    case kHitReboundSpace: return m_ReboundDefence.factor();
    case kHitHeroSkill: return m_SkillDefence.factor();
    default: return 1;
    }
}
