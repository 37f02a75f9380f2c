/*
 * Shows either the present world boss or a countdown to the next, together with the player's
 * damage and tries. init builds both views and leaves the boss view visible; the server's messages
 * then fill them in and switch between them. The boss is asked for when the screen is shown
 * without valid information and when the countdown ends, while a timer asks for the player's
 * damage separately. Tries and prices are read from the player and the settings each time they are
 * needed.
 */
#include "World_Boss.h"

#include "BossAwardRank.h"
#include "CountdownClock.h"
#include "GameXML.h"
#include "MainMenu.h"
#include "Player.h"
#include "ReadyInfo.h"
#include "Shell.h"
#include "StaticDB.h"
#include "TeamDisplay_Sky.h"
#include "Toolkit.h"

namespace {

using Info = MSG_RESP_WORLDBOSS_INFO;

enum Text : uint16_t {
    kTextNextTryIn = 40628,
    kTextTotalDamage = 40642,
    kTextNextBossIn = 40656,
    kTextBuyTitle = 40659,
    kTextBuyTry = 40660,
    kTextBossIsGone = 40661,
    kTextBestHit = 40662,
    kTextBossOnItsWay = 40671,
    kTextNoTryLeft = 40685,
    kTextAllTries = 40686,
};

constexpr float kSecondsBetweenRankRequests = 60;
/// A server that always says "now" is not asked in every frame.
constexpr uint32_t kLeastSecondsToNextBoss = 3;
constexpr std::string_view kPlate = "new_ui/IntensifyInfoBG.png";
constexpr uint8_t kPlateOpacity = 215;

int triesLeft()
{
    return CPlayer::Instance()->getWorldBossTimes();
}

int priceOfTry()
{
    return CGameXML::Instance()->getGameXML()->WorldBossBuyPlayTimes;
}

/// With the pictures that stand on it.
void setUsable(CZRButton* button, bool usable)
{
    constexpr Color kSwitchedOff{127, 146, 150};
    button->setUsable(usable, kSwitchedOff);
    // The pictures on the button are tinted one by one along with it, so that the whole button
    // looks switched off.
    for (const auto& picture : button->children())
        picture->setColor(usable ? kWhite : kSwitchedOff);
}

void _onHarmBtnClicked(E_BossRank_Type table)
{
    playClick();
    // The table is chosen before the pop-up opens, so that it opens on the right one.
    popups()->getBossAwardRank()->setRankType(table);
    popups()->openPopup(kPopupBossAwardRank);
}

} // namespace

bool CWorld_Boss::init()
{
    const Page page(this);
    m_Sky = page.area(kKeepBottom).add({}, CTeamDisplay_Sky::create());
    m_Sky->coverWindow();
    CreateSuperMonster(page.area());
    CreateNextMonster(page.area());
    const HubFrame frame(this);
    buildStanding(frame.top);
    buildTries(frame.bottom);

    // When the countdown ends, the next boss should be there, so the server is asked again. The
    // clock has to exist by now, which is why CreateNextMonster comes first.
    m_NextClock->setEndHandler([this] { sentWroldBossListMsg(); });
    // The direct call asks for the damage at once; the timer repeats it every 60 seconds.
    _rankRefurbish();
    schedule(&CWorld_Boss::_rankRefurbish, kSecondsBetweenRankRequests);
    return true;
}

void CWorld_Boss::CreateSuperMonster(const Page& area)
{
    // Each of the two views has an area of its own, so showPanel can switch a whole view through a
    // single node.
    m_FightPanel = area.node();
    area.picture({320, 520}, "new_ui/MagicCircle.png")
        .run(forever(sequence(fadeIn(2.3f), delay(0.05f), fadeOut(1.5f))));
    // A placeholder until getWroldBossListData sets the figure of the real boss.
    m_Figure = area.picture({320, 520}, "new_ui/HeroNull_Icon.png");
    area.picture({320, 362}, "new_ui/FriendsBase_BG.png");
    m_Name = area.text({320, 362}, 43).color({255, 134, 255}).fit(380);
}

void CWorld_Boss::CreateNextMonster(const Page& area)
{
    m_NextPanel = area.node();
    m_NextPanel->setVisible(false);
    area.picture({320, 560}, "new_ui/boss_Null.png");
    m_NextCaption = area.text({320, 520}, 43).fit(300);
    m_NextClock = area.add({320, 470}, CountdownClock::create(43));
    area.picture({320, 362}, "new_ui/FriendsBase_BG.png");
    area.text({320, 362}, 37, textOf(kTextBossOnItsWay)).fit(420);
}

