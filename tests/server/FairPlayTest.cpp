/*
 * Plays through the game's rules as a client would and checks that the server grants no more than
 * they allow. A test prepares an account in a line of text, sends requests through the helpers,
 * and compares the answers and the values pushed to the client. Logging in again on the same
 * device shows what has been kept. The clock stands still unless a test moves it, so stamina,
 * daily limits and rewards can be checked to the second.
 */
#include "ServerTest.h"

using namespace testing;

namespace {

constexpr int64_t kDay = 24 * 60 * 60;

class FairPlay : public ServerTest {
protected:
    // A refusal is answered too, but with another stage number, 0 for instance.
    static bool enters(RawClient& client, uint16_t stage)
    {
        return client.ask<MSG_RESP_ENTER_DUNGEON>(MSG_REQUEST_ENTER_DUNGEON{.dungeonId = stage}).dungeonId == stage;
    }

    // A score of 0 is a lost fight and 3 is the best win.
    static MSG_RESP_LEAVE_DUNGEON leave(RawClient& client, uint16_t stage, int8_t score)
    {
        return client.ask<MSG_RESP_LEAVE_DUNGEON>(MSG_REQUEST_LEAVE_DUNGEON{.dungeonId = stage, .score = score});
    }

    /// Reports each monster of these waves dead, twice.
    static std::vector<MSG_RESP_DUNGEON_OBJECT_DEAD> kill(RawClient& client, uint16_t stage, std::vector<int> waves)
    {
        // The ids of the monsters belong to the fight that is going on, so a stage has to be
        // entered first.
        const auto field = client.ask<MSG_RESP_DUNGEON_INFO>(MSG_REQUEST_DUNGEON_INFO{.dungeonId = stage});
        for (int wave : waves) {
            for (const auto& monster : field.monsters[wave]) {
                const MSG_DUNGEON_ROUND_DB blow{kWireMonster, monster.id, -1'000'000};
                // The same blow stands twice in one report; a monster that is dead already mustn't
                // die and drop again.
                client.send(MSG_REQUEST_DUNGEON_ROUND_RET{.count = 2, .changes = {blow, blow}});
            }
        }
        return client.all<MSG_RESP_DUNGEON_OBJECT_DEAD>();
    }
};

} // namespace

TEST_F(FairPlay, TheFirstEvening)
{
    RawClient& client = logIn();
    EXPECT_THAT(client.rows<MSG_RESP_PLAYER_DATA_HERO>(), SizeIs(4));
    EXPECT_FALSE(enters(client, 1)) << "nobody stands in the formation";
    // Hero 2 can't stand in two places, and hero 5 of the next line isn't owned: the account has
    // four.
    EXPECT_EQ(client.ask<MSG_RESP_FORMATION_HERO>(MSG_REQUEST_FORMATION_HERO{.heroes = {1, 2, 2, 4}}).result, 0);
    EXPECT_EQ(client.ask<MSG_RESP_FORMATION_HERO>(MSG_REQUEST_FORMATION_HERO{.heroes = {1, 2, 3, 5}}).result, 0);
    EXPECT_EQ(client.ask<MSG_RESP_FORMATION_HERO>(MSG_REQUEST_FORMATION_HERO{.heroes = {1, 2, 3, 4}}).result, 1);

    // A stage pays its experience once: 20, then 0 for the repetition, then 20 for the next. The
    // 40 together reach level 2.
    for (const auto& [stage, exp] : {std::pair<uint16_t, uint32_t>{1, 20}, {1, 0}, {2, 20}}) {
        ASSERT_TRUE(enters(client, stage));
        EXPECT_EQ(leave(client, stage, 3).exp, exp);
    }
    EXPECT_EQ(client.pushed(Value::kLevel), 2);
    // The new level adds 20 to the 61 of the start, and the three fights of the tutorial have cost
    // nothing.
    EXPECT_EQ(client.pushed(Value::kManual), 61 + 20);

    const MSG_REQUEST_COMPLETE_TASK choice{.taskId = kStarterHeroTask, .starterIndex = 2};
    EXPECT_EQ(client.ask<MSG_RESP_COMPLETE_TASK>(choice).taskId, kStarterHeroTask);
    const auto pushed = client.all<MSG_RESP_UPDATE_HERO>();
    ASSERT_EQ(pushed.size(), 2u) << "the chosen hero, and a fifth";
    const MSG_HERO_DB chosen = pushed.front().hero;
    // The chosen hero comes under id 4, which the account had from the start, so it takes that
    // place and isn't added.
    EXPECT_THAT((std::array<uint32_t, 3>{chosen.id, chosen.baseId, chosen.level}), ElementsAre(4, 38, 3));
    // The same choice a second time is refused with task 0.
    EXPECT_EQ(client.ask<MSG_RESP_COMPLETE_TASK>(choice).taskId, 0);

    // The quotation mark and the semicolon must be stored as plain text. For names 0 means
    // accepted, unlike the formation's result above: the second player asks for the same name and
    // gets 1.
    const MSG_REQUEST_PLAYER_NAME name{.name = "Wren\";drop"};
    EXPECT_EQ(client.ask<MSG_RESP_PLAYER_NAME>(name).result, 0);
    EXPECT_EQ(logIn("", "tablet").ask<MSG_RESP_PLAYER_NAME>(name).result, 1);
}

