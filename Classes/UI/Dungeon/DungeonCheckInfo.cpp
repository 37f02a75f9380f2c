/*
 * Shows what a stage costs, gives, demands and drops before the player takes it on. RefreshDungeon
 * fills the pop-up from the stage's table entry and remembers the stage, which OnChallengeClicked
 * later starts. The tab of the dungeon screen decides which goals are shown and as what type the
 * stage is challenged.
 */
#include "DungeonCheckInfo.h"

#include "CopyMain.h"
#include "Descriptions.h"
#include "Fittings.h"
#include "MainMenu.h"
#include "RewardSlot.h"
#include "Shell.h"
#include "StageDrops.h"
#include "StageEntry.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "hero_events.h"

namespace {

constexpr uint16_t kTextStaminaCost = 40062;
constexpr uint16_t kTextRewards = 40067;
constexpr uint16_t kTextGoalOfEvents = 40715;
constexpr uint16_t kTextFirstGoal = 60012;

/// Whose list has opened the pop-up.
E_Copy_Type currentTab()
{
    // The elite tab answers kCopyTypeStory too, so its stages get star goals and are challenged
    // under that type.
    return mainMenu()->getCopyMain()->getCopyType() == kCopyTypeActive ? kCopyTypeActive : kCopyTypeStory;
}

} // namespace

bool CDungeonCheckInfo::init()
{
    const PopupFrame frame(this);
    const Page board = frame.picture({320, 480}, "new_ui/PlayerInfoBG.png");
    addPopupTitlePicture(board, "new_ui/DungeonCheck_Title.png");
    m_Name = frame.text({320, 745}, 43).fit(540);

    frame.text({115, 695}, 35, textOf(kTextStaminaCost)).color(kGold);
    m_Cost = frame.amount({115, 657}, Reward::Stamina);
    frame.text({445, 695}, 35, textOf(kTextRewards)).color(kGold);
    m_Gold = frame.amount({365, 657}, Reward::Gold);
    m_Exp = frame.amount({525, 657}, Reward::Experience);

    const Page goals = frame.picture({320, 535}, "new_ui/CopyInfo_BG.png");
    for (size_t i = 0; i < m_Goals.size(); ++i) {
        // The lines go down in steps of 50, at 135, 85 and 35. The subtraction is unsigned, so 50
        // * i must not exceed 135.
        const Page line = goals.picture(Vec2(280, 135 - 50 * i), "new_ui/CopyCriteria_BG.png");
        line.picture({56, 20}, "new_ui/CopyCriteria_Name.png");
        line.picture({492, 21}, "new_ui/icon_star.png").scale(0.7f);
        m_Goals[i] = line.text({118, 20}, 37).leftEnd().fit(350);
    }

    frame.picture({320, 415}, "new_ui/CopyMonster_Drop.png");
    m_Drops = frame.strip({45, 215}, {550, 175}, {120, 175});

    addCloseButton(board, &CDungeonCheckInfo::close);
    frame.button({320, 160}, "new_ui/btn_6.png", textOf(40388), &CDungeonCheckInfo::OnChallengeClicked).scale(1.2f);
    return true;
}

void CDungeonCheckInfo::RefreshDungeon(uint16_t dungeon)
{
    const T_DungeonInfo* stage = CStaticDB::Instance()->getDungeonInfo(dungeon);
    // An unknown stage leaves the pop-up and m_Stage as they were, and the stage already shown
    // isn't built again.
    if (!stage || dungeon == m_Stage)
        return;

    m_Stage = dungeon;
    m_Name->setString(textOf(stage->NameID));
    m_Cost->setNumber(stage->Manual);
    m_Gold->setNumber(stage->Gold);
    m_Exp->setNumber(stage->Exp);
    showGoals(*stage);
    showDrops(*stage);
}

void CDungeonCheckInfo::showGoals(const T_DungeonInfo& stage)
{
    if (currentTab() == kCopyTypeActive) {
        for (CZRLabelFont* goal : m_Goals)
            goal->setString(textOf(kTextGoalOfEvents));
        return;
    }
    // The first goal is the same for every stage here. The stage's own conditions follow one place
    // further on, StarType[0] in m_Goals[1], so m_Goals needs one entry more than StarType.
    m_Goals[0]->setString(textOf(kTextFirstGoal));
    for (size_t i = 0; i < stage.StarType.size(); ++i)
        m_Goals[i + 1]->setString(GetStageStarCondision(stage.StarType[i], stage.StarValue[i]));
}

void CDungeonCheckInfo::showDrops(const T_DungeonInfo& stage)
{
    // Without this the drops of the last stage would stay in front of the new ones.
    m_Drops->clear();
    for (const auto& [kind, id] : dropsOf(stage)) {
        const auto slot = addRewardSlot(Page(this).newCell(m_Drops), {60, 118}, kind, id);
        // Only heroes have a page to open. The handler takes its own copy of the id, since it runs
        // long after the loop has ended.
        if (kind == Reward::Hero)
            slot.on(kLayerEventClick,
                    [hero = id] { openHeroPage(hero, kPopupDungeonCheckInfo, kHeroInfoEnterDungeonCheck); });
    }
}

void CDungeonCheckInfo::OnChallengeClicked()
{
    playGuidedClick();
    // The pop-up closes only if challengeStage answers true; otherwise it stays open with the same
    // stage.
    if (challengeStage(m_Stage, currentTab()))
        setShow(false);
}
