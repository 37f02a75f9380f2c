/*
 * Lays out the possible drops of a stage as prize slots, five to a row, and rebuilds them only
 * when another stage is set.
 */
#include "DropInfo.h"

#include "Fittings.h"
#include "Prizes.h"
#include "StageDrops.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr int kSlotsInARow = 5;

} // namespace

bool CDropInfo::init()
{
    const Page board = PopupFrame(this).picture({320, 500}, "new_ui/PromptFrame_BG.png");
    m_Title = addPopupTitle(board);
    m_Slots = board.group();
    addCloseButton(board, [this] { setShow(false); });
    return true;
}

void CDropInfo::setDungeonId(uint16_t dungeon)
{
    const T_DungeonInfo* stage = CStaticDB::Instance()->getDungeonInfo(dungeon);
    // An unknown stage leaves the old content standing, and the same stage again keeps its slots.
    if (!stage || dungeon == m_Stage)
        return;

    m_Stage = dungeon;
    m_Title->setString(textOf(stage->NameID));
    m_Slots->removeAllChildren();
    for (int slot = 0; const auto& [kind, id] : dropsOf(*stage)) {
        // Whole-number division gives the row: slot 7 is column 2 of row 1, so x is 79 + 216 = 295
        // and y is 235 - 131 = 104.
        const Vec2 place(79 + 108 * (slot % kSlotsInARow), 235 - 131 * (slot / kSlotsInARow));
        addPrizeSlot(Page(this, m_Slots), place, kind, id, {kPopupDropInfo, kHeroInfoEnterDropInfo}).scale(0.85f);
        ++slot;
    }
}
