// The server computes the same numbers: where they wrap, where they are cut, and the order and precision of the
// floating-point steps are all part of the rules.
#include "StaticDB.h"

#include "GrowthRules.h"
#include "Log.h"
#include "PlayerLink.h"
#include "WireRows.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr uint16_t kHighestAdvance = 10000;
constexpr uint8_t kPassiveTypeSturdy = 1; ///< its hit points count for less in the fighting power

/// Cuts off the fraction, and wraps like the integer formulas.
uint32_t truncated(double value)
{
    // The detour through a signed 64-bit integer is what makes large and negative values wrap:
    // 4294967298.7 becomes 2 and -1.5 becomes 4294967295. The bound keeps that first conversion in
    // range, and a NaN fails the comparison and gives 0.
    return std::abs(value) < 1e18 ? static_cast<uint32_t>(static_cast<int64_t>(value)) : 0;
}

/// How much of its full bonus of that kind a hero has reached, in ten-thousandths.
float advanceShare(const CStaticDB& db, const T_HeroInfo& hero, uint16_t advance, E_Bonus_Type kind)
{
    if (hero.Star < kLeastStarsToAdvance)
        return 0;
    if (advance > kHighestAdvance)
        engine::logProblem("hero {} has the advance value {}, which lies beyond the ladder", hero.ID, advance);

    // A value of 305 asks for stage 3, step 5. Both count from zero, so even 0 can name a rung
    // that carries a share.
    const T_HeroAdvanceInfo* step = db.getHeroAdvanceInfo(static_cast<uint8_t>(advance / 100), advance % 100);
    if (!step)
        return 0;

    uint16_t share = 0;
    for (const auto& [entryKind, value] : step->AttAdd) {
        if (entryKind == kind)
            share = value;
    }
    return share;
}

uint32_t advanceBonus(uint32_t fullBonus, float share)
{
    // The share is divided first, in single precision, and the fraction is cut last: a full bonus
    // of 500 with a share of 2500 gives 500 * 0.25 = 125.
    return truncated(static_cast<float>(fullBonus) * (share / 10000.0f));
}

uint32_t atLevel(uint32_t first, uint32_t step, uint8_t level)
{
    // Level 1 gives `first` itself; 100 with a step of 12 is 208 at level 10. Level 0 gives `first
    // - step`, modulo 2^32.
    return first + step * (level - 1u);
}

uint32_t raised(uint32_t value, uint16_t percent)
{
    // Multiplying first keeps the hundredths: 1050 raised by 15 per cent is 120750 / 100 = 1207.
    // The product wraps at 2^32, which at 0 per cent begins with a value of 42949673.
    return value * (percent + 100u) / 100;
}

bool isComplete(const T_Fetters& bond, uint8_t formation)
{
    // A bond that names no members counts as complete, since `all_of` holds for an empty list.
    return std::all_of(bond.FetterIDs.begin(), bond.FetterIDs.end(), [formation](uint16_t member) {
        return PlayerLink::get().IsFormationHeroByFetterID(formation, static_cast<uint8_t>(member));
    });
}

void addBonus(T_Fetter_DB& bonus, const T_Fetters& bond)
{
    // A bond of another type adds nothing, though getFetterUpgradeValue still lists its index.
    switch (bond.AttType) {
    case kBonusHp: bonus.HpAdd += bond.AttValue; break;
    case kBonusAttack: bonus.AttackAdd += bond.AttValue; break;
    case kBonusSpeed: bonus.SpeedAdd += bond.AttValue; break;
    case kBonusFriendSkill: bonus.FreSklAtkAdd += bond.AttValue; break;
    }
}

} // namespace

uint32_t CStaticDB::getHeroHp(uint16_t baseId, uint8_t level, uint16_t advance, int hpTraining, uint16_t percent) const
{
    const T_HeroInfo* hero = getHeroInfo(baseId);
    if (!hero)
        return 0;
    const uint32_t bonus = advanceBonus(hero->AdvanceHp, advanceShare(*this, *hero, advance, kBonusHp));
    // The advance bonus has already lost its fraction when the percentage is applied to the whole
    // sum. Negative training still subtracts, because the sum works modulo 2^32.
    return raised(atLevel(hero->Hp, hero->HpStep, level) + bonus + hpTraining, percent);
}

uint32_t CStaticDB::getHeroAttack(uint16_t baseId, uint8_t level, uint16_t advance, int attackTraining,
                                  uint16_t percent) const
{
    const T_HeroInfo* hero = getHeroInfo(baseId);
    if (!hero)
        return 0;
    const uint32_t bonus = advanceBonus(hero->AdvanceAttack, advanceShare(*this, *hero, advance, kBonusAttack));
    return raised(atLevel(hero->Attack, hero->AttackStep, level) + bonus + attackTraining, percent);
}

int32_t CStaticDB::getHeroFreSklAttack(uint16_t baseId, uint8_t level, uint16_t percent) const
{
    const T_HeroInfo* hero = getHeroInfo(baseId);
    if (!hero)
        return 0;
    // Unlike `raised`, this divides as a signed number, so a product of 2^31 or more turns
    // negative first: 30000000 at 0 per cent gives -12949672.
    return static_cast<int32_t>(atLevel(hero->PassiveSklAtk, hero->PassiveSklAtkStep, level) * (percent + 100u)) / 100;
}

