/*
 * Derives the progress in the story from the player model's scores and the order of stages in the
 * static tables, without keeping any state.
 */
#include "StoryProgress.h"

#include "Player.h"
#include "StaticDB.h"

namespace {

bool isComplete(uint16_t world)
{
    const auto stages = stagesOf(world);
    // The test for emptiness has to come first, as `back` needs an element.
    return !stages.empty() && CPlayer::Instance()->getDungeonScore(stages.back()) > 0;
}

} // namespace

std::span<const uint16_t> stagesOf(uint16_t world)
{
    const T_WorldInfo* row = CStaticDB::Instance()->getWorldInfo(world);
    return row ? row->DungeonIDs : std::span<const uint16_t>();
}

std::span<const uint16_t> unlockedStagesOf(uint16_t world)
{
    const auto stages = stagesOf(world);
    // Relies on stages being cleared in order. With 4 of 10 cleared, the first 5 are answered;
    // with all 10, the bound keeps it at 10.
    const size_t cleared = CPlayer::Instance()->getWouldScore(world, kWorldScoreStages);
    return stages.first(std::min(cleared + 1, stages.size()));
}

int starsWonIn(uint16_t world)
{
    return CPlayer::Instance()->getWouldScore(world, kWorldScoreStars);
}

int mostStarsIn(uint16_t world)
{
    return kStarsPerStage * static_cast<int>(stagesOf(world).size());
}

int ratingOf(uint16_t world)
{
    // Multiplies before the integer division: 20 of 30 stars give 3 * 20 / 30 = 2, while 20 / 30
    // alone would be 0. The bound of 1 avoids dividing by zero for a world without stages.
    return kStarsPerStage * starsWonIn(world) / std::max(mostStarsIn(world), 1);
}

int countOpenWorlds()
{
    const CStaticDB& tables = *CStaticDB::Instance();
    const int worlds = tables.getStoryDungeonNums();
    int complete = 0;
    // Stops at the first incomplete world. With 2 of 5 complete the answer is 3, with all 5 it is
    // 5.
    while (complete < worlds && isComplete(tables.getStoryDungeonID(static_cast<uint8_t>(complete))))
        ++complete;
    return std::min(complete + 1, worlds);
}
