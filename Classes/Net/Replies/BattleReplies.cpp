/*
 * Takes a fight from the server's admission to its result page. Admission sets up the heroes and
 * requests the content; the reply to that brings in the opponents and starts the fight; deaths
 * then book their drops, and the leave reply records a win and picks the hub screen to go back to.
 * BattleResultEvents gathers gold, items and heroes along the way, so it is emptied after a start
 * and before a sweep. For ordinary dungeons, the pending id kept by the player ties the entry and
 * content replies together.
 */
#include "AudioManager.h"
#include "CommonTexts.h"
#include "PveBattle.h"
#include "ReplyHelpers.h"
#include "SoundIds.h"
#include "StaticDB.h"
#include "battle_events.h"
#include "dungeon_events.h"
#include "hub_events.h"
#include "mode_events.h"
#include "task_events.h"

using namespace replies;

namespace {

constexpr uint16_t kTextCannotBeEntered = 40172;
constexpr uint16_t kTextVictoryNotSaved = 40821;

// The one state of a world dungeon reply that leads to a fight; other values are passed to the
// boss screen as the boss's state.
constexpr uint8_t kAdmitted = 1;
// Handed to the result page for a sweep, where no fight has earned a score.
constexpr uint8_t kSweepScore = 2;

// Entering

bool isPendingDungeon(uint16_t dungeon)
{
    // 0 means that nothing is pending, so it never matches, not even a pending id of 0. With 101
    // pending, 101 passes while 102 and 0 are refused.
    return dungeon != 0 && dungeon == player().getTmpDungeonEnter();
}

void refuseEntry(uint16_t dungeon, const std::string& prefix = {})
{
    const std::string text = prefix + formatText(kTextCannotBeEntered, CStaticDB::Instance()->getDungeonName(dungeon));
    // The tutorial has no screen to stay on; a new login is its way on.
    if (isTutorialDungeon(dungeon) && shell().getSceneState() != kSceneStateMainMenu)
        openTip(text, kTipNetLost);
    else
        openTip(text);
    shell().setPopupShow(kPopupStoryResume, false);
    ReadyInfoEvents::get().entryRefused();
}

/// Sets the heroes up, and waits for what they will meet.
template <class ContentRequest>
void prepareBattle(const MSG_RESP_ENTER_WORLD_DUNGEON& entry, const ContentRequest& request)
{
    PveBattle* battle = shell().getPveBattle();
    if (!battle || !battle->InitDungeonData(entry)) {
        refuseEntry(entry.dungeonId);
        return;
    }
    // The entry handler has just released the wait of the first request; this one covers the
    // content request and is released at the head of both content handlers.
    shell().registerWaitControl();
    SendLink::get().SendMsg(request);
}

void winItems(uint16_t item, uint16_t count)
{
    player().setItemNums(item, count, true);
    // The result page is told of items one at a time: a count of 3 makes three addItem() calls,
    // and a count of 0 makes none.
    for (int unit = 0; unit < count; ++unit)
        BattleResultEvents::get().addItem(item);
}

/// Gives a resumed fight back what it had won before.
void restoreDrop(const T_Drop& drop)
{
    BattleResultEvents& result = BattleResultEvents::get();
    BattleMenuEvents& counters = BattleMenuEvents::get();
    if (drop.kind == E_DropType_Gold) {
        result.addGold(int(drop.count));
        // The counter gets the figure read back from the result after the drop was added, not the
        // amount of this drop alone.
        counters.changeFallNum(result.getGoldNum(), kFallGold);
    } else if (drop.kind == E_DropType_Item && drop.id != 0) {
        // Unlike gold, an item or hero needs an id; a drop with id 0 is skipped.
        winItems(drop.id, uint16_t(drop.count));
        counters.changeFallNum(result.getItemsNum(), kFallItem);
    } else if (drop.kind == E_DropType_Hero && drop.id != 0) {
        result.addHero(drop.id);
        counters.changeFallNum(result.getHeroNum(), kFallEgg);
    }
}

// Drops

/// Where the pickups of a dead unit start and how high they jump; nothing for a unit that isn't in this fight.
std::optional<T_BattleDrop> dropOrigin(uint8_t kind, uint32_t id)
{
    PveBattle* battle = shell().getPveBattle();
    if (!battle)
        return std::nullopt;

    // Two lookups have to succeed: the unit in this fight by its id, then its table row by its
    // base id. A null from either ends in nullopt.
    const CStaticDB& tables = *CStaticDB::Instance();
    if (kind == kWireMonster) {
        // Monster pickups jump to 0.8 of the radius with the fraction cut off, so 42 gives 33;
        // props use the full radius.
        const MSG_DUNGEON_MONSTER_DB* monster = battle->GetMonsterDBByID(id);
        if (const T_MonsterInfo* info = monster ? tables.getMonsterInfo(monster->baseId) : nullptr)
            return T_BattleDrop{
                .x = float(monster->x), .y = float(monster->y), .height = uint16_t(info->OjRadius * 0.8)};
    } else {
        const MSG_DUNGEON_PROP_DB* prop = battle->GetPropDBByID(id);
        if (const T_PropInfo* info = prop ? tables.getPropInfo(prop->baseId) : nullptr)
            return T_BattleDrop{.x = float(prop->x), .y = float(prop->y), .height = info->OjRadius};
    }
    return std::nullopt;
}

void bookDrops(const MSG_RESP_DUNGEON_OBJECT_DEAD& death)
{
    // Gold goes to the result page here, whereas credit and friendship go straight to the player.
    // A currency of another kind is ignored.
    const auto amount = int32_t(death.amount);
    if (death.currency == kCurrencyGold)
        BattleResultEvents::get().addGold(amount);
    else if (death.currency == kCurrencyCredit)
        player().addCredit(amount);
    else if (death.currency == kCurrencyFriendShip)
        player().addFriendShip(amount);

    // Item and hero are tested apart from the currency, so one death can yield all three.
    if (death.itemId != 0)
        winItems(death.itemId, death.itemCount);
    if (death.heroBaseId != 0)
        BattleResultEvents::get().addHero(death.heroBaseId);
}

/// Pickups spring out when the unit's death has been played, which may be over already.
void animateDrops(const MSG_RESP_DUNGEON_OBJECT_DEAD& death, const T_BattleDrop& origin)
{
    std::vector<T_BattleDrop> drops;
    const auto add = [&](T_BattleDrop::Kind kind, uint16_t id, uint16_t count) {
        drops.push_back({origin.x, origin.y, count, origin.height, kind, id});
    };
    // Gold is drawn as a single pickup whatever its amount, while an item pickup carries its
    // count. Credit and friendship have no pickup, so a death that gave nothing else leaves the
    // list empty.
    if (death.currency == kCurrencyGold)
        add(T_BattleDrop::kGold, 0, 1);
    if (death.itemId != 0)
        add(T_BattleDrop::kItem, death.itemId, death.itemCount);
    if (death.heroBaseId != 0)
        add(T_BattleDrop::kEgg, death.heroBaseId, 1);
    if (drops.empty())
        return;

    BattleUIEvents& field = BattleUIEvents::get();
    // 0 stands for a death that hasn't been played yet: the pickups are then left with the field
    // under the unit's id. Otherwise nothing would set them off later, so they start at once.
    if (field.getMonsterDieID(death.id) == 0) {
        field.insertBattleDrop(death.id, drops);
        return;
    }
    for (const T_BattleDrop& drop : drops)
        field.callDropAction(drop);
}

// Leaving

void recordWin(uint16_t dungeon, uint8_t score)
{
    // The win is booked before the task calls below, which are handed no data and must find it
    // with the player.
    player().addDungeon({.id = dungeon, .score = int8_t(score)});
    // The main line of the tasks goes by the stages that are won.
    TeamDisplayEvents::get().setTaskTipShow();
    TaskEvents::get().refreshThreadTaskVal();
}

void returnToStory(uint16_t dungeon, uint8_t score)
{
    // The map screens are updated only for a better score: with 2 on record a 3 refreshes them,
    // while another 2 is just recorded. Without the map layer there is nothing to refresh, and the
    // win is recorded all the same.
    const bool mapExists = hub().isCreateChildLy(kMainLayerCopyMain);
    if (mapExists && score > player().getDungeonScore(dungeon)) {
        // The stage list compares with the old score; the maps count with the new one.
        auto& stages = hubScreen<DungeonNormalEvents>(kMainLayerDungeonNormal);
        stages.refreshDungeonById(dungeon, score);
        recordWin(dungeon, score);
        CopyMapEliteEvents::get().refresh();
        CopyMapNormalEvents::get().refresh(dungeon);
        stages.refreshAllStarNum();
    } else {
        recordWin(dungeon, score);
    }

    // Read once before the switch and cleared after it. A first pass leads to the world map even
    // if the stage list could be shown, so that the new world comes into view.
    const bool newWorld = CopyMapNormalEvents::get().getIsfirstpass();
    hub().setLayerState(mapExists && !newWorld ? kMainLayerDungeonNormal : kMainLayerCopyMain);
    if (newWorld)
        CopyMapNormalEvents::get().setIsfirstpass(false);
}

/// Goes home instead, and answers false, if the fight didn't come from that screen.
bool returnTo(E_MainMenuLayer screen)
{
    // Asked before the switch, so the answer tells whether the screen was there when the fight
    // ended.
    const bool exists = hub().isCreateChildLy(screen);
    hub().setLayerState(exists ? screen : kMainLayerTeamDisplay);
    return exists;
}

void returnToEvent(uint16_t dungeon)
{
    // The play count is raised here by one, and the tab and its number are refreshed from it.
    // Without the layer both steps are skipped, and returnTo() goes home.
    if (hub().isCreateChildLy(kMainLayerDungeonActive)) {
        CopyMapActiveEvents& events = CopyMapActiveEvents::get();
        events.setDungeonPlayTimes(dungeon, uint8_t(events.getDungeonPlayTimes(dungeon) + 1));
        events.refresh();
        CopyMainEvents::get().RefreshActiveNums();
    }
    returnTo(kMainLayerDungeonActive);
}

E_Fighting_Type fightingTypeOf(uint16_t dungeon)
{
    // The player's own fighting type comes first, so a world boss is recognised without its
    // dungeon row. A dungeon that has no row counts as kFightingNone.
    if (player().getFightingType() == kFightingWorldBoss)
        return kFightingWorldBoss;
    const T_DungeonInfo* info = CStaticDB::Instance()->getDungeonInfo(dungeon);
    return info ? info->FightingType : kFightingNone;
}

void showVictory(E_Fighting_Type type)
{
    BattleResultEvents::get().setEvaluateIcon(type);
    shell().setPopupShow(kPopupBattleResult, true);
    AudioManager::Instance()->StopBGMusic();
    AudioManager::Instance()->PlayAudioEffect(kSoundResult);
}

/// The hub is made ready behind the victory pop-up.
void celebrateWin(const MSG_RESP_LEAVE_DUNGEON& win)
{
    // The elite test stands last because returnTo() switches the screen as part of the condition;
    // its refresh is skipped when that led home. A type that matches no branch leaves the hub
    // alone and still gets its result page.
    const E_Fighting_Type type = fightingTypeOf(win.dungeonId);
    if (type == kFightingStory)
        returnToStory(win.dungeonId, win.score);
    else if (type == kFightingEvent)
        returnToEvent(win.dungeonId);
    else if (type == kFightingWorldBoss)
        returnTo(kMainLayerWorldBoss);
    else if (type == kFightingElite && returnTo(kMainLayerCopyMain))
        CopyMapEliteEvents::get().refresh();

    // The page is filled before showVictory() opens it.
    BattleResultEvents::get().refreshCarbonInfo(int(win.gold), int(win.exp), win.score, win.dungeonId);
    showVictory(type);
}

} // namespace