TEST_F(FairPlay, AStageNeedsThoseBeforeItStaminaAndRoom)
{
    // Most cases come in pairs on both sides of a limit: 5 stamina is enough and 4 isn't, an
    // island opens with stage 108 and not with 107, and 29 further heroes leave room where 30
    // don't.
    const std::tuple<std::string, uint16_t, bool> cases[] = {{"tutorial done;stamina 5", 101, true},
                                                             {"tutorial done;stamina 4", 101, false},
                                                             {"tutorial done", 102, false},
                                                             {"tutorial done;stages 101 107 1", 201, false},
                                                             {"tutorial done;stages 101 108 1", 201, true},
                                                             {"tutorial done", 10000, false},
                                                             {"tutorial done;hero 32 1 29", 101, true},
                                                             {"tutorial done;hero 32 1 30", 101, false}};
    // The number of clients serves as the device name, so each case starts with a new account.
    for (const auto& [prepared, stage, isOpen] : cases)
        EXPECT_EQ(enters(logIn(prepared, std::to_string(clients.size()).c_str()), stage), isOpen) << prepared;
}

TEST_F(FairPlay, DropsAddUpToTheStagesGoldAndBelongToAWinnerOnly)
{
    for (const int8_t score : {3, 0}) {
        RawClient& client = logIn("tutorial done;stages 101 107 1;gold 0", score ? "winner" : "loser");
        ASSERT_TRUE(enters(client, 108));
        const auto drops = kill(client, 108, {0, 1, 2});
        // One drop for each of the twelve monsters in the three waves, although every death was
        // reported twice.
        ASSERT_THAT(drops, SizeIs(12));

        uint32_t gold = 0;
        size_t eggs = 0;
        std::set<uint16_t> items;
        for (const auto& drop : drops) {
            gold += drop.amount;
            eggs += drop.heroBaseId != 0;
            if (drop.itemId != 0)
                items.insert(drop.itemId);
        }
        // With no item among the drops, the checks on items below would hold for nothing.
        ASSERT_THAT(items, Not(IsEmpty())) << "a boss always drops one";

        // The winner's gold is exactly the sum of what the monsters dropped; the loser gets none.
        EXPECT_EQ(leave(client, 108, score).gold, score ? gold : 0);
        // -1 stands for a value that was never pushed.
        EXPECT_EQ(client.pushed(Value::kGold), score ? int32_t(gold) : -1);
        // Stamina is paid by winner and loser alike.
        EXPECT_EQ(client.pushed(Value::kManual), 61 - 5);
        EXPECT_THAT(client.all<MSG_RESP_UPDATE_HERO>(), SizeIs(score ? eggs : 0));
        // Only the loser is sent the items again, because the client has added them during the
        // fight and has to be put right.
        EXPECT_THAT(client.all<MSG_RESP_UPDATE_ITEM>(), SizeIs(score ? 0 : items.size()))
            << "the client has counted them";
        EXPECT_THAT(logIn("", score ? "winner" : "loser").rows<MSG_RESP_PLAYER_DATA_ITEM>(), SizeIs(items.size()));
    }
}

