/*
 * Shows the home screen: a scrolling strip of buildings, with buttons fixed above it. A tap on a
 * building is told apart by its tag and mostly becomes a switch of the main menu's child screen.
 * Red dots are set from the player's data and passed on to the menu, which shows one on its home
 * button. checkSign decides what greets the player, and falls through to checkGuide when nothing
 * more urgent is waiting. Replies about the online reward are only handed on to its button.
 */
#include "TeamDisplay.h"

#include "CommonRules.h"
#include "CommonTexts.h"
#include "HeroWays.h"
#include "HomeStrip.h"
#include "MainMenu.h"
#include "OnlineReward.h"
#include "Player.h"
#include "Random.h"
#include "Shell.h"
#include "StaticDB.h"
#include "TaskProgress.h"
#include "Toolkit.h"
#include "activity_events.h"
#include "story_events.h"

namespace {

/// As their pictures are numbered.
enum Building { kTasks = 1, kTrophies, kItems, kMail, kHeroes, kWorldBoss = 7, kTower };

/// Lets a building float up and down, each by a way and at a pace of its own.
void _actionStage(Node* building, float leastRise)
{
    Random& random = Random::shared();
    // The building must be in its place already, for both moves go to fixed points. That way it
    // can't drift, however long it floats.
    const Vec2 rest = building->position();
    // A least rise of 8 gives a way of 9 to 19.
    const Vec2 top = rest + Vec2(0, leastRise + random.between(1, 11));
    const float up = random.between(0.62f, 1.22f);
    const float down = random.between(0.62f, 1.22f);
    building->run(forever(sequence(moveTo(up, top), moveTo(down, rest))));
}

Action wiggle(float pause)
{
    // The angles are absolute, not added up: the picture swings to 2, -3, 2 and -1 degrees in 0.4
    // seconds, and stays at -1 for the pause. With a pause of 1.8 one round takes 2.2 seconds.
    return forever(
        sequence(rotateTo(0.1f, 2), rotateTo(0.1f, -3), rotateTo(0.1f, 2), rotateTo(0.1f, -1), delay(pause)));
}

/// How far the strip is scrolled for a guide that points at a building.
std::optional<float> stripFractionFor(int guide)
{
    switch (guide) {
    case kGuideTaskBoard: return 1;
    case kGuideWorldBoss: return 0.3f;
    case kGuideTower: return 0.5f;
    // No value means that the guide needs no scrolling, and checkGuide then leaves the current
    // screen alone.
    default: return {};
    }
}

void showDot(Node* dot, bool show)
{
    // Every dot is set through here, so that the home button's dot is worked out again after each
    // change.
    dot->setVisible(show);
    mainMenu()->setPageTipShow();
}

} // namespace

bool CTeamDisplay::init()
{
    m_Strip = Page(this).add({0, -70}, HomeStrip::create()).keep(kKeepCenter, kKeepBottom);
    // Has to come before the three dot setters below, which use the dots it makes.
    addBuildings();
    addFloatingButtons();
    setAchiTipShow();
    setTaskTipShow();
    setMailTipShow();
    return true;
}