float CStaticDB::getHeroSpeed(uint16_t baseId, uint8_t level, uint16_t advance, uint16_t speedTraining,
                              uint16_t percent) const
{
    const T_HeroInfo* hero = getHeroInfo(baseId);
    if (!hero)
        return 0;
    const float trained = static_cast<float>(hero->Speed + speedTraining) / 100.0f;
    const float grown = static_cast<float>(hero->SpeedStep * (level - 1)) / 100.0f;
    // Speeds are stored in hundredths, so the divisor joins that 100 with the 10000 of the share:
    // a bonus of 200 at a share of 5000 adds 200 * 0.005 = 1.0.
    const float bonus =
        static_cast<float>(hero->AdvanceSpeed) * (advanceShare(*this, *hero, advance, kBonusSpeed) / 1000000.0f);
    return (trained + grown + bonus) * static_cast<float>(percent + 100) / 100.0f;
}

uint32_t CStaticDB::getHeroFighter(uint16_t baseId, uint8_t level, uint16_t advance, int hpTraining, int attackTraining,
                                   float speedTraining, uint16_t hpPercent, uint16_t attackPercent,
                                   uint16_t speedPercent) const
{
    const T_HeroInfo* hero = getHeroInfo(baseId);
    if (!hero)
        return 0;

    const uint32_t hp = getHeroHp(baseId, level, advance, hpTraining, hpPercent);
    const uint32_t attack = getHeroAttack(baseId, level, advance, attackTraining, attackPercent);
    const float speed =
        getHeroSpeed(baseId, level, advance, static_cast<uint16_t>(truncated(speedTraining)), speedPercent);
    // Unless something wraps, a percentage cannot lower a stat, so a result below the one at 0 per
    // cent gives the overflow away. The wrapped number is still used.
    if (hp < getHeroHp(baseId, level, advance, hpTraining, 0) ||
        attack < getHeroAttack(baseId, level, advance, attackTraining, 0))
        engine::logProblem("the bonus of its fetters makes the stats of hero {} overflow", baseId);

    const uint32_t countedAttack = hero->AtkType >= 1 && hero->AtkType <= 4 ? attack : 0;
    // With 1300 hit points and 200 attack this is 1000 + 200 = 1200 for the sturdy type and 1500
    // for the others, whose sum is formed in integers and can wrap.
    const float strength = hero->PassiveType == kPassiveTypeSturdy
                               ? static_cast<float>(hp) / 1.3f + static_cast<float>(countedAttack)
                               : static_cast<float>(hp + countedAttack);
    const float levelTerm = (static_cast<float>(level) * 0.02f + 1.0f) * 1000.0f;
    // A strength of 1500, a speed of 5 and level 50 give (1500 + 100 + 2000) / 5 = 720; two stars
    // then make it 720 * 1.21, cut to 871.
    const float plain = (strength + speed * 20.0f + levelTerm) / 5.0f;
    return truncated(double{plain} * std::pow(double{1.1f}, hero->Star));
}

uint32_t CStaticDB::getHeroHpMax(uint16_t baseId) const
{
    const T_HeroInfo* hero = getHeroInfo(baseId);
    // No share is looked up here: the full advance bonus and the foster maximum go on top of the
    // last level for the hero's stars.
    return hero ? atLevel(hero->Hp, hero->HpStep, getHeroMaxLvl(hero->Star)) + hero->AdvanceHp + hero->FosterHpMax : 0;
}

uint32_t CStaticDB::getHeroAttackMax(uint16_t baseId) const
{
    const T_HeroInfo* hero = getHeroInfo(baseId);
    if (!hero)
        return 0;
    return atLevel(hero->Attack, hero->AttackStep, getHeroMaxLvl(hero->Star)) + hero->AdvanceAttack +
           hero->FosterAttackMax;
}

float CStaticDB::getHeroSpeedMax(uint16_t baseId) const
{
    const T_HeroInfo* hero = getHeroInfo(baseId);
    if (!hero)
        return 0;
    const uint32_t grown = atLevel(hero->Speed, hero->SpeedStep, getHeroMaxLvl(hero->Star));
    return static_cast<float>(grown + hero->AdvanceSpeed + hero->FosterSpeedMax) / 100.0f;
}

T_Fetter_DB CStaticDB::getFetterUpgradeValue(uint16_t baseId, uint8_t formation) const
{
    const T_HeroInfo* hero = getHeroInfo(baseId);
    const T_Fetters_Info* family = hero ? getFettersInfo(static_cast<uint8_t>(hero->FetterID)) : nullptr;
    if (!family)
        return {};

    T_Fetter_DB bonus;
    for (uint16_t i = 0; i < family->Fetters.size(); ++i) {
        const T_Fetters& bond = family->Fetters[i];
        // A bond worth nothing is passed over even when complete, so its index does not appear in
        // `FetterIdxs`.
        if (bond.AttValue == 0 || !isComplete(bond, formation))
            continue;
        bonus.FetterIdxs.push_back(i);
        addBonus(bonus, bond);
    }
    return bonus;
}

uint16_t CStaticDB::getPlayerAttLimit(E_Att_Limit_Type kind, uint16_t dungeonId) const
{
    const T_VipInfo* reached = PlayerLink::get().getVipInfo();
    // Without a VIP row a default one stands in, so the cases below need no check.
    const T_VipInfo vip = reached ? *reached : T_VipInfo{};
    switch (kind) {
    case kAttLimitStamina: {
        const T_PlayerInfo* level = getPlayerInfo(PlayerLink::get().getLvl());
        return static_cast<uint16_t>((level ? level->ManualMax : 0) + vip.manualBonus);
    }
    case kAttLimitDungeonTimes: {
        const T_DungeonInfo* stage = getDungeonInfo(dungeonId);
        return (stage ? stage->BuyTimes : 0) + vip.extraDungeonTimes;
    }
    case kAttLimitTaskRefresh: return vip.taskRefreshTimes;
    case kAttLimitMysteryRefresh: return vip.mysteryRefreshTimes;
    case kAttLimitDiamondFoster: return vip.creditFoster;
    }
    return 0;
}
