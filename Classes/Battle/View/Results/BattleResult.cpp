/*
 * Collects what a fight earns and, when it is over, hands it as one report to a freshly made
 * `VictoryShow`, then decides where the player goes next. The level, experience and stamina from
 * before the fight have to be noted before the player's own values change, because the show counts
 * from the old values to the live ones. Hiding clears the drops and the sweep mark, unless the
 * pop-up is hidden only to look at a hero; then everything stays for the next showing.
 */
#include "BattleResult.h"

#include "AudioManager.h"
#include "CommonRules.h"
#include "Player.h"
#include "PveBattle.h"
#include "RewardSlot.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "dungeon_events.h"
#include "hero_events.h"
#include "hub_events.h"
#include "mode_events.h"
#include "result_screen.h"
#include "story_events.h"

namespace {

bool isLevelGuideDue()
{
    const uint8_t level = CPlayer::Instance()->getLvl();
    // Level 0 is not looked up and counts as having no guide, just like a level without an entry.
    const T_Guide* guide = level != 0 ? CStaticDB::Instance()->getGuideInfoByLv(level) : nullptr;
    return guide && !GuideEvents::get().isGuideFinished(guide->ID);
}

} // namespace

bool CBattleResult::init()
{
    m_CenterLayer = PopupFrame(this, kPopupPriority, kResultMiddle).node();
    return true;
}

void CBattleResult::refreshBattleInfo()
{
    m_Before = Standing::now();
    m_ManualBefore = CPlayer::Instance()->getManual();
}

void CBattleResult::refreshCarbonInfo(int gold, int exp, uint8_t, uint16_t dungeon)
{
    m_Winnings.gold = gold;
    m_ExpNum = exp;
    m_DungeonID = dungeon;
}

VictoryReport CBattleResult::_report() const
{
    const CStaticDB& db = *CStaticDB::Instance();
    const T_DungeonInfo* stage = db.getDungeonInfo(m_DungeonID);
    // A stage that the tables don't know costs no stamina here, so `staminaLeft` then equals what
    // the player had before.
    VictoryReport report{.name = db.getDungeonName(resultDungeon(m_DungeonID)),
                         .stars = std::nullopt,
                         .exp = m_ExpNum,
                         .winnings = m_Winnings,
                         .before = m_Before,
                         .staminaLeft = m_ManualBefore - (stage ? stage->Manual : 0)};
    // For other kinds of fight the stars stay empty rather than zero, and `VictoryShow` then also
    // offers no skipping. A sweep takes the full count without asking the battle for a score.
    if (m_EvaluateIcon == kFightingStory || m_EvaluateIcon == kFightingElite)
        report.stars =
            m_bCleanOut ? kStarsPerStage : std::min<int>(gameManager()->getPveBattle()->getScore(), kStarsPerStage);
    return report;
}

void CBattleResult::onShow(unsigned)
{
    // The flag is used up here. The earlier show still stands in `m_CenterLayer`, so building
    // another would lay a second one over it.
    if (std::exchange(m_bKeepState, false))
        return;

    m_CenterLayer->addChild(
        VictoryShow::create(_report(), {.onSure = [this] { OnSureBtnClicked(); },
                                        .onHero = [this](uint16_t baseId) { _onOpenHeroResumeBtnClickes(baseId); }}));
}

void CBattleResult::onHide()
{
    if (gameManager()->getSceneState() != kSceneStateBattle) // after a sweep no new screen starts the music again
        AudioManager::Instance()->PlayBGMusic(kMusicHub);
    if (m_bKeepState)
        return;

    m_CenterLayer->removeAllChildren();
    resetDropNums();
    m_bCleanOut = false;
}

void CBattleResult::dropKeptState()
{
    // The flag is cleared first, or `onHide` would return early and leave the old show and its
    // drops in place.
    if (std::exchange(m_bKeepState, false))
        onHide();
}

void CBattleResult::OnSureBtnClicked()
{
    // Copied before closing, because hiding resets `m_bCleanOut`.
    const bool sweep = m_bCleanOut;
    close();

    if (isLevelGuideDue()) {
        turnTo(kMainLayerTeamDisplay);
        gameManager()->runScene(kSceneStateMainMenu);
        TeamDisplayEvents::get().checkGuide();
    } else if (!sweep) { // whose stage list still stands underneath
        _returnFromFight();
    }
}

/// But for the tower, the reply has already turned the hub to the screen that the fight came from.
void CBattleResult::_returnFromFight()
{
    const T_DungeonInfo* stage = CStaticDB::Instance()->getDungeonInfo(m_DungeonID);
    if (stage && stage->FightingType == kFightingTower) {
        MainMenuEvents::get().createChildLayer(kMainLayerClimbTower); // a resumed fight has not come from there
        ClimbTowerEvents::get().setShowReward(true);
        turnHubToTower();
    }
    gameManager()->runScene(kSceneStateMainMenu);

    // The friend offer is good for one return only, and it takes precedence over the reward guide.
    if (std::exchange(m_bHaveYrjpFriend, false))
        gameManager()->setPopupShow(kPopupAddYrjpFriend, true);
    else if (MainMenuEvents::get().getLayerState() == kMainLayerDungeonNormal)
        DungeonNormalEvents::get().openRewardGuide();
}

void CBattleResult::_onOpenHeroResumeBtnClickes(uint16_t baseId)
{
    playClick();
    // Must be set before hiding, since `onHide` reads it to decide whether to clear the show.
    m_bKeepState = true;
    setShow(false);
    turnToPageOfKind(baseId, kHeroInfoEnterBattleResult);
    gameManager()->runScene(kSceneStateMainMenu);
}