void CWorld_Boss::buildStanding(const Page& top)
{
    top.panel({160, 770}, kPlate, {300, 92}).opacity(kPlateOpacity);
    top.text({26, 788}, 35, textOf(kTextBestHit)).leftEnd().fit(150);
    m_Damage = top.text({294, 788}, 37, "0").rightEnd().color(kMint).fit(115);
    top.text({26, 752}, 35, textOf(kTextTotalDamage)).leftEnd().fit(150);
    m_TotalDamage = top.text({294, 752}, 37, "0").rightEnd().color(kMint).fit(115);

    for (const E_BossRank_Type table : {kBossRankBestHit, kBossRankTotal, kBossRankTargets}) {
        // The table's value selects both the pictures and the height: a value of 1 gives the
        // pictures numbered 3 and a height of 695.
        const int number = table + 2;
        const Page button =
            top.button({582, 800 - 105.f * int{table}}, fmt::format("new_ui/SuperMonster_Btn{}.png", number),
                       [table] { _onHarmBtnClicked(table); });
        button.picture({0, -38}, fmt::format("new_ui/SuperMonster_Font{}.png", number));
    }
}

void CWorld_Boss::buildTries(const Page& bottom)
{
    bottom.panel({320, 280}, kPlate, {380, 98}).opacity(kPlateOpacity);
    bottom.picture({228, 297}, "new_ui/SuperDare_Font.png");
    // One lantern for each possible try, 55 apart from 345 on. RefreshBossNums later hides those
    // that are used up.
    for (size_t i = 0; i < m_Tries.size(); ++i)
        m_Tries[i] = bottom.picture({345 + 55.f * i, 298}, "new_ui/icon_customs.png").scale(0.8f);

    const auto recovery = bottom.group();
    recovery.text({320, 254}, 35, textOf(kTextNextTryIn)).rightEnd().fit(170);
    m_RecoveryClock = recovery.add({385, 254}, CountdownClock::create(35)).color(kMint);
    // Shares its place with m_AllTries, so the two must not be visible together; RefreshBossNums
    // sees to that.
    m_Recovery = recovery;
    m_AllTries = bottom.text({320, 254}, 35, textOf(kTextAllTries)).fit(350);

    const auto challenge = bottom.button({320, 186}, "new_ui/btn_15.png", &CWorld_Boss::_onDareBtnClicked);
    challenge.picture({-55, 2}, "new_ui/icon_customs.png").scale(0.8f);
    challenge.picture({25, 0}, "new_ui/SuperBossFont_2.png");
    m_Challenge = challenge;
    const auto buy = bottom.button({520, 186}, "new_ui/btn_16.png", &CWorld_Boss::_onBuyBtnClicked).scale(1.15f);
    buy.picture({0, 1}, "new_ui/SuperBossFont_3.png");
    m_Buy = buy;
}

void CWorld_Boss::onShow(unsigned)
{
    // The sky is updated only while the screen is shown; onHide stops it again.
    m_Sky->scheduleUpdate();
    RefreshBossNums();
    RefreshBossTime();
    // Information that is still valid is shown as it is, without another request.
    if (!m_HasInfo)
        sendAndWait(MSG_REQUEST_WORLDBOSS_INFO{}, kWaitBoss);
}

void CWorld_Boss::onHide()
{
    m_Sky->unscheduleUpdate();
}

/// Without the busy overlay: the player may be anywhere.
void CWorld_Boss::sentWroldBossListMsg()
{
    // Cleared before asking, so if no answer comes, the next showing of the screen asks again.
    m_HasInfo = false;
    SendLink::get().SendMsg(MSG_REQUEST_WORLDBOSS_INFO{});
}

void CWorld_Boss::_rankRefurbish()
{
    SendLink::get().SendMsg(MSG_REQUEST_WORLDBOSS_MYRANK_INFO{});
}

// What the server says

