/*
 * Carries out what the buttons of the common tip stand for. `confirm`, `cancel` and `choose`
 * branch on the kind of tip and call the small helpers above them, which send requests, turn the
 * hub to another page or open another pop-up. A tip brings nothing but its kind and, for `choose`,
 * the number of the choice. Ids, counts and prices are therefore read from the player, the tables
 * and the screens' event seams when the button is pressed. No state is kept here.
 */
#include "TipActions.h"

#include "AllRecords.h"
#include "CommonRules.h"
#include "CommonTexts.h"
#include "FriendsManager.h"
#include "GameNotice.h"
#include "GameXML.h"
#include "Log.h"
#include "ModeRules.h"
#include "PveBattle.h"
#include "ScreenHelpers.h"
#include "Shell.h"
#include "ShopRules.h"
#include "Shorthands.h"
#include "Texts.h"
#include "battle_view.h"
#include "boot_events.h"
#include "dungeon_events.h"
#include "growth_events.h"
#include "hero_events.h"
#include "hub_events.h"
#include "item_events.h"
#include "mode_events.h"
#include "shop_events.h"
#include "social_events.h"
#include "task_events.h"

namespace {

constexpr uint16_t kTextMoreSlots = 40197;
constexpr uint16_t kTextNoRoomForHeroes = 40198;
constexpr uint16_t kTextSlotOffer = 40199;
constexpr uint16_t kTextNoMoreSlots = 40208;

const St_GameXML& prices()
{
    return *CGameXML::Instance()->getGameXML();
}

MainMenuEvents& hub()
{
    return MainMenuEvents::get();
}

/// The seam of a screen that the hub makes on first use.
template <class Events>
Events& screen(E_MainMenuLayer layer)
{
    // Has to come before `get()`, since the layer behind the seam may not have been made yet.
    hub().createChildLayer(layer);
    return Events::get();
}

HeroListEvents& heroList()
{
    return screen<HeroListEvents>(kMainLayerHeroList);
}

bool canBuyHeroSlots()
{
    // Strictly below the limit: once the count has reached it, nothing more is offered.
    return player().getHeroCashGrid() < kMostBoughtHeroSlots;
}

std::string heroSlotOffer()
{
    // Names the total after the purchase, not the gain: with 20 slots and 5 to a purchase the text
    // says 25.
    return formatText(kTextSlotOffer, prices().UnlockGrid, player().getHeroGrids() + kHeroSlotsPerPurchase);
}

/// To somebody who is short of them.
void offerMissingHeroSlots()
{
    // Uses the same kind as `offerHeroSlots`, so confirming either tip leads to the same purchase.
    openTip(textOf(kTextNoRoomForHeroes) + '\n' + heroSlotOffer(), kTipUnlockHeroGrid);
}

/// Sends a request that costs diamonds, or offers to top them up.
template <class Record>
bool buy(int64_t price, const Record& request, E_Wait_Holder holder = kWaitRequest)
{
    // Without the funds nothing is sent. True means that both the check and the sending succeeded,
    // which `finishSweep` relies on before it closes its tip.
    return checkFunds(Currency::Diamonds, price) && sendAndWait(request, holder);
}

// Start-up

void reconnect()
{
    CGameManager* game = gameManager();
    // Comes before the branch, so that both ways of connecting start from a reset sequence.
    game->resetSeqID();
    // Who logs in with a device never talks to a middle server.
    if (game->getLoginWay() == kLoginWayAccount && !MidAddressEvents::get().isRespMidServer())
        return MidAddressEvents::get().ConnectMidServer();

    // A false answer means that the scene wasn't run anew, so the screen is set going by hand
    // instead.
    if (!game->runScene(kSceneStateDownXML))
        game->getScreen(kSceneStateDownXML)->setUpdate(true, 0);
}

void downloadPatches()
{
    gameManager()->getScreen(kSceneStateResDown)->setShow(true);
}

void skipPatches()
{
    // Goes on without the patches: their tip is hidden and a notice put up before the connection
    // starts.
    CurlResDownEvents::get().setUpdateTipShow(false);
    openTip(kTextEntering, kTipNotice, kTextPleaseWait);
    DownXMLEvents::get().startConnect();
}

// Dungeons and the fight

void enterFirstDungeon()
{
    player().setTmpDungeonEnter(kFirstTutorialDungeon);
    // Outside a fight there may be no battle object yet. The request carries the same "no aid"
    // value either way.
    if (PveBattle* battle = gameManager()->getPveBattle())
        battle->SetAidPos(kNoAid);
    sendAndWait(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = kFirstTutorialDungeon, .aidPosition = kNoAid});
}