void NetWorker::_msg_Function_RespEnterDungeon(const MSG_RESP_ENTER_DUNGEON& reply)
{
    shell().unregisterWaitControl();
    // The refusal names the dungeon that the player asked for, since the id in the reply may be 0
    // or that of another one.
    if (!isPendingDungeon(reply.dungeonId)) {
        refuseEntry(player().getTmpDungeonEnter());
        return;
    }
    // The reply is recast as a world dungeon entry, so both kinds of fight share prepareBattle().
    prepareBattle({.dungeonId = reply.dungeonId,
                   .heroes = reply.heroes,
                   .aidHero = reply.aidHero,
                   .randomParam = reply.randomParam},
                  MSG_REQUEST_DUNGEON_INFO{.dungeonId = reply.dungeonId});
}

void NetWorker::_msg_Function_RespDungeonInfo(const MSG_RESP_DUNGEON_INFO& reply)
{
    shell().unregisterWaitControl();
    PveBattle* battle = shell().getPveBattle();
    // The order matters: InitMonsterData() runs last, so a reply for another dungeon is turned
    // away before it can touch the battle.
    if (!battle || !isPendingDungeon(reply.dungeonId) || !battle->InitMonsterData(reply)) {
        const uint16_t pending = player().getTmpDungeonEnter();
        refuseEntry(pending, formatString("%d,%d,", reply.dungeonId, pending));
        return;
    }

    battle->InitPropData(reply);
    // Both are read before Start(), and the drops are copied, so the loop below doesn't depend on
    // what starting the fight does to the player's kept data.
    const bool resumed = player().getKeepDungeonStageInfo()->dungeonId != 0;
    const std::vector<T_Drop> wonBefore = player().GetLastDrop();
    battle->Start();
    // Has to come before restoreDrop(), or the restored winnings would be wiped again.
    BattleResultEvents::get().resetDropNums();
    if (!resumed)
        return;

    for (const T_Drop& drop : wonBefore)
        restoreDrop(drop);
    // Cleared only once the drops are restored. A fight that isn't resumed has returned above,
    // with its kept dungeon id already 0.
    player().clearKeepDungeonInfo();
}