void CWorld_Boss::getWroldBossListData(std::span<const T_WorldBossDungeon_DB> bosses, bool buildView)
{
    // An empty list leaves the former boss in place, and also keeps the minimum below from being
    // taken of nothing.
    if (bosses.empty() || !buildView)
        return;

    const CStaticDB& tables = *CStaticDB::Instance();
    // Of several bosses the one with the smallest id is taken: 7, 3 and 5 give 3. It is stored as
    // a copy, so the span need not outlive the call.
    m_Boss = std::ranges::min(bosses, {}, [](const auto& boss) { return boss.bossId.get(); });
    m_Name->setString(tables.getDungeonName(m_Boss->dungeonId));
    if (const T_MonsterInfo* monster = tables.getMonsterInfo(m_Boss->positions[0].monsterId)) {
        constexpr float kFigureWidth = 320;
        setIcon(m_Figure, Icon::DisplayByNumber, monster->DisplayID);
        // Has to follow setIcon, because the width is that of the new picture: one 400 wide is
        // scaled by 0.8 to come out at 320.
        m_Figure->setScale(kFigureWidth / m_Figure->contentSize().width);
    }
}

void CWorld_Boss::setNextBossInfo(const T_NextWorldBossDB& next)
{
    // A wait of 0 becomes 3 seconds, and the upper bound keeps a large unsigned value from turning
    // negative in the cast.
    m_NextClock->start(static_cast<int>(std::clamp<uint32_t>(next.seconds, kLeastSecondsToNextBoss, INT32_MAX)));
}

void CWorld_Boss::setBossState(uint8_t state)
{
    // Values past the last known state are ignored and leave the screen as it was.
    if (state > Info::kOver)
        return;
    // Set before RefreshBossNums, which reads it to decide whether the recovery clock is shown.
    m_IsOpen = state == Info::kOpen;
    RefreshBossNums();
    // Brings back the usual caption, which updateBossState may have replaced with a reason.
    m_NextCaption->setString(textOf(kTextNextBossIn));
    showPanel(m_IsOpen);
}

void CWorld_Boss::updateBossState(uint8_t reason)
{
    // The reason is an index: 0 for the opening time being over, 1 for a killed boss, 2 for the
    // end of the event. Other values change nothing.
    const std::string reasons[] = {word("开放时间已过"), word("Boss被杀"), word("活动结束")};
    if (reason >= std::size(reasons))
        return;
    m_NextCaption->setString(reasons[reason]);
    showPanel(false);
}

void CWorld_Boss::showPanel(bool bossIsHere)
{
    m_FightPanel->setVisible(bossIsHere);
    m_NextPanel->setVisible(!bossIsHere);
    setUsable(m_Challenge, bossIsHere);
}

void CWorld_Boss::refreshHarm(uint32_t damage, uint32_t totalDamage)
{
    m_Damage->setNumber(damage);
    m_TotalDamage->setNumber(totalDamage);
}

void CWorld_Boss::RefreshBossNums()
{
    // With all tries in hand there is nothing to buy and nothing to recover. With fewer, the
    // recovery clock is shown only while the boss is open; otherwise neither line is visible.
    const bool hasAll = triesLeft() >= kMostBossTries;
    setUsable(m_Buy, !hasAll);
    m_AllTries->setVisible(hasAll);
    m_Recovery->setVisible(m_IsOpen && !hasAll);
    // The lanterns are lit from the left: with 2 tries left, those at index 0 and 1 are visible.
    for (int i = 0; Node * lantern : m_Tries)
        lantern->setVisible(i++ < triesLeft());
}

void CWorld_Boss::RefreshBossTime()
{
    m_RecoveryClock->start(CPlayer::Instance()->getWorldBossRecoverTime());
}

// Buttons

void CWorld_Boss::_onDareBtnClicked()
{
    playClick();
    // Without a try the tap leads to the offer to buy one, and no fight is prepared.
    if (triesLeft() < 1)
        return openTip(formatText(kTextNoTryLeft, priceOfTry()), kTipBuyBossTimes);

    CPlayer::Instance()->setFightingType(kFightingWorldBoss);
    // Until a boss list has arrived there is no dungeon to enter, so no fight is started.
    if (m_Boss)
        mainMenu()->getReadyInfo()->fightAlone(m_Boss->dungeonId);
}

void CWorld_Boss::_onBuyBtnClicked()
{
    playClick();
    // A try can be bought only while the boss is open; at other times a short tip says that it is
    // gone.
    if (m_IsOpen)
        openTip(formatText(kTextBuyTry, priceOfTry()), kTipBuyBossTimes, kTextBuyTitle);
    else
        floatTip(kTextBossIsGone);
}

void CWorld_Boss::OnRankBtnEnterClicked()
{
    playClick();
    if (m_Boss)
        SendLink::get().SendMsg(MSG_REQUEST_DAMAGE_RANK{.bossId = m_Boss->bossId});
}
