/*
 * Shows a boss's damage ranking page by page. A page picked on the board sends a request for the
 * current boss; setHarmRankData then takes the boss and page numbers and clears the rows, and
 * refreshBossHarmLeaderBoard draws the rows gathered since. It must run in that order, as clearing
 * later would lose them.
 */
#include "BossHarmRank.h"

#include "DungeonRecords.h"
#include "OneLine.h"
#include "PagedBoard.h"
#include "Prizes.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextDamage = 40629;

} // namespace

bool CBossHarmRank::init()
{
    const HubFrame frame(this);
    frame.title(textOf(kTextDamage));
    const Page headings = frame.top.picture({320, 708}, "new_03/CommonBg_20.png");
    headings.text({75, 35}, 39, word("排名"));
    headings.text({160, 35}, 39, word("角色名")).leftEnd();
    headings.text({555, 35}, 39, word("伤害值")).rightEnd();

    const PagedBoard::Style style{
        .listAt = {27, 225}, .view = {586, 445 + GetAdaptiveAddHeight()}, .labelAt = {320, 186}};
    m_Board = frame.bottom.add({}, PagedBoard::create(style, [this](int page) { _onSendBossHarmRankMsg(page); }));
    frame.backTo(kMainLayerWorldBoss);
    return true;
}

void CBossHarmRank::setHarmRankData(uint32_t boss, uint8_t page, uint8_t lastPage)
{
    m_Boss = boss;
    m_Page = page;
    m_LastPage = lastPage;
    m_Rows.clear();
}

void CBossHarmRank::refreshBossHarmLeaderBoard()
{
    // Pages count from 0, so a last page of 4 makes five. The number of rows is read before the
    // loop empties them.
    m_Board->showPage(m_Page, m_LastPage + 1, m_Rows.size());
    // Moving the rows out leaves m_Rows empty, so a second refresh wouldn't draw them again.
    for (const auto& [index, player] : std::exchange(m_Rows, {})) {
        const Page row = m_Board->fillRow(index);
        const int rank = m_Board->rankIn(index);
        row.picture({293, 65}, "new_03/CommonBg_1.png");
        addMedalOr(row, {75, 65}, rank, std::to_string(rank));
        row.text({160, 65}, 5, asOneLine(player.name)).leftEnd().color(kMint).fit(250);
        row.text({555, 65}, 41, std::to_string(player.damage)).rightEnd().color(kCoral).fit(135);
    }
}

void CBossHarmRank::_onSendBossHarmRankMsg(int page) const
{
    SendLink::get().SendMsg(MSG_REQUEST_DAMAGE_RANK{.bossId = m_Boss, .page = static_cast<uint32_t>(page)});
}
