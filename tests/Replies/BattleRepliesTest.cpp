/*
 * Feeds encoded server replies to the client and checks their effect on the fight, the player and
 * the screens. Hub and Field play the screens: they answer what the reply code asks and record
 * what it tells them. A fight starts in a fixed order: the chosen dungeon is noted, entry is
 * requested, the entry reply arrives, then the content. beginFight goes through all of it, and
 * leave ends a fight with a score. The listeners live for a whole test, so loops reset what they
 * compare.
 */
#include "OfflineFight.h"
#include "ReplyTest.h"
#include "battle_events.h"
#include "boot_events.h"
#include "dungeon_events.h"
#include "hub_events.h"

namespace {

constexpr uint16_t kStage = 101;

struct Hub : MainMenuEvents, DungeonNormalEvents, CopyMapNormalEvents {
    bool isCreateChildLy(E_MainMenuLayer child) const override { return children.contains(child); }
    void setLayerState(E_MainMenuLayer child) override { layer = child; }
    bool getIsfirstpass() const override { return newWorld; }
    void refreshDungeonById(uint16_t dungeon, uint8_t) override { refresh(dungeon); }
    // Notes the score the player holds at the moment of the call, which reveals whether the event
    // came before or after the new score was stored.
    void refresh(uint16_t dungeon) override { scoresSeen.push_back(CPlayer::Instance()->getDungeonScore(dungeon)); }

    std::set<E_MainMenuLayer> children;
    E_MainMenuLayer layer = kMainLayerNone;
    bool newWorld = false;
    std::vector<int> scoresSeen;
};

struct Field : BattleUIEvents, BattleResultEvents, BattleMenuEvents {
    // Returning 0 tells the caller that the death has not been shown yet, so its drops have to
    // wait.
    uint32_t getMonsterDieID(uint32_t id) override { return deathPlayed ? id : 0; }
    void callDropAction(const T_BattleDrop& drop) override { played.push_back(drop); }
    void insertBattleDrop(uint32_t, const std::vector<T_BattleDrop>& drops) override { kept = drops; }
    void resetDropNums() override { items = 0; }
    void addItem(uint16_t) override { ++items; }
    int getItemsNum() const override { return items; }
    void changeFallNum(int total, E_Fall_Type kind) override { counters[kind] = total; }

    bool deathPlayed = false;
    std::vector<T_BattleDrop> played;
    std::vector<T_BattleDrop> kept;
    int items = 0;
    std::map<E_Fall_Type, int> counters;
};

struct BattleReplies : ReplyTest {
    static MessageBytes entry(uint16_t dungeon)
    {
        return encode(
            MSG_RESP_ENTER_DUNGEON{.dungeonId = dungeon, .heroes = makeEnterRecord(dungeon, kOfflineTeam).heroes});
    }

    MSG_RESP_DUNGEON_INFO content() const
    {
        return makeDungeonContent(*tables->getDungeonInfo(kStage), ObjectIds::Distinct, *CStaticDB::Instance());
    }

    void askToEnter()
    {
        // Replies are checked against this id, so it has to be set before the request goes out.
        player().setTmpDungeonEnter(kStage);
        ask<MSG_REQUEST_ENTER_DUNGEON>();
    }

    void beginFight()
    {
        askToEnter();
        receive(entry(kStage));
        receive(encode(content()));
        // Discards what was sent on the way in, so that a test sees only its own requests.
        requests();
    }

    void leave(uint16_t dungeon, uint8_t score)
    {
        ask<MSG_REQUEST_LEAVE_DUNGEON>();
        receive(encode(MSG_RESP_LEAVE_DUNGEON{.dungeonId = dungeon, .score = score}));
    }

    uint16_t firstDungeonOf(E_Fighting_Type type) const
    {
        for (const T_DungeonInfo& dungeon : tables->getDungeonInfos())
            if (dungeon.FightingType == type && dungeon.ID > 4)
                return dungeon.ID;
        // Id 0 is no dungeon; it is returned when the table has none of that type.
        return 0;
    }

