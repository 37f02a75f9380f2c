/*
 * Keeps the health, buffs and damage notes that heroes and monsters share. Buffs wait in one list
 * and belong to one of two phases, attack or defence, which are applied and counted down
 * separately. Applying a buff feeds its percentage into modifiers, from which `_buffedAttack` and
 * `GetByHitParam` make their factors; resetting these is a step of its own that
 * `_noticeBuffEffect` does not do. Changes of health are summed up by target until
 * `SendSrvRoundMsg` hands them on and starts anew.
 */
#include "Creature.h"

#include "BattleReports.h"
#include "BattleRules.h"
#include "PveBattle.h"
#include "StaticDB.h"
#include "battle_view.h"

namespace {

/// More than a creature holds in any sound stage, so that giving a buff allocates nothing.
constexpr size_t kUsualMostBuffs = 32;

// Every type that is not one of these three counts as an attack buff, so a new defence type has to
// be added here.
BuffPhase phaseOf(uint8_t type)
{
    const bool onDamageTaken = type == kBuffByHitDown || type == kBuffByHitUp || type == kBuffNoDamage;
    return onDamageTaken ? BuffPhase::Defence : BuffPhase::Attack;
}

void addIcons(std::set<uint8_t>& states, uint8_t type)
{
    if (type == kBuffSpeedAttackUp)
        states.insert({kBuffSpeedUp, kBuffAttackUp});
    else if (type != kBuffNone)
        states.insert(type);
}

int& entryFor(HpAlters& alters, const Object& target)
{
    if (target.GetType() == kObjectHero)
        return alters.heroes[target.GetIdx()];
    return target.GetType() == kObjectMonster ? alters.monsters[target.GetIdx()] : alters.props[target.GetIdx()];
}

} // namespace

// To be called only when `advance` has reported a shot, because `shotsLeft` would wrap from 0 to
// 255. With 3 shots left and an interval of 200, it leaves 2 and a wait of 200.
void SkillBurst::countShot(const T_SkillInfo& skill)
{
    if (--shotsLeft == 0)
        waitMs = 0;
    else if (skill.Type != kSkillTypeReboundLaser) // whose next beam leaves when this one meets the wall
        waitMs = skill.Interval;
}

Creature::Creature(PveBattle& battle, E_Object_Type type) : Object(battle, type)
{
    m_RoundBuffs.reserve(kUsualMostBuffs);
}

float Creature::GetHpPercent() const
{
    return GetPercent(m_Hp, m_MaxHp);
}

void Creature::SetHp(int hp, int maxHp)
{
    // Done first, since `std::clamp` needs an upper bound that is not below the lower one.
    m_MaxHp = std::max(maxHp, 0);
    m_Hp = std::clamp(hp, 0, m_MaxHp);
}

int Creature::AlterHp(int change)
{
    const int before = m_Hp;
    const int after = std::clamp(SaturateToInt(int64_t{before} + change), 0, m_MaxHp);
    m_Hp = after;
    // Only the step from above 0 to 0 kills, so further hits on a dead creature don't call `_dead`
    // again. At 30 health a change of -50 answers -30.
    if (before > 0 && after == 0)
        _dead();
    return after - before;
}

float Creature::GetAtkUpParam(const Creature& target) const
{
    return m_Talents.attackFactor(target.GetAttribute(), target.GetRace());
}

float Creature::GetByHitParam(uint8_t /*hitType*/, uint8_t attribute, uint8_t race) const
{
    return m_ByHitUp.factor() * m_ByHitDown.factor() * m_Talents.attributeDefence(attribute) *
           m_Talents.raceDefence(race);
}

void Creature::InsertBuffEffect(const T_RoundBuff& buff, bool applyNow)
{
    // Only attack buffs can take effect at once; a defence buff waits for the next
    // `_noticeBuffEffect` of its phase.
    if (applyNow && phaseOf(buff.Type) == BuffPhase::Attack)
        _addBuffEffect(buff);
    RefreshBuffIcons(buff.Type);
    if (buff.Round == 0)
        return;
    m_RoundBuffs.push_back(buff);
    _showUIBuffTip(buff.Type);
}

