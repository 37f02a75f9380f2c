/*
 * Works out what is open, what is left and what it costs from the player's counters, the static
 * tables and the game settings. Nothing is stored here, so each call gives the state of that
 * moment.
 */
#include "ModeProgress.h"

#include "GameXML.h"
#include "ModeRules.h"
#include "Shorthands.h"
#include "Texts.h"
#include "Utilities.h"

namespace {

constexpr uint16_t kTextOneRank = 40592;
constexpr uint16_t kTextRanksFromTo = 40636;
constexpr uint16_t kTextRanksFrom = 40640;

const St_GameXML& settings()
{
    return *CGameXML::Instance()->getGameXML();
}

} // namespace

bool isEliteStageOpen(const T_DungeonInfo& stage)
{
    // A stage opens once the stage named by its PreID has a score above 0.
    return player().getDungeonScore(stage.PreID) > 0;
}

std::vector<unsigned> listedEliteStages()
{
    std::vector<unsigned> listed;
    for (const T_DungeonInfo& stage : tables().getDungeonInfos()) {
        if (stage.FightingType != kFightingElite)
            continue;
        // Added before the test below, so the first locked stage still gets in: with two open
        // stages and a locked third, three ids come back. The result follows the order of the
        // table.
        listed.push_back(stage.ID);
        if (!isEliteStageOpen(stage))
            break;
    }
    return listed;
}

int elitePlaysLeft()
{
    return settings().EliteDungeonPlayTimes - player().getEliteDungeonPlayTimes();
}

int towerPlaysLeft()
{
    return std::max(settings().ClimbTowerPlayTimes - player().getClimbTowerPlayTimes(), 0);
}

int priceOfTowerPlay()
{
    return towerPlayPrice(settings().ClimbTowerBuyPlayTimes, player().getClimbTowerBuyPlayTimes());
}

int towerResetsLeft()
{
    return std::max(settings().ClimbTowerResetTimes - player().getClimbTowerResetTimes(), 0);
}

int priceOfTowerReset()
{
    // A free reset also costs 0, so ask towerResetsLeft to tell the two cases apart.
    if (towerResetsLeft() == 0)
        return 0;
    return towerResetPrice(settings().ClimbTowerReset, settings().ClimbTowerResetFree,
                           player().getClimbTowerResetTimes());
}

bool isTowerSwept()
{
    return player().getTowerRushTime() > 0;
}

int secondsOfSweepLeft()
{
    // Kept at 0 or more because the clamp below needs its bounds in order. With a start of 1000, a
    // length of 600 and a clock at 1200, 400 seconds are left; a clock behind the start gives no
    // more than 600.
    const int64_t length = std::max<int64_t>(player().getTowerRushTime(), 0);
    return static_cast<int>(
        std::clamp<int64_t>(player().getCurTimeRush() + length - GetCurTime(kTimeEpoch), 0, length));
}

std::string ranksText(const T_HarmAwardRank& row)
{
    // RankMax below RankMin marks a row without an upper end: 11 and 50 give a range, 4 and 4 a
    // single rank, 501 and 0 "from 501".
    if (row.RankMax > row.RankMin)
        return formatText(kTextRanksFromTo, row.RankMin, row.RankMax);
    return formatText(row.RankMax == row.RankMin ? kTextOneRank : kTextRanksFrom, row.RankMin);
}
