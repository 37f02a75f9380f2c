/*
 * Checks whether the player can enter or sweep a stage and starts the way there. `challengeStage`
 * hands the stage to `CReadyInfo` and the fighting type to the player model before it goes on to
 * the helpers, while `sweepStage` sends its request at once. The stored fighting type later
 * decides which request `CReadyInfo` sends and where `returnToStages` leads, so it has to be set
 * before the screen changes.
 */
#include "StageEntry.h"

#include "DungeonRecords.h"
#include "MainMenu.h"
#include "Player.h"
#include "ReadyInfo.h"
#include "RewardIcons.h"
#include "ScreenHelpers.h"
#include "Shell.h"
#include "ShopRules.h"
#include "StaticDB.h"
#include "Texts.h"
#include "Utilities.h"
#include "battle_events.h"
#include "dungeon_events.h"

namespace {

constexpr uint16_t kTextBagFull = 40224;
constexpr uint16_t kTextNoStamina = 40225;
constexpr uint16_t kTextBuyPlay = 40231;
constexpr uint16_t kTextNoPlayLeft = 40237;
constexpr uint16_t kTextSweepNeeds = 40752;

// Like `checkFunds`, each of these opens a tip when its answer is no.

bool checkEventPlays(const T_DungeonInfo& stage)
{
    if (eventPlaysLeft(stage) > 0)
        return true;
    // The answer stays false even if a play is for sale, because nothing has been bought yet.
    offerEventPlay(stage, kTextNoPlayLeft);
    return false;
}

bool checkHeroRoom()
{
    // Asks for at least one free place: 49 heroes with 50 places pass, 50 with 50 don't.
    if (CPlayer::Instance()->getHeroInfoNums() < CPlayer::Instance()->getHeroGrids())
        return true;
    openTip(kTextBagFull, kTipHeroBagFull);
    return false;
}

bool checkStamina(const T_DungeonInfo& stage)
{
    if (CPlayer::Instance()->getManual() >= stage.Manual)
        return true;
    const T_ShopInfo* offer = CStaticDB::Instance()->getShopInfo(kStaminaGoods);
    // If the shop lacks the offer, the tip still opens, with zeros for amount and price.
    openTip(formatText(kTextNoStamina, offer ? offer->GoodsNum : 0, offer ? offer->Price : 0), kTipBuyShopItem);
    return false;
}

bool checkSweepItem(const T_DungeonInfo& stage)
{
    if (CPlayer::Instance()->getItemNums(stage.SweepItemID) > 0)
        return true;
    openTip(formatText(kTextSweepNeeds, rewardName(Reward::Item, stage.SweepItemID)), kTipSweepInfo);
    return false;
}

E_Fighting_Type fightingTypeOf(E_Copy_Type tab)
{
    return tab == kCopyTypeActive ? kFightingEvent : tab == kCopyTypeElite ? kFightingElite : kFightingStory;
}

/// The answer to the request opens the same screen.
void chooseHelper()
{
    // Until the cool-down ends, the helpers that the player model already has are offered; after
    // that, new ones are requested first.
    if (GetCurTime(kTimeEpoch) < CPlayer::Instance()->getAidCoolDownTime())
        turnTo(kMainLayerReinSel);
    else
        sendAndWait(MSG_REQUEST_AID_PLAYER{});
}

} // namespace

bool challengeStage(uint16_t stage, E_Copy_Type tab)
{
    const T_DungeonInfo* row = CStaticDB::Instance()->getDungeonInfo(stage);
    // The chain stops at the first failure, so at most one tip opens. Plays are counted only for a
    // stage chosen among the events.
    if (!row || (tab == kCopyTypeActive && !checkEventPlays(*row)) || !checkHeroRoom() || !checkStamina(*row))
        return false;

    // Written only after all checks, so a refused challenge leaves the earlier choice as it was.
    mainMenu()->getReadyInfo()->setRealSelId(stage);
    CPlayer::Instance()->setFightingType(fightingTypeOf(tab));
    chooseHelper();
    return true;
}

int eventPlaysLeft(const T_DungeonInfo& stage)
{
    const CopyMapActiveEvents& events = CopyMapActiveEvents::get();
    // With 2 plays a day, 1 bought and 2 used, 1 is left. The lower bound keeps the count from
    // going below zero.
    return std::max(stage.DayTimes + events.getDungeonBuyTimes(stage.ID) - events.getDungeonPlayTimes(stage.ID), 0);
}

void offerEventPlay(const T_DungeonInfo& stage, uint16_t soldOutText)
{
    const int limit = CStaticDB::Instance()->getPlayerAttLimit(kAttLimitDungeonTimes, stage.ID);
    const int forSale = limit - CopyMapActiveEvents::get().getDungeonBuyTimes(stage.ID);
    if (forSale <= 0)
        return openTip(soldOutText);
    // The tip receives just a text and a kind, so the stage that the purchase is for is left in
    // the player model.
    CPlayer::Instance()->setBuyDungeonID(stage.ID);
    openTip(formatText(kTextBuyPlay, stage.BuyPrice, forSale), kTipBuyDungeonTimes);
}

void sweepStage(uint16_t stage)
{
    const T_DungeonInfo* row = CStaticDB::Instance()->getDungeonInfo(stage);
    if (!row || !checkHeroRoom() || !checkStamina(*row) || !checkSweepItem(*row))
        return;

    CPlayer::Instance()->setFightingType(kFightingStory); // after a boss, the victory would bear its name
    BattleResultEvents::get().refreshBattleInfo();
    sendAndWait(MSG_REQUEST_RUSH_DUNGEON{.dungeonId = stage});
}

void returnToStages()
{
    switch (CPlayer::Instance()->getFightingType()) {
    case kFightingElite: return turnTo(kMainLayerCopyMain);
    case kFightingEvent: return turnTo(kMainLayerDungeonActive);
    case kFightingWorldBoss: return turnTo(kMainLayerWorldBoss);
    default: return turnTo(kMainLayerDungeonNormal);
    }
}
