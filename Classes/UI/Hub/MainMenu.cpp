/*
 * Holds the frame of the hub, with its backdrop, bars and player panel, and switches between the
 * child screens inside it. Screens are created on first request and kept in m_Children by their
 * number. A switch has two steps: setLayerState() changes the frame and sends the old screen off,
 * then setLayerShow() shows the new one and hides the old. The shield registered in the first step
 * has to be taken off again by closeLayerChgShield(). The rest passes changes of the player's data
 * on to the bars, and after a new login to the screens.
 */
#include "MainMenu.h"

#include "AudioManager.h"
#include "BottomBar.h"
#include "ChildScreens.h"
#include "FriendsManager.h"
#include "MoneyAction.h"
#include "Player.h"
#include "PlayerPanel.h"
#include "PlayerRecords.h"
#include "Shell.h"
#include "StageEntry.h"
#include "StoreManager.h"
#include "TeamDisplay.h"
#include "Toolkit.h"
#include "TopBar.h"
#include "activity_events.h"
#include "dungeon_events.h"
#include "growth_events.h"
#include "hero_events.h"
#include "item_events.h"
#include "mode_events.h"
#include "shop_events.h"
#include "social_events.h"
#include "task_events.h"

namespace {

// The child screens are siblings of these and take their z from their rows in ChildScreens.cpp, so
// both sets of numbers must be read together.
enum MenuZ { kBackdropZ = -1, kBarsZ = 1, kPlayerPanelZ = 4, kTouchEffectZ = 9999 };

constexpr int kFirstChildTag = 1000;
constexpr uint16_t kTextTopUpClosed = 40546;
/// The main menu sees every touch first, and passes it on.
constexpr int kTouchPriority = -100;

/// By the numbers of `MainMenuEvents::Button`.
constexpr E_MainMenuLayer kScreenOfButton[] = {kMainLayerNone,     kMainLayerTeamDisplay, kMainLayerHeroMenu,
                                               kMainLayerCopyMain, kMainLayerShopMain,    kMainLayerFriends};

} // namespace

bool CMainMenu::init()
{
    const Page page(this);
    const Page middle = page.area().z(kBackdropZ);
    m_Cloth = middle.panel({320, 480}, "new_ui/CommonBg.png", {640, 960 + GetAdaptiveAddHeight()}).hidden();
    m_Panel = middle.panel({320, 445}, "new_ui/AchievementBG.png", {}).hidden();
    page.picture({320, 820}, "new_ui/Figure_Up.png").keep(kKeepCenter, kKeepTop).z(kBackdropZ);
    page.picture({320, 120}, "new_ui/Figure_Down.png").keep(kKeepCenter, kKeepBottom).z(kBackdropZ);

    m_BottomBar = page.add({}, BottomBar::create()).z(kBarsZ);
    m_TopBar = page.add({}, TopBar::create([this](Node* sender) { OnInfoBtnClicked(sender); })).z(kBarsZ);
    m_MoneyActions = page.add({}, CMoneyActionMg::create()).z(kBarsZ);
    m_PlayerPanel = page.add({}, PlayerPanel::create()).z(kPlayerPanelZ).hidden();

    // The bars and the player panel must exist by now, as these calls and fillBars() write to
    // them. The counters roll up from 0.
    refreshGold(0, CPlayer::Instance()->getGold());
    refreshCredit(0, CPlayer::Instance()->getCredit());
    fillBars();
    stateCenter()->setCheckAchi(true);

    setTouchPriority(kTouchPriority);
    setTouchEnabled(true);
    return true;
}

bool CMainMenu::onTouchBegan(const Touch& touch)
{
    // False lets the touch go on to what lies below. With the panel open, a touch on its card goes
    // on too, while one beside it closes the panel and is kept, so that no button underneath
    // reacts.
    if (!m_PlayerPanel->isVisible()) {
        CStateCenter::playParticle("Particle/TouchEffect.plist", this, toNodeSpace(touch.location), kTouchEffectZ);
        return false;
    }
    if (m_PlayerPanel->cardContains(touch.location))
        return false;
    m_PlayerPanel->setShow(false);
    return true;
}

// Switching

void CMainMenu::setLayerState(E_MainMenuLayer id)
{
    if (id == m_Current)
        return;
    // This creates the screen if need be. On failure nothing has been changed yet, and the present
    // screen stays.
    CZRUpdateLayer* next = getChildLayer(id);
    if (!next)
        return;

    // The row surely exists here, because getChildLayer() gives no screen without one.
    showFrame(*findChildScreen(id));
    if (id == kMainLayerHeroInfo)
        HeroInfoEvents::get().setLayerStateBef(m_Current);
    stateCenter()->registerShieldControl();

    const bool first = m_Current == kMainLayerNone;
    // For the first screen both members get the same id, so that setLayerShow() finds nothing to
    // hide.
    m_Before = first ? id : m_Current;
    m_Current = id;
    // Refining works on heroes ticked in the hero list, so the list has to exist and be in its
    // state for that, even though it isn't the screen shown.
    if (id == kMainLayerHeroRefing) {
        createChildLayer(kMainLayerHeroList);
        HeroListEvents::get().setHeroListState(kHeroListSacrifice);
        HeroListEvents::get().initListInfo();
    }

    // The first screen has no predecessor to send off and is shown at once. Otherwise the new one
    // waits for setLayerShow().
    if (first)
        next->setShow(true);
    else
        m_Children[m_Before].screen->setShowAction(false);
    // This reads m_Current, so it must follow the change above.
    _setTitle();
}

