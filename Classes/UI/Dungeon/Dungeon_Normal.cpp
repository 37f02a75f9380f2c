/*
 * Shows the unlocked stages of one world and the chests that its stars earn. A showing calls
 * `refreshAllStarNum`, which reads title, star total, chests and stages anew from the static
 * tables and the player model, while `refreshDungeonById` updates a single row. Which chests are
 * claimed isn't stored by chest: it follows from comparing each chest's stars with the one number
 * that the player model has for the world. A claim sends a request and leaves the redraw to the
 * refresh methods.
 */
#include "Dungeon_Normal.h"

#include "DungeonRecords.h"
#include "Player.h"
#include "StageRow.h"
#include "StarChest.h"
#include "StaticDB.h"
#include "StoryProgress.h"
#include "Toolkit.h"

#include <fmt/core.h>

namespace {

constexpr uint16_t kTextStars = 40456;
constexpr uint16_t kTextEarlierChestFirst = 40484;
constexpr int kRowTag = 1;

/// None for a world that the table lacks.
const T_DungeonReward_Info& chestsOf(uint16_t world)
{
    // Static, because a reference to it is returned and has to outlive the call.
    static const T_DungeonReward_Info none;
    const T_DungeonReward_Info* row = CStaticDB::Instance()->getDungeonRewardInfo(static_cast<uint8_t>(world));
    return row ? *row : none;
}

/// What the last chest that was claimed there asked for.
int starsClaimedIn(uint16_t world)
{
    return CPlayer::Instance()->getDungeonStarReward(static_cast<uint8_t>(world));
}

// With chests at 10, 20 and 30 stars, 25 stars won and 10 as the last claim, the answers are
// claimed, claimable and out of reach.
StarChest::State stateOfChest(uint16_t world, int stars)
{
    if (starsWonIn(world) < stars)
        return StarChest::kOutOfReach;
    return starsClaimedIn(world) < stars ? StarChest::kClaimable : StarChest::kClaimed;
}

} // namespace

bool CDungeon_Normal::init()
{
    const HubFrame frame(this);
    m_Title = frame.title();

    const Page panel = frame.top.picture({320, 700}, "new_ui/customsTop_BG.png");
    panel.picture({130, 82}, "new_ui/customsTitle_1.png");
    panel.picture({195, 37}, "new_ui/HeroListTitle_BG.png");
    panel.text({80, 37}, 39, textOf(kTextStars));
    panel.picture({150, 38}, "new_ui/icon_star.png");
    m_StarTotal = panel.text({180, 37}, 39).leftEnd();
    // The chests stand at x = 410, 488 and 566. Each callback captures its index by value, as the
    // loop's variable is gone by the time of a click.
    for (size_t i = 0; i < m_Chests.size(); ++i)
        m_Chests[i] = panel.add(Vec2(410 + 78 * i, 73), StarChest::create([this, i] { OnRewardBtnClicked(i); }));

    m_List = frame.list(145, 490);
    SetscrollviewEnable(m_List);
    frame.backTo(kMainLayerCopyMain);
    return true;
}

void CDungeon_Normal::onShow(unsigned)
{
    refreshAllStarNum();
    m_List->slideRowsIn();
}

void CDungeon_Normal::refreshAllStarNum()
{
    if (const T_WorldInfo* world = CStaticDB::Instance()->getWorldInfo(m_World))
        m_Title->setString(textOf(world->NameID));
    m_StarTotal->setString(fmt::format("{}/{}", starsWonIn(m_World), mostStarsIn(m_World)));
    refreshRewardInfo();
    refreshStages();
}

// The stages

