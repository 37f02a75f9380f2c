/*
 * Fills its list once, in init, from the static reward table: one cell for each entry, and in it
 * one slot for each reward. It asks the server for nothing and has nothing to refresh.
 */
#include "TowerRewardPre.h"

#include "Fittings.h"
#include "Prizes.h"
#include "StaticDB.h"
#include "Toolkit.h"

bool CTowerRewardPre::init()
{
    const Page board = addListBoard(this);
    addPopupTitlePicture(board, "new_ui/TextIcon_3.png");
    CZRTableView* list = board.list({32, 40}, {565, 632}, {565, 192});
    for (const T_TowerRewardInfos& floor : CStaticDB::Instance()->getTowerRewardInfos())
        _createViewContent(board.newCell(list), floor);
    return true;
}

void CTowerRewardPre::_createViewContent(const Page& cell, const T_TowerRewardInfos& floor)
{
    cell.picture({283, 96}, "new_ui/TowerRewardPreInfoBg.png");
    cell.picture({62, 164}, "new_ui/TowerRewardName.png");
    cell.text({104, 164}, 41, std::to_string(floor.ID)).leftEnd().color(kGold);
    // The slots run from left to right at 88, 218, 348 and so on.
    for (Vec2 place{88, 103}; const auto& [kind, count, id] : floor.Rewards) {
        const auto slot = addPrizeSlot(cell, place, rewardOf(kRewardClimbTower, kind), id,
                                       {kPopupTowerRewardPre, kHeroInfoEnterTowerReward});
        // The count is placed inside the slot and so shrinks with it.
        addCount(slot.scale(0.85f), count);
        place.x += 130;
    }
}