void resumeDungeon()
{
    gameManager()->setPopupShow(kPopupGameQuestion, false);
    popups()->getGameNotice()->setShow(false);
    SendLink::get().SendMsg(MSG_REQUEST_KEEP_DUNGEON{});
    // The id comes from the kept record and then selects the table row that gives the fighting
    // type. Without such a row the type stays as it was.
    player().setTmpDungeonEnter(player().getKeepDungeonStageInfo()->dungeonId);
    // A defeat leads back to where such fights begin.
    if (const T_DungeonInfo* stage = tables().getDungeonInfo(player().getTmpDungeonEnter()))
        player().setFightingType(stage->FightingType);
}

void dropDungeon()
{
    // The opposite of `resumeDungeon`: the record is forgotten here at once, and the server is
    // asked to delete its own without an answer being awaited.
    player().clearKeepDungeonInfo();
    SendLink::get().SendMsg(MSG_REQUEST_DEL_REC_DUNGEON{});
}

void buyDungeonEntry()
{
    // The id was stored with the player beforehand, because a tip can't carry one. If the tables
    // don't know it, the problem is logged and nothing is bought.
    const uint16_t id = player().getBuyDungeonID();
    if (const T_DungeonInfo* dungeon = tables().getDungeonInfo(id))
        buy(dungeon->BuyPrice, MSG_REQUEST_DUNGEON_BUY{.dungeonId = id});
    else
        engine::logProblem("there is no dungeon {} to buy an entry to", id);
}

void leaveBattle()
{
    if (BattleView::exists())
        gameManager()->getPveBattle()->Dispose();
}

void callNextWave()
{
    // Without a battle view there is neither a button to hide nor a fight to move on, so
    // confirming does nothing.
    if (!BattleView::exists())
        return;
    BattleView::get().setNextBatchBtnVisible(false);
    gameManager()->getPveBattle()->CallNextBatchEvent();
}

void buyTowerTry()
{
    // The price depends on how many tries have been bought already, so it is worked out anew at
    // each press.
    const int64_t price = towerPlayPrice(prices().ClimbTowerBuyPlayTimes, player().getClimbTowerBuyPlayTimes());
    buy(price, MSG_REQUEST_BUY_CLIMBTOWER_TIMES{.dungeonId = ClimbTowerEvents::get().getDungeonID()});
}

void finishSweep()
{
    const int price = sweepEndPrice(ClimbTowerEvents::get().getSweepLevel(), player().getClimbTowerHighestLevel());
    // The tip closes only when the request has gone out. If the price is 0 or less, or the funds
    // are short, this function leaves it open, which is why `staysOpenWhenConfirmed` lists this
    // kind.
    if (price > 0 && buy(price, MSG_REQUEST_COMPLETE_RUSH_TOWER_DUNGEON{}, kWaitTowerSweep))
        gameManager()->closeCommonTip();
}

void goToDungeons(E_Copy_Type tab)
{
    // The page is made before the button turns to it, and the tab is chosen last, through the seam
    // of that page.
    hub().createChildLayer(kMainLayerCopyMain);
    hub().actionMainBtn(MainMenuEvents::kDungeons);
    CopyMainEvents::get().setCopyType(tab);
}

// Heroes

