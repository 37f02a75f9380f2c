/*
 * Lays out the tower screen and keeps its floor, plays, resets and sweep in step with the player's
 * records. refresh() reads everything anew; while a sweep runs it also schedules
 * refreshSweepTime(), which follows the sweep from floor to floor. The floor of a sweep isn't
 * stored but worked out from the seconds on m_SweepClock, so that clock has to be started before
 * getSweepLevel() is asked. m_ShowFloor is what the picture, the labels, the reward box and the
 * fight all go by. The buttons send requests or open tips; the screen itself changes when the
 * event methods are called.
 */
#include "ClimbTower.h"

#include "CommonReward.h"
#include "CommonTexts.h"
#include "CommonTip.h"
#include "CountdownClock.h"
#include "Descriptions.h"
#include "DungeonRecords.h"
#include "Fittings.h"
#include "GameXML.h"
#include "MainMenu.h"
#include "ModeProgress.h"
#include "ModeRules.h"
#include "PlayerRecords.h"
#include "ReadyInfo.h"
#include "Shell.h"
#include "Shorthands.h"
#include "Toolkit.h"
#include "TowerPicture.h"

namespace {

enum Text : uint16_t {
    kTextFloor = 40570,
    kTextSweep = 40574,
    kTextResetsLeft = 40575,
    kTextPlaysLeft = 40576,
    kTextToClimb = 40577,
    kTextNoResetLeft = 40579,
    kTextBuyPlay = 40580,
    kTextSweeping = 40607, ///< and two more, with more dots
    kTextSweptFloor = 40610,
    kTextTimeLeft = 40611,
    kTextStop = 40614,
    kTextFinishNow = 40617,
    kTextPaidReset = 40625,
    kTextFreeReset = 40678,
    kTextAtTheTop = 40726,
    kTextRewardAhead = 41301,
};

constexpr Color kCyan{0, 255, 255};
/// Sets what stands before the tower off from it.
constexpr std::string_view kPlate = "new_ui/AchievementBG.png";

// Takes the count of tower rows for the number of the highest floor, which holds only while floors
// are numbered from 1 without gaps.
int topFloor()
{
    return tables().getClimbTowerInfosNum();
}

} // namespace

bool CClimbTower::init()
{
    const Page page(this);
    page.picture({320, 480}, "new_ui/RefingBuleBg.jpg").keep(kKeepCenter, kKeepCenter);

    const HubFrame frame(this);
    m_Picture = frame.bottom.add({}, TowerPicture::create([this] { OnStageIconBtnClicked(); }));
    buildControls(frame.bottom);
    buildSweepPanel(frame.bottom);
    buildInfoPanel(frame.top);
    return true;
}

void CClimbTower::buildInfoPanel(const Page& top)
{
    top.panel({320, 780}, "new_ui/BgIcon.png", {640, 224});
    top.picture({42, 802}, "new_ui/CurPosIcon.png").scale(0.85f);
    m_Floor = top.text({68, 800}, 43).leftEnd().color(kCyan);
    top.picture({410, 800}, "new_ui/FinishRewardTextIcon.png");
    m_SoulStones = top.amount({545, 800}, Reward::SoulStones);
    top.text({30, 750}, 37, textOf(kTextToClimb)).leftEnd().fit(115);
    m_Condition = top.text({158, 750}, 37).leftEnd().color(kMint).fit(455);
    top.text({30, 702}, 37, textOf(kTextPlaysLeft)).leftEnd().fit(115);
    // One heart for each play that the game's settings grant. The row is made once;
    // refreshPlayTime() only swaps the pictures.
    for (int i = 0; i < CGameXML::Instance()->getGameXML()->ClimbTowerPlayTimes; ++i)
        m_Hearts.push_back(top.picture({178 + 45.f * i, 702}).scale(0.65f));

    const Page rewards = top.button({62, 612}, "new_ui/battleIcon_3.png", &CClimbTower::OnRewardLookBoxBtnClicked)
                             .scale(1.4f)
                             .range(1.5f);
    // Undoes the scale of the button it sits on: 1.4 times 1/1.4 is 1, so the caption keeps its
    // own size.
    rewards.picture({0, -29}, "new_ui/TextIcon_1.png").scale(1 / 1.4f);
    const Page ranks = top.button({62, 506}, "new_ui/RankIcon.png", &CClimbTower::OnRankBtnClicked);
    ranks.picture({0, -46}, "new_ui/TextIcon_2.png");
    const auto box = top.button({62, 388}, "new_ui/MainBtn_minBG.png", &CClimbTower::OnStageRewardBgBtnClicked);
    box.picture({0, 13}, "new_ui/battleIcon_3.png").run(pulse(0.5f, 1.2f, 1.05f));
    m_RewardFloor = box.text({0, -27}, 35).color(kCyan).fit(96);
    // Kept as a whole, so that refreshStageInfo() can hide the box together with its picture and
    // floor number.
    m_RewardBox = box;
}