TEST_F(FairPlay, AKeptFightGoesOnFromItsWaveOrIsGivenUp)
{
    RawClient& first = logIn("tutorial done");
    // A helper can be taken along only after this session has asked for the list.
    first.ask<MSG_RESP_AID_PLAYER>(MSG_REQUEST_AID_PLAYER{});
    const MSG_AID_DB helper = first.rows<MSG_RESP_AID_PLAYER>().at(0);
    const MSG_REQUEST_ENTER_DUNGEON entry{.dungeonId = 101, .aidPosition = 1, .aidUserId = helper.userId};
    first.ask<MSG_RESP_ENTER_DUNGEON>(entry);
    const auto early = kill(first, 101, {0});
    // Keeps the fight at its second wave, since batches count from 0. The kill that follows comes
    // after this point and isn't part of what is kept.
    first.send(MSG_REQUEST_RECORD_DUNGEON{.stage = {.dungeonId = 101, .batch = 1, .round = 4}});
    kill(first, 101, {1});

    RawClient& second = logIn();
    EXPECT_EQ(second.last<MSG_RESP_PLAYER_DATA_KEEP_DUNGEON>().stage.round, 4);
    EXPECT_EQ(second.last<MSG_RESP_PLAYER_DATA_KEEP_DUNGEON>().replacedPosition, 1);
    // The kept drops hold one of gold for each monster of the first wave and nothing from the
    // second.
    EXPECT_THAT(second.rows<MSG_RESP_PLAYER_DATA_KEEP_DUNGEON>(),
                Contains(Truly([](const T_Drop& drop) { return drop.kind == E_DropType_Gold; })).Times(early.size()));
    // Going on is answered like an entry, and the helper has to be the one who was there before.
    EXPECT_EQ(second.ask<MSG_RESP_ENTER_DUNGEON>(MSG_REQUEST_KEEP_DUNGEON{}).aidHero.baseId, helper.baseId.get());
    // Both waves are reported, but only the second still counts. Without that, keeping and
    // resuming would be a way to collect the same loot again.
    EXPECT_THAT(kill(second, 101, {0, 1}), SizeIs(3)) << "the first wave has dropped already";

    RawClient& third = logIn();
    // Giving the fight up doesn't bring its stamina back.
    third.send(MSG_REQUEST_DEL_REC_DUNGEON{});
    EXPECT_EQ(third.pushed(Value::kManual), 61 - 5);
    // The new session hasn't asked for helpers, so even one known from before is refused, and the
    // entry with him.
    EXPECT_EQ(third.ask<MSG_RESP_ENTER_DUNGEON>(entry).dungeonId, 0) << "that helper is not on offer";
    EXPECT_EQ(logIn().last<MSG_RESP_PLAYER_DATA_KEEP_DUNGEON>().stage.dungeonId, 0);
}

TEST_F(FairPlay, AHelperPaysOnlyForAFightThatHasCostItsStamina)
{
    RawClient& client = logIn("tutorial done;friendship 0");
    client.ask<MSG_RESP_AID_PLAYER>(MSG_REQUEST_AID_PLAYER{});
    const std::vector<MSG_AID_DB> helpers = client.rows<MSG_RESP_AID_PLAYER>();
    const auto enterWith = [&](uint16_t stage, const MSG_AID_DB& helper) {
        const MSG_REQUEST_ENTER_DUNGEON entry{.dungeonId = stage, .aidPosition = 1, .aidUserId = helper.userId};
        EXPECT_EQ(client.ask<MSG_RESP_ENTER_DUNGEON>(entry).dungeonId, stage);
    };
    // This stage costs no stamina, so its helper brings nothing.
    enterWith(1, helpers.at(0));
    leave(client, 1, 0);
    enterWith(101, helpers.at(1));
    // Replaces the fight of the line before, which had cost nothing yet. Only this last one is
    // kept, resumed and paid for.
    enterWith(101, helpers.at(2));
    client.send(MSG_REQUEST_RECORD_DUNGEON{.stage = {.dungeonId = 101, .batch = 1}});

    RawClient& again = logIn();
    again.ask<MSG_RESP_ENTER_DUNGEON>(MSG_REQUEST_KEEP_DUNGEON{});
    leave(again, 101, 0);
    // One payment of 5: neither the two earlier entries nor the resumption adds another.
    EXPECT_EQ(again.pushed(Value::kFriendShip), 5);
}

TEST_F(FairPlay, AFightIsNotKeptAtAWaveThatHasDroppedItsLoot)
{
    RawClient& client = logIn("tutorial done");
    ASSERT_TRUE(enters(client, 101));
    kill(client, 101, {0, 1});
    // Batch 1 is the second wave, which is dead by now. Kept there, the fight would let it drop a
    // second time.
    client.send(MSG_REQUEST_RECORD_DUNGEON{.stage = {.dungeonId = 101, .batch = 1}});
    // Takes the expected complaint out of the log.
    EXPECT_THAT(std::exchange(log.problems, {}), SizeIs(1));
    EXPECT_EQ(client.ask<MSG_RESP_ENTER_DUNGEON>(MSG_REQUEST_KEEP_DUNGEON{}).dungeonId, 0);
}