void goToHeroList(E_HeroListState state)
{
    // Set before the page is shown or refreshed, so that it comes up in the wanted state.
    heroList().setHeroListState(state);
    if (hub().getLayerState() == kMainLayerHeroList)
        HeroListEvents::get().refresh(); // the hub doesn't switch to where it is
    else
        hub().setLayerState(kMainLayerHeroList);
}

void levelUpEvolvingHero()
{
    heroList().openIntensify(HeroEvolutionEvents::get().getTargetID());
}

// Shops, tasks, mail and friends

void buyStamina()
{
    screen<ItemShopEvents>(kMainLayerShopMain).sentBuyItemMsg(kStaminaGoods);
}

void callNewHelpers()
{
    // Paid in gold, so `buy`, which checks diamonds, can't be used.
    if (checkFunds(Currency::Gold, kGoldForNewHelpers))
        sendAndWait(MSG_REQUEST_AID_PLAYER{.refresh = 1});
}

void goToProps()
{
    hub().createChildLayer(kMainLayerItemMain);
    // Pressing Home comes before `setLayerState`, so that the item page has the last word on what
    // the hub shows.
    hub().actionMainBtn(MainMenuEvents::kHome);
    ItemMainEvents::get().SetItemMainType(ItemMainEvents::kProps);
    hub().setLayerState(kMainLayerItemMain);
}

void goToMysteryShop()
{
    hub().actionMainBtn(MainMenuEvents::kShop);
    ShopMainEvents::get().ChangeShopTitleState(ShopMainEvents::kMysteryShop);
}

void finishTask()
{
    // Only the funds are checked here. The request is left to the task screen's seam, and no task
    // id is passed to it.
    if (checkFunds(Currency::Diamonds, prices().FinishTask))
        TaskEvents::get().finishedTaskSoon();
}

void deleteMail(void (MailMainEvents::*which)())
{
    (screen<MailMainEvents>(kMainLayerMailMain).*which)();
    // The mail being read may be among those deleted, so its pop-up goes too.
    gameManager()->setPopupShow(kPopupReadMail, false);
}

void removeFriend()
{
    CFriendsManager::Instance()->RequestDelFriends();
    gameManager()->setPopupShow(kPopupFriendFunction, false);
}

} // namespace