void CTeamDisplay::addBuildings()
{
    const Page land(this, m_Strip->container());
    const auto add = [&](Building building, Vec2 at, Vec2 nameAt,
                         const WidgetHandler& onClick = &CTeamDisplay::OnHomeBtnClicked) {
        // The number picks both pictures and is also the tag that OnHomeBtnClicked reads. For
        // kMail it is 4, so BuildingIcon_4.png and BuildingName_4.png. A new building needs a
        // number that has pictures.
        const int number = building;
        const auto button = land.rowButton(at, fmt::format("new_ui/BuildingIcon_{}.png", number), onClick);
        button.picture(nameAt, fmt::format("new_ui/BuildingName_{}.png", number)).z(1);
        // These are defaults; some buildings below change the scale or the depth afterwards.
        return button.tag(number).scale(0.8f).z(2);
    };
    const auto addDot = [](const Page& building, Vec2 at) { return building.picture(at, "new_03/NumTipBg.png").z(2); };

    // The pictures of the animated buildings only tell where they can be touched.
    const auto tasks = add(kTasks, {255, 648}, {1, -73}).opacity(0);
    tasks.animation({-10, -17}, "Js_main_UIeffect2", "juanzhou_1");
    m_TaskDot = addDot(tasks, {72, 56});

    const auto trophies = add(kTrophies, {450, 340}, {1, -55}).opacity(0);
    trophies.animation({2, 0}, "Js_main_UIeffect1", "qizipiao_1");
    m_AchievementDot = addDot(trophies, {90, 106});

    add(kItems, {60, 875}, {1, -55}).scale(0.7f);

    const auto mail = add(kMail, {110, 282}, {-15, -35}).opacity(0);
    mail.picture({20, -15}, "new_ui/Email_Base.png");
    mail.picture({-2, 50}, "new_ui/Email_Head.png").run(wiggle(1.8f));
    m_MailDot = addDot(mail, {100, 50});

    _actionStage(add(kHeroes, {470, 525}, {-5, -33}), 8);
    // At depth 0 the two upper buildings lie behind the others, which have 2.
    _actionStage(add(kWorldBoss, {90, 1072}, {1, -35}).z(0), 9);
    // The tower has a handler of its own, so kTower never reaches OnHomeBtnClicked.
    _actionStage(add(kTower, {430, 900}, {1, -52}, &CTeamDisplay::OnClimbTowerBtnClicked).z(0), 12);
}

void CTeamDisplay::addFloatingButtons()
{
    // These belong to the screen and not to the strip's container, so they stay put while the
    // buildings scroll.
    const Page top = Page(this).area(kKeepTop);
    // Added before the box at the same point, so that it shines from behind it.
    m_Glow = top.picture({578, 782}, "new_03/TreasureBoxBG.png").scale(1.2f);
    top.button({578, 782}, "new_03/TreasureBox.png", &CTeamDisplay::OnTreasureBoxBtnClicked);
    m_OnlineReward = top.add({578, 675}, OnlineReward::create());
    top.button({578, 565}, "new_ui/MonthSignIcon.png", &CTeamDisplay::OnMonthSignBtnClicked);

    Page(this).area(kKeepBottom).rowButton({578, 152}, "new_03/HomeBtn_5.png", &CTeamDisplay::OnHomeSetBtnClicked);
}

void CTeamDisplay::onShow(unsigned)
{
    m_Strip->setWindy(true);
    // Stopped first, lest a second showing add another fade and spin to those still running.
    m_Glow->stopAllActions();
    m_Glow->run(forever(sequence(fadeIn(2.3f), delay(0.05f), fadeOut(1.5f))));
    m_Glow->run(spin(10));
    // Costs nothing on later showings, for the button asks only until it has been answered.
    m_OnlineReward->requestInfo();
}

void CTeamDisplay::onHide()
{
    m_Strip->setWindy(false);
    m_Glow->stopAllActions();
}

void CTeamDisplay::refreshAfterLogin()
{
    // The login may have brought new task progress, and the reward button has to forget its old
    // answer.
    setTaskTipShow();
    m_OnlineReward->requestInfoAnew();
}

// What greets the player

void CTeamDisplay::checkSign()
{
    // The first case that applies wins, and the order matters: a name comes before any guide, the
    // team guide before the adventure guide, and a fight left open before the guides that go by
    // level.
    const CPlayer* player = CPlayer::Instance();
    const GuideEvents& guides = GuideEvents::get();

    if (player->getName().empty()) {
        popups()->checkPlayerName();
        popups()->openGuide(kGuideNaming);
    } else if (!guides.isGuideFinished(kGuideTeam) && player->getHeroInfoNums() > CPlayer::kMainSlots) {
        popups()->openGuide(kGuideTeam);
        mainMenu()->setLayerState(kMainLayerTeamDisplay);
    } else if (!guides.isGuideFinished(kGuideTeam)) { // nobody is left over to be put into the team
        // Both guides are marked as done, so that the next call gets past them to the later cases.
        popups()->finishGuide(kGuideTeam);
        popups()->finishGuide(kGuideAdventure);
    } else if (!guides.isGuideFinished(kGuideAdventure)) {
        popups()->openGuide(kGuideAdventure);
        mainMenu()->setLayerState(kMainLayerTeamDisplay);
    } else if (player->getKeepDungeonStageInfo()->dungeonId != 0) {
        openTip(kTextResumeFight, kTipKeepDungeon);
    } else {
        checkGuide();
    }
}

