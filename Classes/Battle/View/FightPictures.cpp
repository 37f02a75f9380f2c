/*
 * Looks up the display and shade pictures of each monster kind in the fight, and the display
 * pictures of the heroes that take part, and drops the results, since the lookup itself is what
 * counts.
 */
#include "FightPictures.h"

#include "BTMonsterUI.h"
#include "Icons.h"
#include "Picture.h"
#include "PveBattle.h"
#include "StaticDB.h"
#include "battle_screen.h"

using namespace engine;

namespace {

void preloadFigure(const Hero& hero)
{
    if (takesPart(hero))
        findPicture(iconName(Icon::HeroDisplay, hero.GetBaseID()));
}

} // namespace

void preloadFightPictures()
{
    for (const uint16_t kind : battle().GetMonsterKinds()) {
        // A kind without a table row is skipped.
        if (const T_MonsterInfo* monster = CStaticDB::Instance()->getMonsterInfo(kind)) {
            findPicture(iconName(Icon::DisplayByNumber, monster->DisplayID));
            findPicture(BTMonsterUI::shadePicture(*monster));
        }
    }
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot)
        preloadFigure(*battle().GetHero(slot));
    if (battle().GetAidPos() != kNoSlot)
        preloadFigure(*battle().GetAidHero());
}