TEST_F(FairPlay, TheBossPaysForNoMoreDamageThanItHasHealth)
{
    RawClient& client = logIn("tutorial done");
    client.ask<MSG_RESP_ENTER_WORLD_DUNGEON>(
        MSG_REQUEST_ENTER_WORLD_DUNGEON{.dungeonId = 6001, .bossId = 1, .aidPosition = kNoAid});
    const auto field = client.ask<MSG_RESP_WORLD_DUNGEON_INFO>(MSG_REQUEST_WORLD_DUNGEON_INFO{.bossId = 1});
    // The largest blow that fits. Its opposite doesn't fit into 32 bits, so the damage has to be
    // limited without simply turning the sign.
    const MSG_DUNGEON_ROUND_DB blow{kWireMonster, field.boss.id, INT32_MIN};
    client.send(MSG_REQUEST_DUNGEON_ROUND_RET{.reporterKind = kWireHero, .count = 1, .changes = {blow}});
    // One gold for 20 points of damage, rounded down, counted up to the boss's health. The score
    // of 0 doesn't matter here.
    EXPECT_EQ(leave(client, 6001, 0).gold, field.boss.hp / 20);
}

TEST_F(FairPlay, RevivesGetDearerAndEndWithTheVipLimitOrThePurse)
{
    RawClient& client = logIn("tutorial done;gold 4999;diamonds 100");
    ASSERT_TRUE(enters(client, 101));
    // The client states how many revives came before, and the price follows from that number.
    const auto revive = [&](bool withGold, uint8_t before) {
        return client
            .ask<MSG_RESP_HERO_REVIVE>(
                MSG_REQUEST_RESURGENCE{.heroId = 1, .withGold = withGold, .revivesBefore = before})
            .result;
    };
    EXPECT_EQ(revive(true, 0), 0);
    // The refused attempt with gold doesn't count, so this is still the first revive.
    EXPECT_EQ(revive(false, 0), 1);
    EXPECT_EQ(revive(false, 1), 1);
    // Two revives have cost 30 diamonds together. The third is refused with 70 still in the purse.
    EXPECT_EQ(client.pushed(Value::kCredit), 70);
    EXPECT_EQ(revive(false, 2), 0);
}

TEST_F(FairPlay, StaminaGrowsOnlineAndOfflineUpToItsLimit)
{
    RawClient& client = logIn("tutorial done;stamina 50");
    // A point takes 180 seconds, so 185 bring one and leave 5 towards the next: 180 - 5 = 175 to
    // wait.
    engine::Clock::advance(185);
    client.listen();
    EXPECT_EQ(client.pushed(Value::kManual), 51);
    EXPECT_EQ(client.pushed(Value::kManualRecoverTime), 175);

    // Closed before the clock moves, so that the next points are earned while nobody is connected.
    server->closeConnections();
    engine::Clock::advance(360);
    EXPECT_EQ(logIn().last<MSG_RESP_PLAYER_DATA_BASE>().manual, 53);
    // A whole day would bring 480 points, but growth stops at 61.
    engine::Clock::advance(kDay);
    EXPECT_EQ(logIn().last<MSG_RESP_PLAYER_DATA_BASE>().manual, 61);
}

TEST_F(FairPlay, DailyLimitsEndWithTheDay)
{
    RawClient& client = logIn("tutorial done;diamonds 1000");
    const auto buyStamina = [&] { return client.ask<MSG_RESP_SHOP_BUY>(MSG_REQUEST_SHOP_BUY{.entryId = 1}).result; };
    const auto complete = [&](uint16_t task) {
        return client.ask<MSG_RESP_COMPLETE_TASK>(MSG_REQUEST_COMPLETE_TASK{.taskId = task}).taskId == task;
    };
    for (int day = 0; day < 2; ++day) {
        // Two purchases a day; the third is refused even though there are diamonds left.
        EXPECT_THAT((std::array{buyStamina(), buyStamina(), buyStamina()}), ElementsAre(1, 1, 0));
        EXPECT_THAT((std::array{complete(501), complete(501), complete(502)}), ElementsAre(true, false, false));
        engine::Clock::advance(kDay);
    }
    const auto base = logIn().last<MSG_RESP_PLAYER_DATA_BASE>();
    // Four purchases of 120 on top of 61: bought stamina may go past the limit that stops its
    // growth.
    EXPECT_EQ(base.manual, 61 + 4 * 120);
    // The day of the login and the two that the loop let pass, the first of them while the client
    // stayed connected.
    EXPECT_EQ(base.lastsLogin, 3);
}

