/*
 * Keeps the owned heroes in m_Heroes and the kinds in m_Atlas, and applies the server's answers to
 * them. An answer changes the store first and then has the screens redraw from it. The answers to
 * buying slots, selling, levelling, evolving and refining release the wait control on each path,
 * refusals included, or the screen would stay blocked. Setting advance or training changes only
 * the record.
 */
#include "PlayerHeroes.h"

#include "CommonTexts.h"
#include "Log.h"
#include "PlayerHelpers.h"
#include "StaticDB.h"
#include "growth_events.h"
#include "hero_events.h"
#include "hub_events.h"

namespace {

constexpr uint16_t kTextSlotsNotBought = 40163;
constexpr uint16_t kTextSlotsBought = 40164;
constexpr uint16_t kTextLevelUpFailed = 40165;
constexpr uint16_t kTextRefiningFailed = 40235;

// Null both for a missing hero and for a kind without a table row, so callers need a single check.
const T_HeroInfo* kindOf(const MSG_HERO_DB* hero)
{
    return hero ? CStaticDB::Instance()->getHeroInfo(hero->baseId) : nullptr;
}

} // namespace

void PlayerHeroes::forgetHeroes()
{
    m_Heroes.clear();
    m_Atlas.clear();
}

const MSG_HERO_DB* PlayerHeroes::getHeroInfo(uint32_t hero) const
{
    return findIn(m_Heroes, hero);
}

void PlayerHeroes::addHeroInfo(const MSG_HERO_DB& hero)
{
    m_Heroes[hero.id] = hero;
}

void PlayerHeroes::initAddHeroInfos(std::span<const MSG_HERO_DB> heroes)
{
    for (const MSG_HERO_DB& hero : heroes) {
        addHeroInfo(hero);
        addHeroAtlasInfo(hero.baseId);
    }
}

// Unlike initAddHeroInfos, this doesn't enter the kind in the atlas.
void PlayerHeroes::updateHeroDB(const MSG_HERO_DB& hero)
{
    addHeroInfo(hero);
    HeroListEvents::get().initListInfo();
}

uint8_t PlayerHeroes::getCommonHeroNum(uint32_t hero) const
{
    const T_HeroInfo* kind = kindOf(getHeroInfo(hero));
    if (!kind)
        return 0;

    uint8_t relatives = 0;
    for (const auto& [id, other] : m_Heroes) {
        const T_HeroInfo* otherKind = kindOf(&other);
        if (!otherKind)
            return 0;
        // The hero itself is left out: with three owned heroes of one family, each gets 2.
        if (id != hero && otherKind->FetterID == kind->FetterID)
            ++relatives;
    }
    return relatives;
}

void PlayerHeroes::initAddHeroGraphs(std::span<const le<uint16_t>> baseIds)
{
    m_Atlas.insert(baseIds.begin(), baseIds.end());
}

void PlayerHeroes::addHeroGrid(uint8_t slots)
{
    if (slots == 0) {
        openTip(kTextSlotsNotBought);
    } else {
        // The answer carries the slots just bought, not the new total: 10 owned and 5 bought make
        // 15.
        m_BoughtSlots += slots;
        HeroListEvents::get().addGirdsNum();
        floatTip(kTextSlotsBought);
    }
    ShellLink::get().unregisterWaitControl();
}

void PlayerHeroes::sellHero(HeroIds sold)
{
    if (sold.empty()) {
        floatTip(kTextNothingChanged);
    } else {
        for (uint32_t hero : sold)
            delHeroInfo(hero);
        HeroListEvents::get().initListInfo();
    }
    ShellLink::get().unregisterWaitControl();
}

void PlayerHeroes::intensifyHero(uint32_t hero, uint8_t level, uint32_t exp, HeroIds eaten)
{
    if (hero == 0) {
        openTip(kTextLevelUpFailed);
        ShellLink::get().unregisterWaitControl();
        return;
    }

    // A hero that is no longer in the store is passed over, but the eaten ones still go.
    if (MSG_HERO_DB* grown = findIn(m_Heroes, hero)) {
        grown->level = level;
        grown->exp = exp;
    }
    for (uint32_t food : eaten)
        delHeroInfo(food);

    HeroListEvents::get().delSel();
    HeroListEvents::get().refresh();
    HeroIntensifyEvents::get().refreshIntensifyAfterInfo();
    HeroIntensifyEvents::get().refresh();
    ShellLink::get().unregisterWaitControl();
}

void PlayerHeroes::evolutionHero(const MSG_HERO_DB& evolved)
{
    if (evolved.id == 0) {
        // Checked before the comparison with m_Evolving, which is 0 until an evolution has been
        // asked for.
        openTip(kTextNothingChanged);
    } else if (MSG_HERO_DB* hero = findIn(m_Heroes, m_Evolving); hero && evolved.id == m_Evolving) {
        *hero = evolved;
        // On the way here the list may have been picking food.
        if (HeroListEvents::get().getHeroListState() != kHeroListEvolutionTarget)
            HeroListEvents::get().setHeroListState(kHeroListBrowse);
        HeroListEvents::get().initListInfo();
        MainMenuEvents::get().setLayerState(kMainLayerHeroList);
        ShellLink::get().setPopupShow(kPopupEvolutionEff, true);
    }
    ShellLink::get().unregisterWaitControl();
}

void PlayerHeroes::SacrificeHero(HeroIds refined)
{
    // Each id is judged on its own: for 0 and 12, a tip is shown for the first and hero 12 is
    // removed. An empty list changes nothing and only releases the wait control.
    for (uint32_t hero : refined) {
        if (hero == 0)
            floatTip(kTextRefiningFailed);
        else
            delHeroInfo(hero);
    }
    if (!refined.empty()) {
        HeroListEvents::get().initListInfo();
        HeroRefingEvents::get().refresh();
    }
    ShellLink::get().unregisterWaitControl();
}

void PlayerHeroes::setHeroToTopInfo(uint32_t hero, uint8_t stage, uint8_t step)
{
    MSG_HERO_DB* advanced = findIn(m_Heroes, hero);
    if (!advanced) {
        engine::logProblem("ToTop:Hero does not exist.");
        return;
    }
    // Stage and step share one number: stage 3, step 2 gives 302. Even 255 for both makes 25755,
    // which fits 16 bits.
    advanced->advance = static_cast<uint16_t>(stage * 100 + step);
}

void PlayerHeroes::setHeroFosterInfo(uint32_t hero, uint16_t hp, uint16_t attack, uint16_t speed)
{
    MSG_HERO_DB* trained = findIn(m_Heroes, hero);
    if (!trained) {
        engine::logProblem("Foster:Hero does not exist.");
        return;
    }
    trained->fosterHp = hp;
    trained->fosterAttack = attack;
    trained->fosterSpeed = speed;
}