/// A screen may switch on while it is being shown, even back to the one that hasn't been hidden yet.
void CMainMenu::setLayerShow()
{
    if (m_Current == kMainLayerNone)
        return;

    // Copied because setShow(true) may call setLayerState() and change both members. Say A gives
    // way to B, and B switches back to A while being shown: m_Current is then A, equal to the
    // copy, and A is not hidden.
    const E_MainMenuLayer leaving = m_Before;
    CZRUpdateLayer* entering = m_Children[m_Current].screen;
    // A screen that is still visible needs no showing, so the shield is taken off here.
    if (entering->isVisible())
        closeLayerChgShield();
    else
        entering->setShow(true);
    if (leaving != m_Current)
        m_Children[leaving].screen->setShow(false);
}

void CMainMenu::closeLayerChgShield()
{
    stateCenter()->unregisterShieldControl();
}

void CMainMenu::showFrame(const ChildScreenRow& row)
{
    const bool tall = row.backdrop == ChildScreenRow::kTallPanel;
    // The cloth also lies behind both kinds of panel; only kNothing hides it.
    m_Cloth->setVisible(row.backdrop != ChildScreenRow::kNothing);
    m_Panel->setVisible(tall || row.backdrop == ChildScreenRow::kPanel);
    m_Panel->setContentSize({640, (tall ? 666 : 622) + GetAdaptiveAddHeight()});
    m_TopBar->setVisible(row.topBar == ChildScreenRow::kWithTopBar);
    m_BottomBar->setZOrder(row.bottomBarZ);
}

void CMainMenu::_setTitle()
{
    const uint16_t title = findChildScreen(m_Current)->title;
    // The hero list serves many purposes, so its title comes from its state and the one in its row
    // is not used.
    if (title != ChildScreenRow::kKeepsTitle)
        m_TopBar->setTitle(textOf(m_Current == kMainLayerHeroList ? HeroListEvents::get().getTitleID() : title));
}

void CMainMenu::actionMainBtn(Button button)
{
    const E_MainMenuLayer id = kScreenOfButton[button];
    popups()->noticeGuideContinue();
    // The hero menu is prepared before the switch that shows it.
    if (id == kMainLayerHeroMenu)
        HeroMenuEvents::get().initShow();
    setLayerState(id);
    m_BottomBar->select(button);
}

void CMainMenu::OnInfoBtnClicked(const Node* sender)
{
    AudioManager::Instance()->PlayAudioEffect(kSoundRipple);
    switch (sender->tag()) {
    case TopBar::kNameBox: return m_PlayerPanel->setShow(true);
    case TopBar::kStaminaBox:
        // The shop must exist before it can be told which part to open; the switch to it comes
        // last.
        createChildLayer(kMainLayerShopMain);
        ShopMainEvents::get().ChangeShopTitleState(ShopMainEvents::kItemShop);
        return actionMainBtn(kShop);
    case TopBar::kGoldBox: return GetGoldEvents::get().showInfo();
    default:
        // The remaining box leads to buying diamonds. Without goods from the store there is
        // nothing to offer, so a tip says so.
        return StoreManager::Instance()->getGoodsNum() > 0 ? popups()->openPopup(kPopupGameRecharge)
                                                           : openTip(kTextTopUpClosed);
    }
}

// The child screens

void CMainMenu::createChildLayer(E_MainMenuLayer id)
{
    const ChildScreenRow* row = findChildScreen(id);
    if (!row || m_Children[id].created)
        return;

    Child& child = m_Children[id];
    child.created = true; // first, for the screen may ask for itself while it is being made
    child.screen = row->make();
    // If the maker fails, the mark is taken back and a later request tries again.
    child.created = child.screen != nullptr;
    if (!child.screen)
        return;

    child.screen->setShow(false);
    addChild(child.screen, row->z, kFirstChildTag + id);
    // The dot on the home button depends on this screen. Any call of setPageTipShow() before now
    // found no screen and did nothing, so it is made up for here.
    if (id == kMainLayerTeamDisplay)
        setPageTipShow();
}

CZRUpdateLayer* CMainMenu::getChildLayer(E_MainMenuLayer id)
{
    createChildLayer(id);
    return isCreateChildLy(id) ? m_Children[id].screen : nullptr;
}