    Hub hub;
    Field field;
};

TEST_F(BattleReplies, AnEntryThatCannotBePlayedIsRefusedAndLeavesNoOverlay)
{
    // No dungeon at all, a different one than requested, and the right one without heroes.
    for (const MessageBytes& reply :
         {entry(0), entry(kStage + 1), encode(MSG_RESP_ENTER_DUNGEON{.dungeonId = kStage})}) {
        shell.tips.clear();
        askToEnter();
        receive(reply);
        // The tip names the dungeon the player chose, whatever id the reply carried.
        EXPECT_THAT(shell.tips, ElementsAre(formatText(40172, tables->getDungeonName(kStage))));
        EXPECT_THAT(requests(), IsEmpty());
        EXPECT_FALSE(waiting());
    }
}

TEST_F(BattleReplies, ContentWithoutMonstersOrOfAnotherDungeonStartsNoFight)
{
    // Complete content with monsters, but for dungeon 102 while 101 was entered.
    MSG_RESP_DUNGEON_INFO foreign = content();
    foreign.dungeonId = kStage + 1;
    for (const MSG_RESP_DUNGEON_INFO& reply : {foreign, MSG_RESP_DUNGEON_INFO{.dungeonId = kStage}}) {
        askToEnter();
        receive(entry(kStage));
        // A valid entry does not end the wait; the overlay stays until the content has been dealt
        // with.
        EXPECT_TRUE(waiting());
        receive(encode(reply));
        EXPECT_EQ(battle.GetState(), kPveStateNone);
        // The tip gives the received id first and the expected one second, such as 102,101.
        EXPECT_THAT(shell.tips.back(), testing::StartsWith(std::to_string(reply.dungeonId) + ",101,"));
        EXPECT_FALSE(waiting());
    }
}

TEST_F(BattleReplies, RepliesOutOfOrderOrOnceMoreLeaveTheFightAlone)
{
    askToEnter();
    // Content that arrives before any entry reply must not start a fight.
    receive(encode(content()));
    EXPECT_EQ(battle.GetState(), kPveStateNone);

    beginFight();
    // Moves the fight past its start, so that a restart by one of the repeated replies would show
    // as a changed state.
    battle.SetState(kPveStateHeroAtkReady);
    receive(entry(kStage));
    receive(encode(content()));
    receive(encode(MSG_RESP_LEAVE_DUNGEON{.dungeonId = 1, .score = 3}));
    EXPECT_EQ(battle.GetState(), kPveStateHeroAtkReady);
    EXPECT_THAT(shell.scenes, IsEmpty());
}

TEST_F(BattleReplies, AResumedFightGetsItsDropsBack)
{
    const MSG_RESP_PLAYER_DATA_KEEP_DUNGEON kept{.stage = {.dungeonId = kStage, .batch = 1, .round = 3},
                                                 .heroes = {{{.id = 1, .hp = 10}}}};
    // Only item drops count, and only the low 16 bits of their number: 3 from the first and 2 from
    // the last make 5, while the 9 in the middle is of another kind.
    receive(encode(kept, {{E_DropType_Item, 2006, 3}, {2, 2006, 9}, {E_DropType_Item, 2006, 0xFFFF0002}}));
    player().setTmpDungeonEnter(kStage);
    // Resuming has its own request but is answered by the same entry and content replies as a new
    // fight.
    ask<MSG_REQUEST_KEEP_DUNGEON>();
    receive(entry(kStage));
    receive(encode(content()));

    EXPECT_EQ(battle.GetBatch(), 1);
    EXPECT_EQ(field.counters[kFallItem], 5);
    EXPECT_EQ(player().getItemNums(2006), 5);
    // Once resumed, the kept fight is used up and cannot be offered again.
    EXPECT_EQ(player().getKeepDungeonStageInfo()->dungeonId, 0);
}

TEST_F(BattleReplies, DropsWaitForTheDeathToBePlayedAndAreBookedEvenWithoutIt)
{
    beginFight();
    const MSG_DUNGEON_MONSTER_DB monster = content().monsters[0][0];
    MSG_RESP_DUNGEON_OBJECT_DEAD death{.kind = kWireMonster,
                                       .id = monster.id,
                                       .currency = kCurrencyCredit,
                                       .amount = 5,
                                       .itemId = 2006,
                                       .itemCount = 2};
    receive(encode(death));
    // The death has not been shown yet, so the drop is stored for later, at the monster's place
    // and at four fifths of its radius.
    ASSERT_EQ(field.kept.size(), 1u);
    EXPECT_EQ(field.kept[0].y, monster.y);
    EXPECT_EQ(field.kept[0].height, tables->getMonsterInfo(monster.baseId)->OjRadius * 4 / 5);

    field.deathPlayed = true;
    receive(encode(death));
    // No monster has this id, so there is nothing to play, but the credit is still paid.
    death.id = 9999;
    receive(encode(death));
    death.kind = kWireHero;
    receive(encode(death));
    EXPECT_EQ(field.played.size(), 1u);
    // Three monster deaths pay 5 each; the hero's death pays nothing.
    EXPECT_EQ(player().getCredit(), 15);
}

TEST_F(BattleReplies, ASweepDoesNotListWhatALostFightHadWon)
{
    beginFight();
    receive(encode(MSG_RESP_DUNGEON_OBJECT_DEAD{.kind = kWireMonster, .itemId = 2006, .itemCount = 2}));
    leave(kStage, 0);
    receive(encode(MSG_RESP_CLEAN_OUT{.dungeonId = kStage, .itemIds = {2007}}));
    // Only 2007 from the sweep is listed; the 2006 won in the lost fight must have been cleared
    // first.
    EXPECT_EQ(field.items, 1);
}

TEST_F(BattleReplies, TheVerdictDecidesWhatThePlayerSeesNext)
{
    struct Case {
        uint16_t dungeon;
        uint8_t score;
        std::set<E_MainMenuLayer> children;
        E_MainMenuLayer layer;
        // Cases that do not name their popups expect the result window.
        std::map<E_Popup, bool> popups = {{kPopupBattleResult, true}};
    };
    // A score of 255 goes straight to the team screen without a popup, and 0 opens the defeat
    // window. From 1 upwards the kind of dungeon and the screens already open decide the next
    // screen. 60000 stands for a dungeon without a table entry: it still gets its result window
    // but no change of screen.
    const Case cases[] = {
        {kStage, 255, {}, kMainLayerTeamDisplay, {}},
        {kStage, 0, {}, kMainLayerNone, {{kPopupBattleDefeat, true}}},
        {kStage, 1, {}, kMainLayerCopyMain},
        {kStage, 7, {kMainLayerCopyMain}, kMainLayerDungeonNormal},
        {firstDungeonOf(kFightingElite), 1, {kMainLayerCopyMain}, kMainLayerCopyMain},
        {firstDungeonOf(kFightingElite), 1, {}, kMainLayerTeamDisplay},
        {firstDungeonOf(kFightingEvent), 1, {kMainLayerDungeonActive}, kMainLayerDungeonActive},
        {firstDungeonOf(kFightingTower), 1, {}, kMainLayerNone},
        {60000, 1, {}, kMainLayerNone},
    };
    for (const Case& verdict : cases) {
        SCOPED_TRACE(testing::Message() << verdict.dungeon << " with " << int(verdict.score));
        hub.children = verdict.children;
        hub.layer = kMainLayerNone;
        shell.popups.clear();
        leave(verdict.dungeon, verdict.score);
        EXPECT_EQ(hub.layer, verdict.layer);
        EXPECT_EQ(shell.popups, verdict.popups);
        EXPECT_FALSE(waiting());
    }
}

TEST_F(BattleReplies, TheStageListSeesTheOldScoreAndTheMapTheNewOne)
{
    hub.children = {kMainLayerCopyMain};
    hub.newWorld = true;
    player().addDungeon({.id = kStage, .score = 1});
    leave(kStage, 3);
    leave(kStage, 2);
    // The first event still sees 1 and the second sees 3, so the new score is stored between them.
    // The later result of 2 is no improvement and triggers neither event.
    EXPECT_THAT(hub.scoresSeen, ElementsAre(1, 3));
    EXPECT_EQ(player().getDungeonScore(kStage), 3);
    // With a new world opened the map is shown; without one, the same open screens lead to the
    // stage list.
    EXPECT_EQ(hub.layer, kMainLayerCopyMain);
}

TEST_F(BattleReplies, TheTutorialLeadsFromDungeonToDungeonToTheFirstHeroAndHome)
{
    struct Choice : InitSelPetEvents {
        uint8_t getSelIdx() const override { return 2; }
    } choice;

    leave(3, 2);
    // Leaving dungeon 3 requests dungeon 4 without any action by the player; the id stands at byte
    // 4, right after the header.
    EXPECT_THAT(requests(), ElementsAre(Wire(10501, 15).u16(4, 4).u8(6, 255).bytes));
    EXPECT_TRUE(waiting());

    // The last tutorial dungeon leads to the choice of a hero, so no result window may open over
    // it.
    leave(4, 1);
    EXPECT_THAT(shell.popups, IsEmpty());
    ask<MSG_REQUEST_ACCEPT_TASK>();
    receive(encode(MSG_RESP_ACCEPT_TASK{.taskId = kStarterHeroTask}));
    // The index comes from the choice screen at the moment the accepted task is answered.
    EXPECT_EQ(request<MSG_REQUEST_COMPLETE_TASK>().starterIndex, 2);
    receive(encode(MSG_RESP_COMPLETE_TASK{.taskId = kStarterHeroTask}));

    EXPECT_THAT(shell.scenes, ElementsAre(kSceneStateNone, kSceneStateInitSelPet, kSceneStateMainMenu));
    EXPECT_TRUE(player().isFinishInitSel());
    EXPECT_FALSE(waiting());
}

} // namespace
