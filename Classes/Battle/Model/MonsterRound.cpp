/*
 * Runs the monsters' turn. MonsterRound walks over the slots and starts one attacker at a time,
 * which only loads the bursts of its due skills; monsterUpdate then fires the shots as their time
 * comes, each through a MonsterShot that aims at the heroes. The turn is over when the walk has
 * reached the end and no burst of a living monster has shots left. monsterUpdate also carries
 * deaths through, and the last boss takes the others along.
 */
#include "MonsterRound.h"

#include "BattleRows.h"
#include "Descriptions.h"
#include "HeroHealth.h"
#include "PropRules.h"
#include "PveBattle.h"
#include "SkillShot.h"

namespace {

constexpr int kCommonWindUpMs = 300;
constexpr int kEliteWindUpMs = 450;
constexpr int kBetweenMonstersMs = 1000;
/// How far each shot of a skill is set off from the monster's centre, so that it doesn't cover the one before.
constexpr float kShotOffset = 8;

class MonsterShot final : public SkillShot {
public:
    MonsterShot(Monster& monster, MonsterSkill& skill, uint8_t number)
        : SkillShot(monster, *skill.info, skill.burst, monster.GetAttack(skill), number), m_Monster(monster)
    {
    }

private:
    Targets _targets() const override { return _asTargets(m_Battle.GetHeroes()); }
    Targets _targetsNearestFirst() const override { return _asTargets(m_Battle.SortHerosByMinDis(m_Origin)); }
    Creature* _nearestTarget() const override { return m_Battle.GetHeroByDis(m_Origin, kNearest); }
    Creature* _randomTarget(uint32_t seed) const override { return m_Battle.GetRandHero(seed); }
    T_Point _muzzle(ShotOffset kind) const override
    {
        return GetSendPositionByOffset(m_Origin, kind, m_Number, kShotOffset);
    }
    std::optional<T_Point> _rayDirection() const override { return _directionTo(_randomTarget(_seed())); }
    void _dealDamage(Creature& target, int damage) override
    {
        fight::alterHp(-damage, static_cast<Hero&>(target), m_Monster);
    }

    Monster& m_Monster;
};

bool attacksNow(const Monster& monster)
{
    return !monster.IsDead() && monster.HasSkillDue();
}

/// Loads the shots of a due skill. False for a rebound laser that has nobody left to aim at.
bool windUp(const Monster& monster, MonsterSkill& skill)
{
    const T_SkillInfo& info = *skill.info;
    T_Point direction;
    // Only a rebound laser needs its direction now. Without a target nothing has been changed yet,
    // so the skill stays due and can be tried again in a later round.
    if (info.Type == kSkillTypeReboundLaser) {
        const PveBattle& battle = monster.GetBattle();
        // The seed is a sum of battle, monster and skill values, so the same state picks the same
        // hero again.
        const Hero* target = battle.GetRandHero(battle.GetRandParam() + battle.GetBatch() + battle.GetRound() +
                                                info.Times + monster.GetID() + info.ID);
        if (!target)
            return false;
        direction = target->GetPosition() - monster.GetPosition();
    }

    const int waitMs = monster.GetQuality() == kMonsterCommon ? kCommonWindUpMs : kEliteWindUpMs;
    // The rounds start over here and not after the last shot, so that a skill with a Round above 0
    // isn't due again while its shots are still to come.
    skill.rounds = info.Round;
    // The first shot waits for the wind-up as well, so the burst starts with the full Times.
    skill.burst = {info.Times, waitMs, monster.GetPosition(), direction};
    return true;
}

void startAttack(Monster& monster)
{
    // Has to come before the shots, whose attack is scaled by the modifiers that this renews.
    monster.UpdateWhenAttackStart();
    for (MonsterSkill& skill : monster.GetSkills()) {
        if (!skill.isDue() || !windUp(monster, skill))
            continue;
        if (skill.info->PropID != 0)
            fight::createSkillProps(monster);
        monster.GetView().setState(kMonsterUIStateAttack);
    }
}

void fireShot(Monster& monster, MonsterSkill& skill)
{
    // With Times 3 the shots left go 3, 2, 1 and the numbers 0, 1, 2. It has to be read before
    // countShot changes the count.
    const uint8_t number = skill.info->Times - skill.burst.shotsLeft;
    if (number == 0)
        PlaySkillAudioEffect(skill.info->Type);
    MonsterShot(monster, skill, number).fire();
    skill.burst.countShot(*skill.info);
    if (skill.burst.shotsLeft == 0)
        monster.SendSrvRoundMsg();
}

/// The last boss takes its followers with it. It counts as the attacker's doing.
void progressCurrBatchMonstersDead(PveBattle& battle)
{
    Hero& attacker = *battle.GetAttackHero();
    for (Monster& monster : battle.GetMonsters()) {
        // Passes over those that have no health left, so that their death isn't recorded a second
        // time.
        if (monster.GetHp() == 0)
            continue;
        const int change = monster.AlterHp(-monster.GetHp());
        attacker.RecordHpAlter(monster, change);
        monster.NoticeByHit(
            {.damage = change, .wordSize = 0, .hitPos = attacker.GetPosition(), .attribute = attacker.GetAttribute()});
    }
}

void monsterDead(const Monster& monster)
{
    if (monster.IsBoss() && monster.GetBattle().IsLastBatch())
        progressCurrBatchMonstersDead(monster.GetBattle());
    fight::DelMonsterProps(monster);
    monster.GetView().setState(kMonsterUIStateDeadCheck);
}

} // namespace

bool MonsterRound::begin(PveBattle& battle)
{
    const auto monsters = battle.GetMonsters();
    // attackWithNext goes on from this index, so a turn has to start here.
    m_MonsterAtksIdx = 0;
    return std::any_of(monsters.begin(), monsters.end(), attacksNow);
}

void MonsterRound::attackWithNext(PveBattle& battle)
{
    // The index moves on before the monster is tested, so each call takes up where the last one
    // ended. If slots 0 and 2 of four attack, the first call starts 0, the second skips 1 and
    // starts 2, and both ask for another call. The third finds nobody and leaves the index at 4.
    while (m_MonsterAtksIdx < battle.GetMonsterMax()) {
        Monster& monster = *battle.GetMonster(m_MonsterAtksIdx++);
        if (!attacksNow(monster))
            continue;
        startAttack(monster);
        if (m_MonsterAtksIdx < battle.GetMonsterMax())
            battle.ProgressState(kPveStateMonsterAttack, kBetweenMonstersMs);
        return;
    }
}

bool MonsterRound::isOver(PveBattle& battle) const
{
    const auto monsters = battle.GetMonsters();
    // Shots that a dead monster had left don't count: monsterUpdate no longer fires them, so
    // waiting for them would never end.
    const auto isShooting = [](const Monster& monster) { return !monster.IsDead() && monster.IsSkillNeedAtk(); };
    return m_MonsterAtksIdx == monsters.size() && std::none_of(monsters.begin(), monsters.end(), isShooting);
}

void fight::monsterUpdate(Monster& monster, int ms)
{
    if (monster.IsDead())
        return;
    // Shots come before the countdown, so a dying monster still fires what falls due in this step.
    for (MonsterSkill& skill : monster.GetSkills()) {
        if (skill.burst.advance(ms))
            fireShot(monster, skill);
    }
    if (monster.AdvanceDying(ms))
        monsterDead(monster);
}