void CClimbTower::buildControls(const Page& bottom)
{
    bottom.panel({320, 201}, kPlate, {640, 138});
    m_ResetButton = bottom.button({112, 220}, "new_ui/btn_6.png", textOf(40572), &CClimbTower::OnResetBtnClicked);
    bottom.picture({112, 168}, "new_ui/StripBg_2.png");
    bottom.text({40, 168}, 35, textOf(kTextResetsLeft)).leftEnd().fit(120);
    m_ResetsLeft = bottom.text({176, 168}, 37).color(kMint);
    m_ResetPrice = bottom.amount({284, 168}, Reward::Diamonds);
    m_SweepButton = bottom.button({528, 220}, "new_ui/btn_6.png", textOf(kTextSweep), &CClimbTower::OnSweepBtnClicked);
}

void CClimbTower::buildSweepPanel(const Page& bottom)
{
    // Everything about the sweep goes into one group, so a single setVisible in refresh() shows or
    // hides the labels, the clock and the finishing button together.
    const auto panel = bottom.group();
    panel.panel({320, 306}, kPlate, {640, 76});
    m_SweepCaption = panel.text({36, 306}, 39).leftEnd().color(kGold);
    panel.text({282, 306}, 37, textOf(kTextSweptFloor)).rightEnd().fit(70);
    m_SweepProgress = panel.text({290, 306}, 37).leftEnd().color(kCyan);
    panel.text({496, 306}, 37, textOf(kTextTimeLeft)).rightEnd().fit(115);
    m_SweepClock = panel.add({556, 306}, CountdownClock::create(37)).color(kCyan);
    panel.button({320, 220}, "new_ui/btn_16.png", textOf(40573), &CClimbTower::OnFinishSoonBtnClicked).scale(1.15f);
    m_SweepPanel = panel;
}

// What it shows

void CClimbTower::refresh()
{
    const int floor = player().getClimbTowerCurrLevel();
    // Clearing the flag while reading it makes the reward pop up once for each
    // setShowReward(true), not at every refresh. The player's floor has already moved on by then:
    // at floor 8 the reward is that of floor 7.
    if (std::exchange(m_bShowReward, false))
        showFloorReward(floor - 1, kTextRewardWon);

    const bool sweeps = isSweep();
    // Has to come before getSweepLevel() below, which works out the swept floor from this clock.
    // With the old seconds the screen would show a wrong floor.
    m_SweepClock->start(secondsOfSweepLeft());
    m_SweepPanel->setVisible(sweeps);
    m_SweepButton->caption()->setString(textOf(sweeps ? kTextStop : kTextSweep));
    // During a sweep the button stops it, so it stays usable. Otherwise there must be floors to
    // sweep: at floor 5 with a highest of 20 it works, at floor 20 it doesn't.
    m_SweepButton->setUsable(sweeps || floor < player().getClimbTowerHighestLevel());

    // Once the top floor is won the player's floor is one above it. With 100 floors, 101 is shown
    // as 100, for which there is still a row.
    m_ShowFloor = std::min<int>(getSweepLevel(), topFloor());
    m_Picture->showFloor(m_ShowFloor);
    refreshStageInfo();
    refreshPlayTime();

    // Stopped in either case, so that a refresh after the end of a sweep leaves no ticks behind.
    unschedule(&CClimbTower::refreshSweepTime);
    if (sweeps) {
        schedule(&CClimbTower::refreshSweepTime, 0.2f);
        // Called at once, or the caption and progress would stay empty or stale until the first
        // tick.
        refreshSweepTime();
    }
}