namespace tip_actions {

void offerHeroSlots()
{
    if (canBuyHeroSlots())
        openTip(heroSlotOffer(), kTipUnlockHeroGrid, kTextMoreSlots);
    else
        openTip(kTextNoMoreSlots);
}

bool checkRoomForHeroes(int heroes)
{
    // An exact fit is enough: with 20 slots and 18 heroes there is room for 2 more, but not for 3.
    if (player().getHeroGrids() - int(player().getHeroInfoNums()) >= heroes)
        return true;
    // The answer is no even if the player then buys slots. Nothing resumes the caller, who has to
    // ask again.
    canBuyHeroSlots() ? offerMissingHeroSlots() : openTip(kTextNoRoomForHeroes);
    return false;
}

bool staysOpenWhenConfirmed(E_Tip_Type kind)
{
    return kind == kTipNetLost || kind == kTipRefreshDailyTask || kind == kTipNoAction || kind == kTipFinishSweepNow;
}

/// Without a `default`, so that the compiler names a kind that has been forgotten.
void confirm(E_Tip_Type kind)
{
    switch (kind) {
    case kTipNetLost: reconnect(); break;
    case kTipExitBattle: leaveBattle(); break;
    case kTipRename: popups()->openPopup(kPopupInitName); break;
    case kTipDelMail: deleteMail(&MailMainEvents::DellSelectMail); break;
    case kTipDelAllMail: deleteMail(&MailMainEvents::DelAllMail); break;
    case kTipDelFriend: removeFriend(); break;
    case kTipGoRecharge:
    case kTipGoRecharge2: popups()->openPopup(kPopupGameRecharge); break;
    case kTipUnlockHeroGrid:
        buy(prices().UnlockGrid, MSG_REQUEST_UNLOCK_HEROGRID{.slots = kHeroSlotsPerPurchase});
        break;
    case kTipSellHero: heroList().sentSellHeroMsg(); break;
    case kTipIntensify:
    case kTipIntensify2: heroList().sentIntensifyMsg(); break;
    case kTipRefreshDailyTask: buy(prices().ResetDailyTask, MSG_REQUEST_REFRESH_DAILY_TASK{}); break;
    case kTipBuyShopItem: buyStamina(); break;
    case kTipBuyDungeonTimes: buyDungeonEntry(); break;
    case kTipRefining: heroList().sendRefingMsg(); break;
    case kTipFinishTaskNow: finishTask(); break;
    case kTipEnterDungeon: enterFirstDungeon(); break;
    case kTipKeepDungeon: resumeDungeon(); break;
    case kTipShopExchange: MysteryShopEvents::get().sendExchangeRequest(); break;
    case kTipGetGold: GetGoldEvents::get().showInfo(); break;
    case kTipFosterGiveUp: screen<HeroFosterEvents>(kMainLayerHeroFoster).sentGiveUpMsg(); break;
    // Both update kinds act alike, here and in `cancel`: yes downloads, no connects without the
    // patches.
    case kTipResUpdate:
    case kTipResUpdateSkip: downloadPatches(); break;
    case kTipHeroRevive: BattleView::get().sendHeroReviveMsg(); break;
    case kTipNextBatch: callNextWave(); break;
    case kTipFetterCancel: heroList().sendFetterFormation(0); break;
    case kTipBuyTowerTimes: buyTowerTry(); break;
    case kTipBuyBossTimes: buy(prices().WorldBossBuyPlayTimes, MSG_REQUEST_INCREASE_WORLDBOSS_TIMES{}); break;
    case kTipRefreshAid: callNewHelpers(); break;
    case kTipFinishSweepNow: finishSweep(); break;
    case kTipTowerReset: screen<ClimbTowerEvents>(kMainLayerClimbTower).sendResetMsg(); break;
    case kTipEvolveToIntensify: levelUpEvolvingHero(); break;
    case kTipMidServerRetry: MidAddressEvents::get().ConnectMidServer(); break;
    case kTipPracticeOver: gameManager()->reLogin(); break;
    // These only tell something, or have choices in place of the button.
    case kTipNotice:
    case kTipInfo:
    case kTipHeroBagFull:
    case kTipNoAction:
    case kTipItemLack:
    case kTipSilent:
    case kTipGoDungeons:
    case kTipSweepInfo: break;
    }
}

void cancel(E_Tip_Type kind)
{
    // For other kinds a refusal has no effect beyond what the tip itself does.
    if (kind == kTipKeepDungeon)
        dropDungeon();
    else if (kind == kTipResUpdate || kind == kTipResUpdateSkip)
        skipPatches();
}

void choose(E_Tip_Type kind, int choice)
{
    if (kind == kTipHeroBagFull) {
        HeroListEvents::get().changeSceneState(HeroListEvents::kHeroes);
        // Each case returns, so none needs a `break`. A choice outside 0 to 2 matches no case and
        // does nothing more.
        switch (choice) {
        case 0: return goToHeroList(kHeroListIntensifyTarget);
        case 1: return goToHeroList(kHeroListSell);
        case 2: return canBuyHeroSlots() ? offerMissingHeroSlots() : openTip(kTextNoMoreSlots);
        }
    } else if (kind == kTipItemLack) {
        switch (choice) {
        case 0: return goToDungeons(kCopyTypeActive);
        case 1: return goToProps();
        case 2: return goToMysteryShop();
        }
    } else if (kind == kTipGoDungeons) {
        // Anything but the leftmost choice leads to the active dungeons.
        goToDungeons(choice == 0 ? kCopyTypeStory : kCopyTypeActive);
    }
}

} // namespace tip_actions