void CDungeon_Normal::refreshStages()
{
    const auto stages = unlockedStagesOf(m_World);
    // The list gets the ids in reverse to put the newest on top, while the loop below walks them
    // in the order of play to number them.
    m_List->updateContent({stages.rbegin(), stages.rend()});

    int number = 0;
    for (const uint16_t id : stages) {
        // Counted before the lookup, so a stage that the tables lack still uses up its number and
        // the later ones keep theirs.
        ++number;
        const T_DungeonInfo* stage = CStaticDB::Instance()->getDungeonInfo(id);
        if (!stage)
            continue;
        // A row is built only for a cell that has none yet; one that is already there just gets
        // its score.
        if (!rowOf(id))
            Page(this).cell(m_List, id).add({305, 60}, StageRow::create(*stage, number)).tag(kRowTag);
        rowOf(id)->setScore(CPlayer::Instance()->getDungeonScore(id));
    }
}

// The cast relies on `kRowTag` being given only to a `StageRow`, as `refreshStages` does.
StageRow* CDungeon_Normal::rowOf(uint16_t stage) const
{
    const Node* cell = m_List->getCellContent(stage);
    return cell ? static_cast<StageRow*>(cell->childByTag(kRowTag)) : nullptr;
}

/// The stage that a first win unlocks is added once the score is recorded, by `refreshAllStarNum`.
void CDungeon_Normal::refreshDungeonById(uint16_t dungeon, uint8_t score)
{
    // A resumed fight wasn't chosen here.
    if (const T_DungeonInfo* stage = CStaticDB::Instance()->getDungeonInfo(dungeon))
        setSelWouldID(stage->WorldID);
    // Takes the greater count, since the record may still lack the new score and a poorer win
    // mustn't lower the row: with 3 stars recorded and 1 just won, it stays at 3.
    if (StageRow* row = rowOf(dungeon))
        row->setScore(std::max(score, CPlayer::Instance()->getDungeonScore(dungeon)));
}

// The chests

void CDungeon_Normal::refreshRewardInfo()
{
    const T_DungeonReward_Info& chests = chestsOf(m_World);
    bool anyClaimable = false;
    for (size_t i = 0; i < m_Chests.size(); ++i) {
        m_Chests[i]->setVisible(i < chests.Stars.size());
        if (i >= chests.Stars.size())
            continue;
        // The types, amounts and stars of a world are read with the same index, so the three lists
        // have to run parallel.
        const Reward reward = chests.Types[i] == kChestOfGold ? Reward::Gold : Reward::Diamonds;
        const StarChest::State state = stateOfChest(m_World, chests.Stars[i]);
        m_Chests[i]->setReward(reward, chests.Nums[i], chests.Stars[i]);
        m_Chests[i]->setState(state);
        anyClaimable |= state == StarChest::kClaimable;
    }

    // A number above zero means that a chest was claimed here before, so the player needs no
    // guide. Whether one is due is only noted; `openRewardGuide` opens it.
    const bool knowsChests = starsClaimedIn(m_World) > 0;
    m_RewardGuideDue = anyClaimable && !knowsChests;
    if (anyClaimable && knowsChests)
        ShellLink::get().finishGuide(kGuideChest);
}

void CDungeon_Normal::openRewardGuide()
{
    if (m_RewardGuideDue)
        ShellLink::get().openGuide(kGuideChest);
}

/// Only a chest that is within reach can be clicked.
void CDungeon_Normal::OnRewardBtnClicked(size_t chest)
{
    playGuidedClick();
    const std::vector<uint8_t>& stars = chestsOf(m_World).Stars;
    // Chests are claimed in order, because a single number records the progress: at 10, 20 and 30
    // stars with nothing claimed, the second chest finds 0 < 10 and only a tip appears. The first
    // chest has no predecessor, so the index is tested before it is lowered.
    if (chest > 0 && starsClaimedIn(m_World) < stars[chest - 1])
        return floatTip(kTextEarlierChestFirst);

    // Stored before the request leaves, so that `getTempStarNum` can tell which chest is meant;
    // the request names only the world.
    m_StarsOfClaim = stars[chest];
    sendAndWait(MSG_REQUEST_DUNGEON_STAR_REWARD{.worldId = static_cast<uint8_t>(m_World)});
}