void Creature::CaltBuffRound(BuffPhase phase)
{
    for (T_RoundBuff& buff : m_RoundBuffs) {
        if (phaseOf(buff.Type) == phase)
            --buff.Round;
    }
    // Kept buffs have at least 1 round, because `InsertBuffEffect` turns away 0 and this line
    // drops those that get there. So the count above can't wrap.
    std::erase_if(m_RoundBuffs, [](const T_RoundBuff& buff) { return buff.Round == 0; });
}

void Creature::GetBuffStates(std::set<uint8_t>& states, uint8_t extra) const
{
    states.clear();
    for (const T_RoundBuff& buff : m_RoundBuffs)
        addIcons(states, buff.Type);
    addIcons(states, extra);
}

void Creature::RefreshBuffIcons(uint8_t extra) const
{
    BattleView::get().updateHeroBuffStateUI(GetType(), GetIdx(), extra);
}

void Creature::RecordHpAlter(const Object& target, int change)
{
    if (change == 0)
        return;
    int& entry = entryFor(m_HpAlters, target);
    entry = SaturateToInt(int64_t{entry} + change);

    const bool heroOnBoss =
        GetType() == kObjectHero && target.GetType() == kObjectMonster && static_cast<const Monster&>(target).IsBoss();
    // The boss's loss is a negative change, so the sign is turned: -500 adds 500 to the damage
    // dealt.
    if (heroOnBoss && GetBattle().IsWorldBossFight())
        GetBattle().AddBossByHitValue(-change);
}

void Creature::SendSrvRoundMsg()
{
    fight::sendRoundReport(*this, std::exchange(m_HpAlters, {}));
}

void Creature::_setKind(uint8_t level, uint8_t quality, uint8_t attribute, uint8_t race,
                        std::span<const uint16_t> talentIds)
{
    m_Lvl = level;
    m_Quality = quality;
    m_Attribute = IsAttribute(attribute) ? attribute : 0;
    m_Race = race;
    m_RoundBuffs.clear();
    m_HpAlters = {};
    m_Talents = {};
    for (uint16_t id : talentIds) {
        if (const T_TalentInfo* talent = CStaticDB::Instance()->getTalentInfo(id))
            m_Talents.add(*talent);
    }
}

int Creature::_buffedAttack(int attack, float upFactor) const
{
    // The fraction is dropped only at the end: 101 with the factors 1.5 and 0.5 gives 75.75, so
    // 75.
    return TruncateToInt(static_cast<float>(attack) * upFactor * m_AttackDown.factor());
}

void Creature::_resetAttackModifiers()
{
    m_AttackUp = {};
    m_AttackDown = {};
}

void Creature::_resetDefenceModifiers()
{
    m_ByHitUp = {};
    m_ByHitDown = {};
}

void Creature::_noticeBuffEffect(BuffPhase phase)
{
    for (const T_RoundBuff& buff : m_RoundBuffs) {
        if (phaseOf(buff.Type) == phase)
            _addBuffEffect(buff);
    }
    RefreshBuffIcons();
}

void Creature::_renewDefence()
{
    // Effect first, count second: a buff in its last round still holds for the coming round,
    // though it leaves the list now.
    _noticeBuffEffect(BuffPhase::Defence);
    CaltBuffRound(BuffPhase::Defence);
}

void Creature::_addBuffEffect(const T_RoundBuff& buff)
{
    // Types without a case, such as the speed buffs, change nothing here.
    switch (buff.Type) {
    case kBuffAttackUp: return m_AttackUp.add(buff.Param1);
    case kBuffAttackDown: return m_AttackDown.reduce(buff.Param1);
    case kBuffByHitUp: return m_ByHitUp.add(buff.Param1);
    case kBuffByHitDown: return m_ByHitDown.reduce(buff.Param1);
    case kBuffNoDamage: return m_ByHitDown.reduce(100);
    }
}

std::string_view Creature::_buffWord(uint8_t type)
{
    switch (type) {
    case kBuffSpeedUp: return "速度强化";
    case kBuffAttackUp: return "力量强化";
    case kBuffWeakUp: return "弱点伤害提升";
    case kBuffByHitDown: return "被击减免";
    case kBuffAttackDown: return "攻击减弱";
    case kBuffByHitUp: return "被击加升";
    case kBuffNoDamage: return "无视伤害";
    case kBuffSpeedAttackUp: return "速度&力量强化";
    default: return {};
    }
}
