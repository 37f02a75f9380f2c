/*
 * Fills three lists of rewards once, in init, and afterwards only changes which is visible and
 * what the lines above it say. The refresh methods each replace part or all of m_Standing, and
 * showStanding turns that into text and ticks. Changing the table goes through showStanding too,
 * since the figures depend on it.
 */
#include "BossAwardRank.h"

#include "Fittings.h"
#include "ModeProgress.h"
#include "Prizes.h"
#include "RewardSlot.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

enum Text : uint16_t {
    kTextTarget = 40641,
    kTextTotalDamage = 40642,
    kTextRank = 40643,
    kTextFirstTitle = 40644,
    kTextBestDamage = 40662,
};

Page addRow(const Page& cell, std::span<const T_RewardInfos> rewards)
{
    cell.panel({280, 76}, "new_ui/TowerRankCellBG.png", {556, 148});
    // Rewards run from right to left: the first at x 490, the next at 385, then 280.
    for (Vec2 place{490, 94}; const auto& [kind, count, id] : rewards) {
        addCount(addRewardSlot(cell, place, rewardOf(kRewardBossRankMail, kind), id).scale(0.8f), count);
        place.x -= 105;
    }
    return cell;
}

} // namespace

bool CBossAwardRank::init()
{
    const Page board = addListBoard(this);
    m_Title = addPopupTitle(board);
    board.picture({315, 656}, "new_ui/StripBg_1.png");
    m_Damage = board.text({60, 656}, 37).leftEnd().fit(340);
    m_Rank = board.text({570, 656}, 37).rightEnd().fit(160);

    // The lists lie in the same place, so only one may be visible at a time.
    for (CZRTableView*& list : m_Lists)
        list = board.list({35, 40}, {560, 590}, {560, 152});
    listRanks(m_Lists[kBossRankBestHit], CStaticDB::Instance()->getBossAddRankVct());
    listRanks(m_Lists[kBossRankTotal], CStaticDB::Instance()->getBossMaxRankVct());
    listTargets(m_Lists[kBossRankTargets]);

    // Comes last, because it needs the title, both labels and the lists to exist.
    setRankType(kBossRankBestHit);
    return true;
}

/// The medals go to the first three rows, whatever ranks these stand for.
void CBossAwardRank::listRanks(CZRTableView* list, std::span<const T_HarmAwardRank> table)
{
    for (int place = 1; const T_HarmAwardRank& ranks : table)
        addMedalOr(addRow(Page(this).newCell(list), ranks.Rewards), {105, 76}, place++, ranksText(ranks));
}

void CBossAwardRank::listTargets(CZRTableView* list)
{
    for (const T_AccumulativeHarmRank& target : CStaticDB::Instance()->getBossSumRankVct()) {
        const Page row = addRow(Page(this).newCell(list), target.Rewards);
        row.picture({50, 76}, "new_ui/battleBtn_BG.png").scale(0.75f);
        // The tick is kept with its target, so that showStanding can show or hide it as damage
        // grows.
        m_Ticks.emplace_back(row.picture({51, 77}, "new_ui/Tick_Icon.png").get(), target.Harm);
        row.text({158, 76}, 35, formatText(kTextTarget, target.Harm), {145, 80}, Align::MiddleLeft);
    }
}

void CBossAwardRank::setRankType(E_BossRank_Type table)
{
    m_Table = table;
    // The three titles have consecutive text ids in the order of the enum, 40644 to 40646.
    m_Title->setString(textOf(kTextFirstTitle + int{table}));
    for (CZRTableView* list : m_Lists)
        list->setVisible(list == m_Lists.at(table));
    showStanding();
}

void CBossAwardRank::refreshData(const T_WorldBossRank_DB& standing)
{
    m_Standing = standing;
    showStanding();
}

void CBossAwardRank::refreshHarm(uint32_t damage, uint32_t totalDamage)
{
    // New damage keeps the ranks known so far, and refreshRanking likewise keeps the damage. The
    // values must follow the field order of the struct: damage, rank, total damage, total rank.
    refreshData({damage, m_Standing.rank, totalDamage, m_Standing.totalRank});
}

void CBossAwardRank::refreshRanking(uint32_t rank, uint32_t totalRank)
{
    refreshData({m_Standing.damage, rank, m_Standing.totalDamage, totalRank});
}

void CBossAwardRank::showStanding()
{
    const bool bestHit = m_Table == kBossRankBestHit;
    const uint32_t damage = bestHit ? m_Standing.damage : m_Standing.totalDamage;
    // The table of targets counts as not best hit, so it shows the total damage, which is what its
    // targets are measured by.
    const uint32_t rank = bestHit ? m_Standing.rank : m_Standing.totalRank;
    m_Damage->setString(fmt::format("{} {}", textOf(bestHit ? kTextBestDamage : kTextTotalDamage), damage));
    // A rank of 0 means unranked and shows as a dash.
    m_Rank->setString(fmt::format("{} {}", textOf(kTextRank), rank == 0 ? "-" : std::to_string(rank)));
    m_Rank->setVisible(m_Table != kBossRankTargets);
    // Reaching a target exactly is enough. The ticks are updated whichever table is visible.
    for (const auto& [tick, needed] : m_Ticks)
        tick->setVisible(m_Standing.totalDamage >= needed);
}