// What the bars show

/// All but the two counters that roll.
void CMainMenu::fillBars()
{
    refreshName();
    refreshLvl();
    refreshManual();
    setFriendsTip();

    CPlayer* player = CPlayer::Instance();
    player->setCompleteAchiMark();
    player->achieveTipInfo();
    player->dailyLogTipInfo();
}

void CMainMenu::refreshAfterLogin()
{
    // After a login the amounts are set outright instead of rolling from the old ones.
    m_TopBar->setAmount(kGoldCounter, CPlayer::Instance()->getGold());
    m_TopBar->setAmount(kDiamondCounter, CPlayer::Instance()->getCredit());
    fillBars();
    getTeamDisplay()->refreshAfterLogin();
    FriendsEvents::get().refreshAfterLogin();
    MailMainEvents::get().refreshAfterLogin();
    RequestEmail();
    m_PlayerPanel->setShow(false);
    resetConnectLayer();
}

/// The server may have booked a win or a chest whose answer was lost.
void CMainMenu::resetConnectLayer()
{
    WorldBossEvents::get().setHaveInfo(false);
    // Only the screen in front needs this treatment. The calls after the switch are made whichever
    // screen is shown.
    switch (m_Current) {
    // What these list has gone with the old login.
    case kMainLayerReinSel: returnToStages(); break;
    case kMainLayerBossHarmRank: setLayerState(kMainLayerWorldBoss); break;
    // These look or ask anew whenever they are shown.
    case kMainLayerHeroAtlas:
    case kMainLayerRankMain:
    case kMainLayerWorldBoss: m_Children[m_Current].screen->setUpdate(true, 0); break;
    default: break;
    }
    HeroInfoEvents::get().refresh();
    HeroMenuEvents::get().refresh();
    CopyMapNormalEvents::get().refresh(0);
    DungeonNormalEvents::get().refreshAllStarNum();
    HeroListEvents::get().resetConnect();
    ItemMainEvents::get().RefreshItemNum();
    CopyMapEliteEvents::get().refresh();
    CopyMapActiveEvents::get()._sentActiveMsg();
    ClimbTowerEvents::get().refresh();
    HeroIntensifyEvents::get().refreshIntensifytargetInfo();
    HeroEvolutionEvents::get().refreshEvolutionInfo();
    HeroAdvanceEvents::get().respAdvanceInfo();
    HeroFosterEvents::get().resetConnect();
    TaskEvents::get().refreshThreadTaskVal();
    AchiAndRewardMainEvents::get().refresh();
    ActivitiesMainEvents::get().refreshAfterLogin();
}

void CMainMenu::refreshName()
{
    m_TopBar->refreshName();
}

void CMainMenu::refreshLvl()
{
    m_TopBar->refreshLevel();
}

void CMainMenu::refreshExp()
{
    m_TopBar->refreshLevel();
}

void CMainMenu::refreshGold(int32_t before, int32_t now)
{
    m_TopBar->roll(kGoldCounter, before, now);
}

void CMainMenu::refreshCredit(int32_t before, int32_t now)
{
    m_TopBar->roll(kDiamondCounter, before, now);
}

void CMainMenu::refreshManual()
{
    m_TopBar->refreshStamina();
    m_PlayerPanel->refreshStamina();
}

void CMainMenu::refreshManualRecoverTime()
{
    // The clocks are brought up to date only while the panel is open to show them.
    if (m_PlayerPanel->isVisible())
        m_PlayerPanel->refreshClocks();
}

void CMainMenu::setFriendsTip()
{
    // One dot stands for two things: gifts to collect and players waiting for an answer.
    const CFriendsManager* friends = CFriendsManager::Instance();
    m_BottomBar->showDot(kFriends, friends->GetGiftNum() > 0 || friends->GetFriendsWaitUserIDNum() > 0);
}

void CMainMenu::setPageTipShow()
{
    // Read straight from m_Children, since getChildLayer() would create the home screen just to
    // ask it. The pointer is null until that screen is made.
    if (const auto* home = static_cast<CTeamDisplay*>(m_Children[kMainLayerTeamDisplay].screen))
        m_BottomBar->showDot(kHome, home->isAchiTipShow() || home->isMailTipShow() || home->isTaskTipShow());
}

MainMenuEvents::Point CMainMenu::getCurrencyPos(Counter counter) const
{
    // The icon's place is turned from world coordinates into those of this layer.
    const Vec2 icon = toNodeSpace(m_TopBar->iconInWorld(counter));
    return {icon.x, icon.y};
}

void CMainMenu::currencyAciton(Counter counter)
{
    m_TopBar->bounce(counter);
}

void CMainMenu::RequestEmail()
{
    SendLink::get().SendMsg(MSG_REQUEST_MAIL_DATA{});
}
