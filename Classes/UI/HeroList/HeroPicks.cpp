/*
 * Carries out a tap on a hero in the states where it does not tick: the hero is handed to a
 * screen, a popup or a request, or a tip says why not. The two refusal functions change nothing
 * and answer 0 for a hero who may come, else the id of the text to show. The pick functions share
 * one signature so that the table of modes can hold them, even where the slot's hero is not
 * needed.
 */
#include "HeroPicks.h"

#include "GrowthRules.h"
#include "HeroWays.h"
#include "MainMenu.h"
#include "OwnedHeroes.h"
#include "ScreenHelpers.h"
#include "Shell.h"
#include "Shorthands.h"
#include "growth_events.h"
#include "hero_events.h"

namespace {

constexpr uint16_t kTextInThisFormation = 40148;
constexpr uint16_t kTextCannotEvolve = 40152;
constexpr uint16_t kTextInThisSlot = 40153;
constexpr uint16_t kTextAtLevelCap = 40154;
constexpr uint16_t kTextCannotBeSpared = 40155;
constexpr uint16_t kTextTwinInFormation = 40473;
constexpr uint16_t kTextInBondSlot = 40627;

uint16_t familyOf(uint32_t hero)
{
    return tables().getHeroFetterIDByOnlyID(hero);
}

/// Hands the hero to a screen, which may have to be made first, and turns to it.
template <class Events>
void handTo(E_MainMenuLayer screen, void (Events::*take)(uint32_t), uint32_t hero)
{
    MainMenuEvents::get().createChildLayer(screen);
    (Events::get().*take)(hero);
    // Turned to last, when the screen already holds the hero.
    turnTo(screen);
}

} // namespace

uint16_t bondSlotRefusal(uint32_t hero, uint32_t slotHero)
{
    const uint8_t formation = player().getCurHeroFormation();
    if (player().isInCurFormation(hero) || player().isInJuniorFormation(formation, hero))
        return kTextInThisFormation;
    for (uint8_t place = 0; place < CPlayer::kJuniorSlots; ++place) {
        const uint32_t member = player().getJuniorID(formation, place);
        // The slot's present hero is skipped because he leaves: his twin may replace him, but a
        // twin of anybody else in the line is refused.
        if (member != slotHero && familyOf(member) == familyOf(hero))
            return kTextTwinInFormation;
    }
    return 0;
}

uint16_t mainSlotRefusal(uint32_t hero, uint32_t slotHero)
{
    if (hero == slotHero)
        return kTextInThisSlot;

    const uint8_t formation = player().getCurHeroFormation();
    for (int slot = 0; slot < CPlayer::kMainSlots; ++slot) {
        const uint32_t member = player().getHeroFormation(formation, slot);
        // Must come before the family test, which a hero would fail against himself.
        if (member == hero)
            return 0; // the two change places
        // A twin is let in only where the slot's hero is of the same family. With family 12
        // already in the team, another 12 may enter a slot held by a 12, but not one held by a 7.
        if (familyOf(member) == familyOf(hero) && familyOf(hero) != familyOf(slotHero))
            return kTextTwinInFormation;
    }
    for (uint8_t place = CPlayer::kMainSlots; place < CPlayer::kJuniorSlots; ++place) {
        const uint32_t member = player().getJuniorID(formation, place);
        // No exception for the slot's family here, as a change in a main slot leaves the bond
        // slots filled.
        if (familyOf(member) == familyOf(hero))
            return member == hero ? kTextInBondSlot : kTextTwinInFormation;
    }
    return 0;
}

void pickForBondSlot(uint32_t hero, uint32_t slotHero)
{
    if (const uint16_t refusal = bondSlotRefusal(hero, slotHero))
        openTip(refusal);
    else
        HeroListEvents::get().sendFetterFormation(hero);
}

void pickForMainSlot(uint32_t hero, uint32_t slotHero)
{
    const uint16_t refusal = mainSlotRefusal(hero, slotHero);
    if (refusal == 0) {
        // Tells the popup whether two members change places or a newcomer enters; set before it
        // opens.
        HeroMenuEvents::get().setChangeInteam(player().isInCurFormation(hero));
        ChangeHeroInfoEvents::get().setChangeID(hero);
        return popups()->openPopup(kPopupChangeHeroInfo);
    }

    openTip(refusal);
    // The tutorial would wait in vain for the change.
    if (refusal != kTextInThisSlot && isGuideShown()) {
        popups()->pauseGuide();
        popups()->finishGuide(kGuideAdventure);
    }
}

void pickToLookAt(uint32_t hero, uint32_t)
{
    turnToHeroPage(hero);
}

void pickToLevelUp(uint32_t hero, uint32_t)
{
    if (isAtLevelCap(*CStaticDB::Instance(), *player().getHeroInfo(hero)))
        openTip(kTextAtLevelCap);
    else
        HeroListEvents::get().openIntensify(hero);
}

void pickToEvolve(uint32_t hero, uint32_t)
{
    // Relies on the hero having a known kind, which `listedHeroes` demands of everyone it lists.
    if (kindOfHero(hero)->EvolveID == 0)
        return openTip(kTextCannotEvolve);
    turnTo(kMainLayerHeroEvolution);
    if (CZRUpdateLayer* screen = mainMenu()->getChildLayer(kMainLayerHeroEvolution))
        screen->setUpdate(true, hero);
}

void pickToAdvance(uint32_t hero, uint32_t)
{
    handTo(kMainLayerHeroAdvance, &HeroAdvanceEvents::setTatgetID, hero);
}

void pickAsOffering(uint32_t hero, uint32_t)
{
    // The list's filter for this state, `twins`, looks only at lock and family, so whether the
    // hero can be spared is settled on the tap.
    if (!mayBeGivenAway(hero))
        return openTip(kTextCannotBeSpared);
    handTo(kMainLayerHeroAdvance, &HeroAdvanceEvents::setOfferingsInfo, hero);
}

void pickToTrain(uint32_t hero, uint32_t)
{
    handTo(kMainLayerHeroFoster, &HeroFosterEvents::initInfo, hero);
}