void CClimbTower::refreshStageInfo()
{
    const CStaticDB& tables = *CStaticDB::Instance();
    const T_DungeonInfo* floor = tables.getClimbTowerInfos(static_cast<uint16_t>(m_ShowFloor));
    // Settled before the null test, so that a floor without a row hides the box instead of leaving
    // the last one's on show.
    m_RewardBox->setVisible(floor && tables.getTowerRewardInfo(floor->PreID));
    if (!floor)
        return;
    m_Floor->setString(formatText(kTextFloor, m_ShowFloor));
    m_RewardFloor->setString(formatText(kTextFloor, m_ShowFloor));
    m_Condition->setString(GetStageStarCondision(floor->StarType[0], floor->StarValue[0]));
    m_SoulStones->setNumber(floor->SoulStone);
}

/// With the resets, for this is all that the screen hears of a midnight during a sweep.
void CClimbTower::refreshPlayTime()
{
    const int left = towerPlaysLeft();
    // With 2 plays left, hearts 0 and 1 are full and the others empty. More plays than hearts
    // simply fill them all.
    for (int i = 0; Sprite * heart : m_Hearts)
        heart->setPicture(i++ < left ? "new_ui/heart.png" : "new_ui/Heart_Empty.png");
    refreshResetNum();
}

void CClimbTower::refreshResetNum()
{
    const int price = priceOfTowerReset();
    // A reset needs something to undo, so floor 1 doesn't allow it, nor does a sweep that is still
    // climbing.
    m_ResetButton->setUsable(!isSweep() && player().getClimbTowerCurrLevel() > 1 && towerResetsLeft() > 0);
    m_ResetsLeft->setNumber(towerResetsLeft());
    m_ResetPrice->parent()->setVisible(price > 0 && !isSweep()); // it would stand below the price of the sweep's end
    m_ResetPrice->setNumber(price);
    m_ResetPrice->setColor(priceColor(canAfford(Currency::Diamonds, price)));
}

// Fills the reward pop-up from the floor's row and opens it. A floor without a row opens nothing,
// so callers needn't check. The title is a text with a place for the floor, which lets the same
// list serve a reward won and one still ahead.
void CClimbTower::showFloorReward(int floor, uint16_t title)
{
    const T_TowerRewardInfos* row = tables().getTowerRewardInfo(static_cast<uint16_t>(floor));
    if (!row)
        return;
    CCommonReward* list = popups()->getCommonReward();
    list->setRewardType(kRewardClimbTower);
    list->setTitle(formatText(title, floor), textOf(kTextOk), false);
    for (const auto& [kind, count, id] : row->Rewards)
        list->AddRewardInfo(kind, count, id);
    popups()->openPopup(kPopupCommonReward);
}

void CClimbTower::OnStageRewardBgBtnClicked()
{
    playClick();
    showFloorReward(m_ShowFloor, kTextRewardAhead);
}

void CClimbTower::OnRewardLookBoxBtnClicked()
{
    playClick();
    popups()->openPopup(kPopupTowerRewardPre);
}

/// The board opens when its rows have arrived.
void CClimbTower::OnRankBtnClicked()
{
    playClick();
    sendAndWait(MSG_REQUEST_TOWER_RANK{.page = 1});
}

// Fighting

void CClimbTower::OnStageIconBtnClicked()
{
    playGuidedClick();
    // The order of the tests matters: a sweep ignores the tap, then the top of the tower is ruled
    // out, and only then are plays counted. That way nobody is offered a play with no floor left
    // to fight on.
    if (isSweep())
        return;
    if (player().getClimbTowerCurrLevel() > topFloor())
        return openTip(kTextAtTheTop);
    if (towerPlaysLeft() > 0)
        return sentDungeonMsg();
    openTip(formatText(kTextBuyPlay, priceOfTowerPlay()), kTipBuyTowerTimes);
}

// Goes by the floor on show, so the fight is the one that the player sees. The result is 0 if that
// floor has no row, and sentDungeonMsg() then starts nothing.
uint16_t CClimbTower::getDungeonID() const
{
    const T_DungeonInfo* floor = tables().getClimbTowerInfos(static_cast<uint16_t>(m_ShowFloor));
    return floor ? floor->ID : 0;
}

void CClimbTower::sentDungeonMsg()
{
    if (getDungeonID() == 0)
        return;
    // Set first, so that the kind of fight is in place by the time fightAlone() runs.
    player().setFightingType(kFightingTower);
    mainMenu()->getReadyInfo()->fightAlone(getDungeonID());
}

// Resets

void CClimbTower::OnResetBtnClicked()
{
    playClick();
    const int price = priceOfTowerReset();
    // The tip opens only if the diamonds suffice. A price of 0 gets a text of its own, without a
    // number.
    if (checkFunds(Currency::Diamonds, price))
        openTip(price == 0 ? textOf(kTextFreeReset) : formatText(kTextPaidReset, price), kTipTowerReset);
}

