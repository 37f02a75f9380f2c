/*
 * Shows the tower's ranking one page at a time. Turning a page sends a request; the answer first
 * goes to refreshRankPage, which sets the number of rows and restarts the count of arrivals. After
 * that refreshPlayerInfo fills one row for each player, in the order in which they come. The
 * pop-up is shown when the last row is in, so the page must be set up before its players arrive.
 */
#include "TowerRank.h"

#include "DungeonRecords.h"
#include "Fittings.h"
#include "FriendRecords.h"
#include "HeroPortrait.h"
#include "ModeRules.h"
#include "OneLine.h"
#include "PagedBoard.h"
#include "Player.h"
#include "Prizes.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextBestFloor = 40590;
constexpr uint16_t kTextRank = 40592;

void askForPage(int page)
{
    playClick();
    // The board counts pages from 0 and the server from 1; refreshRankPage converts back.
    sendAndWait(MSG_REQUEST_TOWER_RANK{.page = page + 1});
}

} // namespace

bool CTowerRank::init()
{
    const Page board = addListBoard(this, 100);
    addPopupTitlePicture(board, "new_ui/TextIcon_6.png");
    board.picture({315, 656}, "new_ui/StripBg_1.png");
    board.picture({125, 656}, "new_ui/TextIcon_7.png");
    m_OwnRank = board.text({195, 656}, 39).leftEnd();
    board.picture({420, 656}, "new_ui/TextIcon_8.png");
    m_OwnFloor = board.text({495, 656}, 39).leftEnd();

    const PagedBoard::Style style{.listAt = {35, 106},
                                  .view = {560, 524},
                                  .rowHeight = 135,
                                  .labelAt = {315, 58},
                                  .button = "new_ui/btn_6.png",
                                  .hidesSpareButtons = true};
    m_Board = board.add({}, PagedBoard::create(style, askForPage));
    return true;
}

void CTowerRank::onShow(unsigned)
{
    // The player's own best floor comes from the local player data, not from the ranking's answer.
    m_OwnFloor->setString(formatText(kTextBestFloor, int{CPlayer::Instance()->getClimbTowerHighestLevel()}));
}

void CTowerRank::refreshRankPage(uint8_t pages, uint8_t page, uint8_t rows, uint16_t ownRank)
{
    // The next player to arrive belongs in the first row of the new page.
    m_RowsArrived = 0;
    m_Board->showPage(page - 1, pages, rows);
    // Rank 0 means that the player is not in the ranking, which is written as being beyond its
    // last rank.
    m_OwnRank->setString(ownRank == 0 ? fmt::format(">{}", kTowerRanks) : std::to_string(ownRank));
}

void CTowerRank::refreshPlayerInfo(const MSG_RESP_PLAYER_BASEINFO& player)
{
    // Players beyond the announced number of rows are dropped, so the index stays within the page.
    if (m_RowsArrived == m_Board->rowCount())
        return;
    // The row gets the count from before the increment, while the test below uses the one after
    // it: with 10 rows, the player at index 9 makes it 10 and completes the page.
    _createViewContent(m_RowsArrived++, player);
    if (m_RowsArrived < m_Board->rowCount())
        return;
    setShow(true);
    ShellLink::get().unregisterWaitControl();
}

void CTowerRank::_createViewContent(size_t index, const MSG_RESP_PLAYER_BASEINFO& player)
{
    const Page row = m_Board->fillRow(index);
    // The index is only the row within the page, so the board has to supply the rank; otherwise
    // each page would start with medals.
    const int rank = m_Board->rankIn(index);
    row.picture({280, 67}, "new_ui/TowerRankCellBG.png");
    row.picture({280, 67}, "new_ui/TowerRankInfoBg.png");
    addMedalOr(row, {80, 67}, rank, formatText(kTextRank, rank));

    const MSG_HERO_DB& hero = player.heroes[0];
    row.add({198, 67}, HeroPortrait::create(hero.baseId, {})).scale(0.88f);
    // A baseId of 0 means that there is no hero in the first place; the portrait is still added,
    // but no level.
    if (hero.baseId != 0) {
        row.picture({174, 34}, "new_ui/icon_Lv.png").scale(0.9f);
        row.text({192, 33}, 37, std::to_string(hero.level)).leftEnd();
    }

    row.picture({380, 92}, "new_ui/MonthCardNameBG.png");
    row.text({272, 93}, 4, asOneLine(player.name.view())).leftEnd().fit(260);
    row.picture({365, 44}, "new_ui/StripBg_2.png").scale(1.2f, 1);
    row.picture({338, 44}, "new_ui/TextIcon_8.png");
    row.text({452, 44}, 39, formatText(kTextBestFloor, int{player.towerHighestLevel})).rightEnd();
}
