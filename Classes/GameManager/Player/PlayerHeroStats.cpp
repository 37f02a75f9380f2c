// A hero's stats are never stored: they follow from its record, the tables and the bonds of a formation.

#include "Player.h"
#include "StaticDB.h"

// Searches all ten places, so a hero in a fetter slot completes a bond just as one in a main slot
// does. Empty places are skipped, which lets a formation have gaps.
bool CPlayer::IsFormationHeroByFetterID(uint8_t formation, uint8_t fetterId) const
{
    for (uint8_t place = 0; place < kJuniorSlots; ++place) {
        const uint32_t id = getJuniorID(formation, place);
        if (id == 0)
            continue;
        const MSG_HERO_DB* hero = getHeroInfo(id);
        if (!hero)
            return false;
        const T_HeroInfo* kind = CStaticDB::Instance()->getHeroInfo(hero->baseId);
        if (kind && kind->FetterID == fetterId)
            return true;
    }
    return false;
}

// The bonus is empty for a hero that isn't owned or doesn't stand in a main slot of the formation;
// a fetter slot earns none for its own hero. The stat methods below take their additions from
// here.
T_Fetter_DB CPlayer::getFetterUpgradeValue(uint32_t hero, uint8_t formation) const
{
    // Must come before the check of the slots: 255 is no real formation, and isInTargetFormation
    // would answer false for it.
    if (formation == kCurFormation)
        formation = getCurHeroFormation();
    const MSG_HERO_DB* record = getHeroInfo(hero);
    if (!record || !isInTargetFormation(hero, formation))
        return {};
    return CStaticDB::Instance()->getFetterUpgradeValue(record->baseId, formation);
}

// The level is the caller's and may differ from the hero's own, while advance and training come
// from the record. An unknown hero gives 1 here, not 0.
uint32_t CPlayer::getHeroHpByLv(uint32_t hero, uint8_t level, uint8_t formation) const
{
    const MSG_HERO_DB* record = getHeroInfo(hero);
    if (!record)
        return 1;
    return CStaticDB::Instance()->getHeroHp(record->baseId, level, record->advance, record->fosterHp,
                                            getFetterUpgradeValue(hero, formation).HpAdd);
}

uint32_t CPlayer::getHeroAttackByLv(uint32_t hero, uint8_t level, uint8_t formation) const
{
    const MSG_HERO_DB* record = getHeroInfo(hero);
    if (!record)
        return 0;
    return CStaticDB::Instance()->getHeroAttack(record->baseId, level, record->advance, record->fosterAttack,
                                                getFetterUpgradeValue(hero, formation).AttackAdd);
}

float CPlayer::getHeroSpeedByLv(uint32_t hero, uint8_t level, uint8_t formation) const
{
    const MSG_HERO_DB* record = getHeroInfo(hero);
    if (!record)
        return 0;
    return CStaticDB::Instance()->getHeroSpeed(record->baseId, level, record->advance, record->fosterSpeed,
                                               getFetterUpgradeValue(hero, formation).SpeedAdd);
}

// Unlike the other stats, this one takes neither advance nor training into account, only kind,
// level and bonus.
int32_t CPlayer::getHeroFreSklAtkByLv(uint32_t hero, uint8_t level, uint8_t formation) const
{
    const MSG_HERO_DB* record = getHeroInfo(hero);
    if (!record)
        return 0;
    return CStaticDB::Instance()->getHeroFreSklAttack(record->baseId, level,
                                                      getFetterUpgradeValue(hero, formation).FreSklAtkAdd);
}

uint32_t CPlayer::getHeroFighterByLv(uint32_t hero, uint8_t level, uint8_t formation) const
{
    const MSG_HERO_DB* record = getHeroInfo(hero);
    if (!record)
        return 0;
    // Fetched once, because three of its fields go into the same sum of strength.
    const T_Fetter_DB bonus = getFetterUpgradeValue(hero, formation);
    return CStaticDB::Instance()->getHeroFighter(record->baseId, level, record->advance, record->fosterHp,
                                                 record->fosterAttack, record->fosterSpeed, bonus.HpAdd,
                                                 bonus.AttackAdd, bonus.SpeedAdd);
}

// The 0 for an unknown hero never reaches the tables, since each ByLv method looks up the record
// again and returns early without one.
uint8_t CPlayer::levelOf(uint32_t hero) const
{
    const MSG_HERO_DB* record = getHeroInfo(hero);
    return record ? record->level : 0;
}

// Asks for the record first, because getHeroHpByLv would answer 1 for an unknown hero where this
// method gives 0.
uint32_t CPlayer::getHeroHp(uint32_t hero, uint8_t formation) const
{
    return getHeroInfo(hero) ? getHeroHpByLv(hero, levelOf(hero), formation) : 0;
}

uint32_t CPlayer::getHeroAttack(uint32_t hero, uint8_t formation) const
{
    return getHeroAttackByLv(hero, levelOf(hero), formation);
}

float CPlayer::getHeroSpeed(uint32_t hero, uint8_t formation) const
{
    return getHeroSpeedByLv(hero, levelOf(hero), formation);
}

int32_t CPlayer::getHeroFreSklAtk(uint32_t hero, uint8_t formation) const
{
    return getHeroFreSklAtkByLv(hero, levelOf(hero), formation);
}

uint32_t CPlayer::getHeroFighter(uint32_t hero, uint8_t formation) const
{
    return getHeroFighterByLv(hero, levelOf(hero), formation);
}
