/*
 * Holds the pieces that several prize and rank pop-ups are put together from: the board with its
 * well, the reward slot, its count and the medal. The functions keep no state; each adds to the
 * page it is given, and addCount works on a slot that has been made before.
 */
#include "Prizes.h"

#include "Fittings.h"
#include "Fragments.h"
#include "PopupScreen.h"
#include "RewardSlot.h"
#include "Toolkit.h"

namespace {

/// The hero that a reward is, or is a fragment of; 0 for anything else.
uint16_t heroOf(Reward reward, uint16_t id)
{
    if (reward == Reward::Item)
        return heroOfFragment(id);
    return reward == Reward::Hero ? id : 0;
}

} // namespace

Page addListBoard(PopupScreen* popup, float wellBottom)
{
    constexpr float kWellTop = 680;
    const Page board = PopupFrame(popup).picture({320, 495}, "new_ui/PlayerInfoBG.png");
    // The well's top edge stays at 680 while its bottom moves: a wellBottom of 32 gives a height
    // of 648 centred at 356.
    board.panel({315, (wellBottom + kWellTop) / 2}, "new_ui/IntensifyInfoBG.png", {580, kWellTop - wellBottom});
    addCloseButton(board, [popup] { popup->close(); });
    return board;
}

Placed<CZRButton> addPrizeSlot(const Page& page, Vec2 at, Reward reward, uint16_t id, HeroPageWay way)
{
    const uint16_t hero = heroOf(reward, id);
    if (hero == 0)
        return addRewardSlot(page, at, reward, id);

    // A fragment is drawn as the hero it belongs to, and the mark added below tells it from the
    // whole hero.
    const auto slot = addRewardSlot(page, at, Reward::Hero, hero);
    if (reward == Reward::Item)
        addFragmentMark(slot);
    return slot.on(kLayerEventClick, [hero, way] { openHeroPage(hero, way.popup, way.back); });
}

void addCount(const Page& slot, int32_t count)
{
    slot.text({44, -33}, 37, std::to_string(count)).rightEnd().fit(88);
}

void addMedalOr(const Page& row, Vec2 at, int place, std::string_view text)
{
    constexpr std::string_view kMedals[] = {"new_ui/TextIcon_9.png", "new_ui/TextIcon_10.png",
                                            "new_ui/TextIcon_11.png"};
    // The upper bound follows the number of pictures. Place 0 and negative places get the text as
    // well.
    if (place >= 1 && place <= std::ssize(kMedals))
        row.picture(at, kMedals[place - 1]);
    else
        row.text(at, 39, text, {170, 90}, Align::MiddleCenter);
}
