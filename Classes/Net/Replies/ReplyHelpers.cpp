/*
 * Holds the steps that handlers of several topics share. The two that ask the server, for a
 * formation or a tutorial fight, first store what they ask for as temporary values in the player
 * and then report whether the request could be sent. The others only lead to a scene, the hub or a
 * window.
 */
#include "ReplyHelpers.h"

#include "CommonTexts.h"
#include "PveBattle.h"
#include "activity_events.h"
#include "boot_events.h"
#include "story_events.h"
#include "task_events.h"

namespace replies {

bool proposeFormation(uint8_t formation, const std::array<uint32_t, kTeamSize>& heroes)
{
    MSG_REQUEST_FORMATION_HERO request{.formation = formation};
    // Stored before the request leaves, so that the reply finds the whole proposal. The formation
    // in force isn't touched here.
    player().setTempCurHeroFormation(formation);
    for (size_t slot = 0; slot < kTeamSize; ++slot) {
        player().setTmpHeroFormation(int(slot), heroes[slot]);
        request.heroes[slot] = heroes[slot];
    }
    return SendLink::get().SendMsg(request);
}

bool enterTutorialDungeon(uint16_t dungeon)
{
    player().setTmpDungeonEnter(dungeon);
    // There may be no battle yet. If there is one, the helper chosen for an earlier fight must not
    // join this one.
    if (PveBattle* battle = shell().getPveBattle())
        battle->SetAidPos(kNoAid);
    PlotEvents::get().clearPlay();
    StoryResumeEvents::get().setResume(dungeon);
    return SendLink::get().SendMsg(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = dungeon});
}

void offerFirstHero()
{
    shell().createInitSelPet();
    shell().openCartoon(kStarterHeroCartoon);
    shell().runScene(kSceneStateInitSelPet);
}

void enterHub()
{
    hub().setLayerState(kMainLayerTeamDisplay);
    shell().runScene(kSceneStateMainMenu);

    if (const std::string notice = DownXMLEvents::get().getGameNotice(); !notice.empty())
        shell().openNotice(notice, kNoticeAnnouncement);
    MonthSignInEvents::get().checkMonthSign();
}

void showClaimed(E_Reward_Type source, std::span<const T_RewardInfos> rewards)
{
    shell().openRewards(source, textOf(kTextRewardWon), textOf(kTextOk), rewards);
}

void refreshTrophies()
{
    // The dots are worked out first, since the screen that shows them is refreshed last.
    player().achieveTipInfo();
    player().dailyLogTipInfo();
    AchiAndRewardMainEvents::get().refresh();
}

} // namespace replies