TEST_F(FairPlay, TheMainLineIsCompletedInOrder)
{
    RawClient& client = logIn("tutorial done;stages 101 103 1");
    // The second task has to wait for the first even though its stage is won, and can't be claimed
    // twice.
    for (const auto& [task, done] : {std::pair<uint16_t, bool>{2, false}, {1, true}, {2, true}, {3, false}, {2, false}})
        EXPECT_EQ(client.ask<MSG_RESP_COMPLETE_TASK>(MSG_REQUEST_COMPLETE_TASK{.taskId = task}).taskId == task, done);
    EXPECT_EQ(logIn().rows<MSG_RESP_PLAYER_DATA_HERO>().back().baseId, 7) << "the reward of the second";
}

TEST_F(FairPlay, OnlineRewardsComeWhenTheyAreDue)
{
    using Claim = MSG_RESP_OBTAIN_ONLINE_REWARD;
    RawClient& client = logIn("tutorial done");
    const auto claim = [&] { return client.ask<Claim>(MSG_REQUEST_OBTAIN_ONLINE_REWARD{}); };
    Claim next{.state = Claim::kNextFollows,
               .seconds = client.ask<MSG_RESP_ONLINE_REWARD_INFO>(MSG_REQUEST_ONLINE_REWARD_INFO{}).seconds};
    // Each answer brings the wait for the next reward. If the first wait is 60 seconds, the claim
    // at 50 is refused and the one at 60 granted, so a refusal doesn't start the wait anew.
    for (int taken = 0; taken < 5; ++taken) {
        ASSERT_EQ(next.state, Claim::kNextFollows);
        engine::Clock::advance(next.seconds - 10);
        EXPECT_EQ(claim().state, Claim::kRefused);
        engine::Clock::advance(10);
        next = claim();
    }
    // The fifth reward says itself that it was the last.
    EXPECT_EQ(next.state, Claim::kNoneLeft);
    EXPECT_EQ(claim().state, Claim::kRefused);

    // The next day begins again with the first reward and its 60 seconds.
    engine::Clock::advance(kDay);
    EXPECT_EQ(logIn().ask<MSG_RESP_ONLINE_REWARD_INFO>(MSG_REQUEST_ONLINE_REWARD_INFO{}).seconds, 60);
}

TEST_F(FairPlay, ChestsOpenInOrderAsFarAsTheStarsReach)
{
    // Eight stages with two stars each make 16.
    RawClient& client = logIn("tutorial done;stages 101 108 2;gold 0;diamonds 0");
    // The same request opens the next chest each time. Two are within reach of 16 stars, and the
    // third claim is refused with world 0.
    for (int world : {1, 1, 0})
        EXPECT_EQ(client.ask<MSG_RESP_DUNGEON_STAR_REWARD>(MSG_REQUEST_DUNGEON_STAR_REWARD{.worldId = 1}).worldId,
                  world);

    RawClient& again = logIn();
    EXPECT_EQ(again.last<MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD>().stars[0], 16);
    // The purse was empty, so this and the diamonds below are what the two chests held together.
    EXPECT_EQ(again.last<MSG_RESP_PLAYER_DATA_BASE>().gold, 1000);
    EXPECT_EQ(again.last<MSG_RESP_PLAYER_DATA_BASE>().credit, 25);
}

TEST_F(FairPlay, ASweepNeedsThreeStarsAndATicket)
{
    RawClient& client = logIn("tutorial done;stages 101 101 3;stages 102 102 2;item 30010 1");
    // The refused sweep of 102 mustn't use up the only ticket, since 101 needs it next. After that
    // there is none left, and three stars alone aren't enough.
    for (const auto& [stage, swept] : {std::pair<uint16_t, int>{102, 0}, {101, 101}, {101, 0}})
        EXPECT_EQ(client.ask<MSG_RESP_CLEAN_OUT>(MSG_REQUEST_RUSH_DUNGEON{.dungeonId = stage}).dungeonId, swept);
}
