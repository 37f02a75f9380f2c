/*
 * Shows a lost fight: the stage's name, advice, and three shortcuts to ways of strengthening
 * heroes. `refreshDefeatInfo` sets the texts, while `onShow` builds the animated title and
 * shortcut cards under `m_Entrance`, and `onHide` removes them. Each way out closes the popup and
 * runs the main menu scene before turning to a page in it.
 */
#include "BattleDefeat.h"

#include "CommonRules.h"
#include "CommonTexts.h"
#include "Descriptions.h"
#include "HeroWays.h"
#include "Player.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "hero_events.h"
#include "hub_events.h"
#include "result_screen.h"

namespace {

constexpr uint16_t kTextHowToWin = 40487;
constexpr uint16_t kTextHowToClimb = 41302;

} // namespace

struct CBattleDefeat::Shortcut {
    uint16_t captionId;
    E_HeroListState leadsTo;
    int level; ///< that the player needs
};

bool CBattleDefeat::init()
{
    const PopupFrame frame(this, kPopupPriority, kResultMiddle);
    frame.picture({320, 500}, "new_ui/PlayerInfoBG.png");
    frame.picture({320, 420}, "new_ui/DefeatColorBG.png");
    frame.picture({320, 800}, "new_ui/RibandBG.png");
    m_NameLabel = frame.text({320, 810}, 43).fit(400);
    frame.picture({320, 700}, "new_03/BeStrongIcon.png");
    m_Advice = frame.text({320, 628}, 39, {}, {520, 70}, Align::MiddleCenter);
    frame.button({320, 195}, "new_ui/btn_6.png", &CBattleDefeat::OnSureBtnClicked).caption(textOf(kTextOk), 43, {0, 2});
    m_Entrance = frame.group();
    return true;
}

void CBattleDefeat::refreshDefeatInfo(uint16_t dungeon)
{
    const CStaticDB& db = *CStaticDB::Instance();
    const T_DungeonInfo* stage = db.getDungeonInfo(dungeon);
    const T_WorldInfo* world = stage ? db.getWorldInfo(stage->WorldID) : nullptr;
    // The world's name serves when it is known and the fight is not against the world boss;
    // otherwise the dungeon's own name is used. An unknown dungeon leaves `stage` null, which is
    // why each use of it is guarded.
    const bool namesWorld = world && CPlayer::Instance()->getFightingType() != kFightingWorldBoss;
    m_NameLabel->setString(namesWorld ? textOf(world->NameID) : db.getDungeonName(resultDungeon(dungeon)));

    // In the tower the monsters may all be beaten, and the floor lost all the same.
    const bool inTower = stage && stage->FightingType == kFightingTower;
    // The tower's advice spells out the first star condition of the floor; other fights get a
    // general text.
    m_Advice->setString(
        inTower ? formatText(kTextHowToClimb, GetStageStarCondision(stage->StarType[0], stage->StarValue[0]))
                : textOf(kTextHowToWin));
}

void CBattleDefeat::onShow(unsigned)
{
    _dropTitle();
    _callChangeBtnAct();
}

void CBattleDefeat::onHide()
{
    // `onShow` adds the letters and cards anew each time, so leftovers would double them.
    m_Entrance->removeAllChildren();
}

void CBattleDefeat::_dropTitle()
{
    // The letters stand 80 apart from x 200 to 440. Each falls 0.1 seconds longer than the one
    // before, so they land from left to right, between 0.5 and 0.8 seconds.
    for (int letter = 0; letter < 4; ++letter) {
        const float x = 200 + 80.f * letter;
        Page(this, m_Entrance)
            .picture({x, 1100 + GetAdaptiveAddHeight() / 2}, fmt::format("new_03/DefeatTitle_{}.png", letter))
            .scale(1.4f)
            .run(moveTo(0.5f + 0.1f * letter, {x, 880}));
    }
}

void CBattleDefeat::_callChangeBtnAct()
{
    // Static, so the button callbacks can still read the table after this function has returned.
    // The order also picks each card's picture.
    static constexpr Shortcut kShortcuts[] = {
        {40331, kHeroListIntensifyTarget, 0},
        {40097, kHeroListEvolutionTarget, kEvolutionLevel},
        {40256, kHeroListAdvanceTarget, kAdvanceLevel},
    };

    for (int i = 0; i < std::ssize(kShortcuts); ++i) {
        const Vec2 place{134 + 186.f * i, 420};
        const Action burst = call([this, place] { playStarBurst(m_Entrance, place); });
        const auto card = Page(this, m_Entrance).button(place, fmt::format("new_ui/DefeatChange_{}.png", i), [this, i] {
            _callChangeScene(kShortcuts[i]);
        });
        card.caption(textOf(kShortcuts[i].captionId), 40, {0, -68}, {254, 222, 163});
        // Cards begin half a second apart, and each appears 0.3 seconds after its burst: at 0.3,
        // 0.8 and 1.3 seconds.
        card.hidden().run(sequence(delay(0.5f * i), burst, delay(0.3f), show()));
    }
}

void CBattleDefeat::_callChangeScene(const Shortcut& shortcut)
{
    close();
    gameManager()->runScene(kSceneStateMainMenu);
    // The scene has already changed by now, so a player below the needed level simply ends up in
    // the main menu.
    if (checkLevel(shortcut.level))
        turnToHeroList(shortcut.leadsTo);
}

void CBattleDefeat::OnSureBtnClicked()
{
    close();
    gameManager()->runScene(kSceneStateMainMenu);

    const uint8_t fight = CPlayer::Instance()->getFightingType();
    if (fight == kFightingTower)
        turnHubToTower();
    else if (fight == kFightingWorldBoss)
        turnTo(kMainLayerWorldBoss);
    else
        turnTo(MainMenuEvents::get().isCreateChildLy(kMainLayerCopyMain) ? kMainLayerCopyMain : kMainLayerTeamDisplay);
}