void CClimbTower::sendResetMsg()
{
    // Resets and diamonds are tested again, for both may have changed since OnResetBtnClicked()
    // put the question.
    if (towerResetsLeft() == 0)
        openTip(kTextNoResetLeft);
    else if (checkFunds(Currency::Diamonds, priceOfTowerReset()))
        sendAndWait(MSG_REQUEST_RESET_CLIMBTOWER{});
}

// The sweep

bool CClimbTower::isSweep() const
{
    return isTowerSwept();
}

void CClimbTower::setSweepInfo(int32_t secondsLeft)
{
    // Zero or less is no sweep to show and is ignored; the end of one is reported through
    // setSweep(false).
    if (secondsLeft <= 0)
        return;
    player().setTowerRushTime(secondsLeft);
    refresh();
}

/// A sweep begins with `setSweepInfo`, or has begun before the login.
void CClimbTower::setSweep(bool sweeps)
{
    if (sweeps)
        return;
    // Cleared before refreshFinishOffer(), which asks isSweep() whether an open offer may stay.
    player().setTowerRushTime(0);
    refreshFinishOffer();
    SendLink::get().SendMsg(MSG_REQUEST_MAIL_MAXINDEX{});
}

uint8_t CClimbTower::getSweepLevel() const
{
    const int floor = player().getClimbTowerCurrLevel();
    // Without a sweep this is the player's own floor. During one, the floor follows from where it
    // began, the highest floor and the seconds left. The result has eight bits, so floors must not
    // go beyond 255.
    return static_cast<uint8_t>(
        isSweep() ? sweptFloor(floor, player().getClimbTowerHighestLevel(), m_SweepClock->secondsLeft()) : floor);
}

void CClimbTower::refreshSweepTime()
{
    const int reached = getSweepLevel();
    // Steps through three texts as the seconds fall: 9 gives 40607, 8 gives 40608, 7 gives 40609,
    // and 6 begins again with 40607.
    m_SweepCaption->setString(textOf(kTextSweeping + 2 - (m_SweepClock->secondsLeft() + 2) % 3));
    m_SweepProgress->setString(fmt::format("{}/{}", reached, player().getClimbTowerHighestLevel()));
    // Stores the new floor and compares the old one. Going from 12 to 13 carries on, while another
    // tick at 13 stops here, so the costlier updates run once a floor. The store must come first,
    // as refreshStageInfo() reads m_ShowFloor.
    if (std::exchange(m_ShowFloor, reached) == reached)
        return;
    m_Picture->climbTo(reached);
    refreshStageInfo();
    refreshFinishOffer();
}

// Words the offer for the floor reached at this moment. It serves both to open the tip and to
// rewrite it as the sweep climbs, which keeps the price shown in step.
std::string CClimbTower::finishOffer() const
{
    const int highest = player().getClimbTowerHighestLevel();
    return formatText(kTextFinishNow, int{getSweepLevel()}, highest, sweepEndPrice(getSweepLevel(), highest));
}

/// An offer that is open follows the sweep, and goes when there is nothing left to pay for.
void CClimbTower::refreshFinishOffer() const
{
    CCommonTip* tip = popups()->getCommonTip();
    // The tip is shared with other questions, such as the one about a reset; without this test the
    // sweep would overwrite or close those.
    if (!tip->asks(kTipFinishSweepNow))
        return;
    if (isSweep() && getSweepLevel() < player().getClimbTowerHighestLevel())
        tip->setContentStr(finishOffer());
    else
        tip->setShow(false);
}

void CClimbTower::OnSweepBtnClicked()
{
    playClick();
    // One button starts and stops the sweep, by the same test that picks its caption in refresh().
    // Nothing on the screen changes here.
    if (isSweep())
        sendAndWait(MSG_REQUEST_STOP_RUSH_TOWER_DUNGEON{}, kWaitTowerSweep);
    else
        sendAndWait(MSG_REQUEST_RUSH_CLIMBTOWER_DUNGEON{});
}

void CClimbTower::OnFinishSoonBtnClicked()
{
    playClick();
    // At the highest floor there is nothing left to pay for, so the tap opens no offer.
    if (getSweepLevel() < player().getClimbTowerHighestLevel())
        openTip(finishOffer(), kTipFinishSweepNow);
}
