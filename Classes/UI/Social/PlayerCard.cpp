/*
 * Draws a player's card onto a row that the caller supplies, with texts shrunk to fit their
 * places. It adds to the row without clearing it, so the caller must hand over an empty one.
 */
#include "PlayerCard.h"

#include "HeroPortrait.h"
#include "OneLine.h"
#include "PlayerPower.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextLevel = 40386;

} // namespace

void addPlayerCard(const Page& row, const MSG_RESP_PLAYER_BASEINFO& player)
{
    // Only the first hero is read, so the power on the card is that hero's and not a whole team's.
    const MSG_HERO_DB& hero = player.heroes[0];
    row.add({-243, 0}, HeroPortrait::create(hero.baseId, {})).scale(0.86f);
    row.picture({-277, 32}, iconName(Icon::FriendSkill, hero.baseId)).scale(0.5f);
    row.text({-285, -34}, 34, fmt::format("{}{}", textOf(kTextLevel), hero.level)).leftEnd().color(kGold);
    // Whole hundreds count: 250 shows +2, while 99 gives 0 and no mark.
    if (const int advance = hero.advance / 100; advance > 0)
        row.text({-200, 33}, 35, fmt::format("+{}", advance)).rightEnd().fit(52);

    row.picture({-50, 23}, "new_ui/CommonName_BG.png");
    row.picture({-164, 22}, "new_ui/FriendsIcons_Lv.png");
    row.text({-146, 23}, 56, std::to_string(player.level)).leftEnd().fit(44);
    row.text({-95, 23}, 3, asOneLine(player.name.view())).leftEnd().fit(210);

    row.picture({-92, -24}, "new_ui/FightIconBG.png").scale(0.8f);
    row.picture({-166, -24}, "new_ui/FriendsIcons_Fight.png").scale(0.9f);
    row.text({-80, -24}, 56, std::to_string(powerOf(*CStaticDB::Instance(), hero))).color(kGold).fit(130);
}
