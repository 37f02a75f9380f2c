/*
 * Gives the list its state, or the page its hero, before turning there; the page is created first.
 */
#include "HeroWays.h"

#include "ScreenHelpers.h"
#include "hub_events.h"

void turnToHeroList(E_HeroListState state)
{
    HeroListEvents::get().setHeroListState(state);
    turnTo(kMainLayerHeroList);
}

void turnToHeroPage(uint32_t hero)
{
    MainMenuEvents::get().createChildLayer(kMainLayerHeroInfo);
    HeroInfoEvents::get().initHeroInfoByOnlyId(hero);
    turnTo(kMainLayerHeroInfo);
}