void NetWorker::_msg_Function_RespEnterWorldDungeon(const MSG_RESP_ENTER_WORLD_DUNGEON& reply)
{
    shell().unregisterWaitControl();
    if (reply.state == kAdmitted) {
        prepareBattle(reply, MSG_REQUEST_WORLD_DUNGEON_INFO{.bossId = reply.bossId});
        return;
    }
    auto& screen = hubScreen<WorldBossEvents>(kMainLayerWorldBoss);
    screen.setBossState(reply.state);
    screen.setHaveInfo(false); // or one refusal would keep the boss away until midnight
    hub().setLayerState(kMainLayerWorldBoss);
}

void NetWorker::_msg_Function_RespWorldDungeonInfo(const MSG_RESP_WORLD_DUNGEON_INFO& reply)
{
    shell().unregisterWaitControl();
    PveBattle* battle = shell().getPveBattle();
    if (!battle || !battle->InitWorldBossData(reply)) {
        openTip(kTextRefused);
        return;
    }
    // A boss fight has no resume step: its drops start empty, and whatever was kept of an earlier
    // dungeon is discarded.
    battle->Start();
    BattleResultEvents::get().resetDropNums();
    player().clearKeepDungeonInfo();
}

void NetWorker::_msg_Function_RespDungeonObjectDead(const MSG_RESP_DUNGEON_OBJECT_DEAD& reply)
{
    // dropOrigin() takes everything that isn't a monster for a prop, so other kinds have to be
    // stopped here.
    if (reply.kind != kWireMonster && reply.kind != kWireProp)
        return;
    // Booking doesn't depend on the animation: if the unit can't be found, the winnings still
    // count and just no pickups are shown.
    bookDrops(reply);
    if (const auto origin = dropOrigin(reply.kind, reply.id))
        animateDrops(reply, *origin);
}

