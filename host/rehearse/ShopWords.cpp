// The shop's pop-ups that no tap reaches, or not with a chosen content.

#include "EggTwisted.h"
#include "GameRecharge.h"
#include "HeroRecords.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Vocabulary.h"

namespace rehearsal {

namespace {

// An id that the hero table knows becomes one hero, any other id ten of an item. Where a hero and
// an item share an id, the hero wins.
void openEggs(Words& words)
{
    CEggTwisted& eggs = *popups()->getEggTwisted();
    // Without this the eggs of an earlier call would stay in the container beside the new ones.
    eggs.clearEggContainer();
    uint8_t count = 0;
    for (; !words.empty(); ++count) {
        const auto id = uint16_t(words.integer());
        const bool isHero = CStaticDB::Instance()->getHeroInfo(id) != nullptr;
        eggs.addItemID({id, isHero ? MSG_RESP_RANDOM::kHero : MSG_RESP_RANDOM::kItem, uint8_t(isHero ? 1 : 10)});
    }
    // Exactly one id gives the diamond egg; any other number, even none, gives the ten eggs.
    eggs.setEggNum(count, count == 1 ? kDiamondEgg : kTenEggs);
    eggs.setShow(true);
}

void openTopUp(Words&)
{
    popups()->getGameRecharge()->setVisible(true);
    popups()->getGameRecharge()->refresh();
}

const Opener openers[] = {
    {"eggs ID...", "the hatching of these heroes, or else items", openEggs},
    {"top-up", "the pop-up as it would be if it stayed open", openTopUp},
};

} // namespace

} // namespace rehearsal
