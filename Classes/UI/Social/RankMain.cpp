/*
 * Shows the leaderboard page by page from rows that CPlayer keeps. turnToPage notes the wanted
 * page, then draws it from there or requests it; refreshLeaderBoardInfo draws the noted page once
 * its rows exist. The player's own page is unknown at first, so the first jump to it sends a
 * placeholder, and setPlayerRankPage has to put in the real number before that page can be drawn.
 */
#include "RankMain.h"

#include "DungeonRecords.h"
#include "HeroPortrait.h"
#include "OneLine.h"
#include "PagedBoard.h"
#include "Player.h"
#include "PlayerPower.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextFightPower = 40048;
constexpr uint16_t kTextCheer = 40536;
constexpr uint16_t kTextOwnRank = 40537;

constexpr int kRanksWithBadge = 3;

} // namespace

bool RankMain::init()
{
    const HubFrame frame(this);
    const Page bar = frame.top.picture({320, 706}, "new_03/CommonBg_20.png");
    bar.text({140, 35}, 40, textOf(kTextOwnRank)).rightEnd().fit(120);
    m_OwnRank = bar.text({150, 35}, 56).leftEnd().color(kGold).fit(250);
    bar.button({505, 35}, "new_ui/btn_5.png", textOf(40535), &RankMain::_onPlayerRankClick).scale(0.9f);

    const PagedBoard::Style style{
        .listAt = {32, 215}, .view = {586, 450 + GetAdaptiveAddHeight()}, .labelAt = {320, 178}};
    m_Board = frame.bottom.add({}, PagedBoard::create(style, [this](int page) {
                                   playClick();
                                   turnToPage(page);
                               }));
    frame.bottom.picture({320, 215}, "new_ui/BaseLine.png");
    frame.backTo(kMainLayerTeamDisplay);
    return true;
}

void RankMain::_onPlayerRankClick()
{
    playClick();
    // An unknown page is always asked for. A known one is skipped if the board already shows it.
    if (m_OwnPage == kUnknownPage || m_OwnPage != m_Board->page())
        turnToPage(m_OwnPage);
}

void RankMain::turnToPage(int page)
{
    m_Page = page;
    // A stored page needs no message. In a request kUnknownPage travels as 4294967295, which is -1
    // made unsigned.
    if (CPlayer::Instance()->isRankPlayerInfoPageExist(page))
        refreshLeaderBoardInfo();
    else
        sendAndWait(MSG_REQUEST_BATTLE_RANK{.page = static_cast<uint32_t>(page)});
}

void RankMain::setPlayerRankInfo(uint32_t ownRank, uint32_t, uint32_t lastPage)
{
    m_OwnRank->setString(ownRank != MSG_RESP_LEADER_BOARD::kNoData ? std::to_string(ownRank) : "-");
    // Pages count from 0, so a last page of 4 means 5 pages. The cap keeps the sum within an int:
    // at most INT32_MAX - 1, plus 1.
    m_PageCount = static_cast<int>(std::min<uint32_t>(lastPage, INT32_MAX - 1)) + 1;
}

void RankMain::refreshLeaderBoardInfo()
{
    // Until the noted page has rows, the board keeps what it showed before.
    if (!CPlayer::Instance()->isRankPlayerInfoPageExist(m_Page))
        return;
    const CPlayer::RankPage& rows = CPlayer::Instance()->getMapRankPlayerInfo(m_Page);
    // The board learns the page and the number of rows first, because fillRow then takes its rows
    // and ranks from it.
    m_Board->showPage(m_Page, m_PageCount, rows.size());
    for (size_t row = 0; const auto& [position, player] : rows)
        fillRow(row++, player);
}

void RankMain::fillRow(size_t index, const T_RankPlayer_Info& player)
{
    const Page row = m_Board->fillRow(index);
    row.picture({288, 65}, "new_03/CommonBg_1.png");
    // The badge is picked by row index, which starts at 0, so the third row uses RankIcon_2.
    if (const int rank = m_Board->rankIn(index); m_Page == 0 && rank <= kRanksWithBadge) {
        row.picture({55, 65}, fmt::format("new_03/RankIcon_{}.png", index));
        // Cheering has no effect.
        row.rowButton({490, 48}, "new_ui/btn_5.png").caption(textOf(kTextCheer), 41).scale(0.9f);
    } else {
        row.text({55, 65}, 65, std::to_string(rank)).fit(80);
    }

    row.picture({128, 102}, "new_03/LvIcon.png").scale(0.7f);
    row.text({146, 103}, 54, std::to_string(player.level)).leftEnd().fit(40);
    row.text({192, 103}, 3, asOneLine(player.name)).leftEnd().fit(190);
    const uint32_t power = arenaPower(*CStaticDB::Instance(), player.heroes);
    row.text({492, 103}, 34, textOf(kTextFightPower)).rightEnd().fit(100);
    row.text({498, 103}, 54, std::to_string(power)).leftEnd().color(kGold).fit(60);
    // A baseId of 0 is an empty slot. It leaves a gap, as the others keep their places: slot 2 is
    // at 143 + 72 * 2 = 287.
    for (size_t slot = 0; slot < player.heroes.size(); ++slot)
        if (const uint16_t hero = player.heroes[slot].baseId; hero != 0)
            row.add(Vec2(143 + 72 * slot, 48), HeroPortrait::create(hero, {})).scale(0.62f);
}
