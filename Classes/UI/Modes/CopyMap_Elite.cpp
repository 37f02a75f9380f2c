/*
 * Lists the elite stages and marks those that are still locked. refresh() lets the list decide
 * which rows to add or drop, then sets the look of every row by whether its stage is open. A tap
 * on a row leads to the fight or names the stage to win first, and a smaller button shows the
 * drops.
 */
#include "CopyMap_Elite.h"

#include "DropInfo.h"
#include "HeroPortrait.h"
#include "ModeProgress.h"
#include "Shell.h"
#include "StageEntry.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextPlaysLeftToday = 40663;
constexpr uint16_t kTextWinFirst = 40615;
constexpr int kLockTag = 2;

/// The list holds only stages that the table has.
const T_DungeonInfo& stageOf(unsigned id)
{
    return *CStaticDB::Instance()->getDungeonInfo(static_cast<uint16_t>(id));
}

} // namespace

bool CopyMap_Elite::init()
{
    const HubFrame frame(this);
    frame.top.picture({320, 716}, "new_ui/FriendsBase_BG.png");
    m_PlaysLeft = frame.top.text({320, 716}, 37);
    m_List = frame.list(145, 540, 130);
    return true;
}

void CopyMap_Elite::setUpdate(bool show, unsigned)
{
    if (show)
        refresh();
}

void CopyMap_Elite::refresh()
{
    m_PlaysLeft->setString(textOf(kTextPlaysLeftToday) + std::to_string(elitePlaysLeft()));
    // Only stages new to the list come back from updateContent(), so existing rows are kept and
    // merely restyled below.
    for (unsigned stage : m_List->updateContent(listedEliteStages()))
        m_Rows[stage] = _createEliteViewContent(stageOf(stage));
    // Rows that the list has dropped must leave the map before the loop below, which would
    // otherwise use pointers to buttons that are gone.
    std::erase_if(m_Rows, [this](const auto& row) { return !m_List->getCellContent(row.first); });

    for (const auto& [stage, row] : m_Rows) {
        // Asked again for all rows, not just new ones, because a win elsewhere can open a stage
        // that is already listed.
        const bool open = isEliteStageOpen(stageOf(stage));
        row->setNormalStateTexName(open ? "new_ui/btn_10.png" : "new_ui/Unfinished_btnBG.png");
        row->childByTag(kLockTag)->setVisible(!open);
    }
}

CZRButton* CopyMap_Elite::_createEliteViewContent(const T_DungeonInfo& stage)
{
    const uint16_t id = stage.ID;
    const Page cell = Page(this).cell(m_List, id);
    const auto row = cell.rowButton({305, 65}, "new_ui/btn_10.png", [this, id] { _onEliteIconBtnClicked(id); });
    row.add({-236, 0}, HeroPortrait::create(stage.HeroID, {})).scale(0.84f);
    // The tag is how refresh() finds the lock again, so every row needs a child that carries it.
    row.picture({-205, -28}, "new_ui/icon_lock.png").tag(kLockTag);
    row.picture({-20, 0}, "new_ui/CommonName_BG.png");
    row.text({-175, 1}, 41, textOf(stage.NameID)).leftEnd().fit(326);
    row.button({222, 0}, "new_ui/btn_16.png", [id] { _onDropBtnClicked(id); }).caption(textOf(40493), 37, {2, 1});
    return row;
}

void CopyMap_Elite::_onEliteIconBtnClicked(uint16_t stage)
{
    playClick();
    // Noted even for a locked stage, so getEliteID() gives the last one tapped, not the last one
    // fought.
    m_Chosen = stage;
    if (isEliteStageOpen(stageOf(stage)))
        challengeStage(stage, kCopyTypeElite);
    else
        openTip(formatText(kTextWinFirst, CStaticDB::Instance()->getDungeonName(stageOf(stage).PreID)));
}

void CopyMap_Elite::_onDropBtnClicked(uint16_t stage)
{
    // The stage has to be set before opening, as opening doesn't fill the pop-up.
    popups()->getDropInfo()->setDungeonId(stage);
    popups()->openPopup(kPopupDropInfo);
}