void NetWorker::_msg_Function_Hero_Revive(const MSG_RESP_HERO_REVIVE& reply)
{
    // Only the lowest bit decides: 1 and 3 revive the hero, 0 and 2 drop the revive.
    if (PveBattle* battle = shell().getPveBattle())
        reply.result & 1 ? battle->CallHeroRevive() : battle->DropAcceptedRevive();
}

void NetWorker::_msg_Function_RespLeaveDungeon(const MSG_RESP_LEAVE_DUNGEON& reply)
{
    const uint16_t dungeon = reply.dungeonId;
    // The score doubles as the outcome: two values are set aside for an abandoned and a lost
    // fight, and any other is the score of a win.
    if (reply.score == MSG_RESP_LEAVE_DUNGEON::kAbandoned) {
        const PveBattle* battle = shell().getPveBattle();
        // Read before runScene() leaves the battle. A score above 0 means that the fight had been
        // won here although the server reports it as abandoned, which calls for the message below.
        const bool wasWon = battle && battle->getScore() > 0;
        hub().setLayerState(kMainLayerTeamDisplay);
        shell().runScene(kSceneStateMainMenu);
        if (wasWon)
            openTip(kTextVictoryNotSaved);
    } else if (reply.score == MSG_RESP_LEAVE_DUNGEON::kLost) {
        BattleDefeatEvents::get().refreshDefeatInfo(dungeon);
        shell().setPopupShow(kPopupBattleDefeat, true);
    } else {
        if (!isTutorialDungeon(dungeon)) {
            celebrateWin(reply);
        } else if (dungeon == kLastTutorialDungeon) {
            recordWin(dungeon, reply.score);
            player().isFinishInitSel() ? enterHub() : offerFirstHero();
        } else {
            recordWin(dungeon, reply.score);
            shell().runScene(kSceneStateNone);
            enterTutorialDungeon(dungeon + 1);
            return; // The overlay stays up until that dungeon's reply.
        }
    }
    shell().unregisterWaitControl();
}

/// A sweep wins a stage without a fight.
void NetWorker::_msg_Function_Clean_Out(const MSG_RESP_CLEAN_OUT& reply)
{
    if (reply.dungeonId == 0)
        return;

    BattleResultEvents& result = BattleResultEvents::get();
    result.resetDropNums(); // those of a fight that wasn't won are still there
    // Items and heroes share one index, so heroBaseIds has to be at least as long as itemIds. An
    // id of 0 is an empty place in either.
    for (size_t i = 0; i < reply.itemIds.size(); ++i) {
        if (reply.itemIds[i] != 0)
            result.addItem(reply.itemIds[i]);
        if (reply.heroBaseIds[i] != 0)
            result.addHero(reply.heroBaseIds[i]);
    }
    result.refreshCarbonInfo(int(reply.gold), int(reply.exp), kSweepScore, reply.dungeonId);
    // Set before the pop-up opens, like the figures above it.
    result.setCleanOut(true);
    showVictory(kFightingStory);
}