void CTeamDisplay::checkGuide()
{
    // Level 0 has no guide to look up.
    const uint8_t level = CPlayer::Instance()->getLvl();
    const T_Guide* guide = level != 0 ? CStaticDB::Instance()->getGuideInfoByLv(level) : nullptr;
    if (!guide || GuideEvents::get().isGuideFinished(guide->ID))
        return;

    if (const std::optional<float> fraction = stripFractionFor(guide->ID)) {
        // The strip is scrolled before the guide opens, so that the building is in view when the
        // guide points at it. The tower's guide, for example, scrolls to 0.5.
        m_Strip->showFraction(*fraction);
        mainMenu()->setLayerState(kMainLayerTeamDisplay);
    }
    popups()->openGuide(guide->ID);
}

// The red dots

void CTeamDisplay::setTaskTipShow()
{
    showDot(m_TaskDot, hasTaskToClaim());
}

void CTeamDisplay::setAchiTipShow()
{
    const CPlayer* player = CPlayer::Instance();
    // One dot stands for two counts, achievements and the daily log; either is enough to show it.
    showDot(m_AchievementDot, player->getAchieveTipNum() != 0 || player->getDailyLogTipNum() != 0);
}

void CTeamDisplay::setMailTipShow()
{
    showDot(m_MailDot, gameManager()->getReadEmailNums() != 0);
}

// The online reward

void CTeamDisplay::initOnlineRewardInfo(const MSG_RESP_ONLINE_REWARD_INFO& reply, std::span<const T_OnlineReward> gift)
{
    m_OnlineReward->takeInfo(reply, gift);
}

void CTeamDisplay::refreshOnlineRewardInfo(const MSG_RESP_OBTAIN_ONLINE_REWARD& reply,
                                           std::span<const T_OnlineReward> nextGift)
{
    m_OnlineReward->takeClaimReply(reply, nextGift);
}

void CTeamDisplay::setOnlineTimeShow(float secondsPassed)
{
    // Takes off time in one go, besides the ticks of the button's own timer.
    m_OnlineReward->countDown(secondsPassed);
}

// The buttons

void CTeamDisplay::OnHomeBtnClicked(const Node* building)
{
    playClick();
    // A waiting guide is told before the switch, whichever building was tapped.
    popups()->noticeGuideContinue();
    switch (building->tag()) {
    case kTasks: return mainMenu()->setLayerState(kMainLayerTask);
    case kTrophies: return mainMenu()->setLayerState(kMainLayerAchiAndRewardMain);
    case kItems: return mainMenu()->setLayerState(kMainLayerItemMain);
    case kMail: return mainMenu()->setLayerState(kMainLayerMailMain);
    case kHeroes: return turnToHeroList(kHeroListBrowse);
    case kWorldBoss:
        if (checkLevel(kWorldBossLevel))
            mainMenu()->setLayerState(kMainLayerWorldBoss);
    }
}

void CTeamDisplay::OnClimbTowerBtnClicked()
{
    playClick();
    // Here the guide goes on only if the level is high enough, and after the tower's screen has
    // been set.
    if (!checkLevel(kTowerLevel))
        return;
    mainMenu()->setLayerState(kMainLayerClimbTower);
    popups()->noticeGuideContinue();
}

void CTeamDisplay::OnTreasureBoxBtnClicked()
{
    playClick();
    // The first page fetches its data and then opens the screen itself.
    if (mainMenu()->getChildLayer(kMainLayerActivitiesMain) &&
        ActivitiesMainEvents::get().getIdx() == ActivitiesMainEvents::kEatPeach)
        ActivitiesMainEvents::get().setContentShow(ActivitiesMainEvents::kEatPeach);
    else
        mainMenu()->setLayerState(kMainLayerActivitiesMain);
}

void CTeamDisplay::OnMonthSignBtnClicked()
{
    playClick();
    popups()->openPopup(kPopupMonthSignIn);
}

void CTeamDisplay::OnHomeSetBtnClicked()
{
    mainMenu()->setLayerState(kMainLayerSettingMain);
}
