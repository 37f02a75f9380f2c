/*
 * Tests the course of a fight: turns, waves, the aid hero, revivals, defeat, stars, the world
 * boss, and going on with a kept fight. The tests arrange rows and waves, step the battle to a
 * chosen state, and compare it with what the screen, the shell and the log of requests have noted.
 * Health is often changed directly, so that the numbers don't depend on who runs into whom.
 * KeptFight plays up to the second wave in its constructor and gives the recorded request back to
 * the player, so its tests begin from there. Several tests begin more than one fight, which also
 * shows that the old one leaves nothing behind.
 */
#include "Arena.h"
#include "HeroHealth.h"
#include "story_events.h"

namespace {

class Course : public Arena {
protected:
    // Beating slot 0 ends either wave: the first has no other monster, and in the second the boss
    // takes the other along.
    void twoWaves()
    {
        addMonster(kCommon, {300, 800}, 0);
        addMonster(kBoss, {300, 800}, 1);
        addMonster(kCommon, {500, 800}, 1);
    }

    // The aid hero's slot is chosen before the fight is set up, its use only once a launch is
    // awaited. During the launch hero() answers the aid hero, as it holds slot 0.
    void beginAidLaunch()
    {
        battle.SetAidPos(0);
        begin();
        battle.SetUseAidHeroCur(true);
        launch(90, true);
    }

    std::vector<MSG_REQUEST_LEAVE_DUNGEON> leaves() const { return sent.all<MSG_REQUEST_LEAVE_DUNGEON>(); }
};

TEST_F(Course, TimeRunsInWholeStepsAndAFreezeInFrames)
{
    begin();
    launch(90);
    const auto stepsOf = [&](uint32_t ms) {
        // The move time falls by one step's length in each step, so the difference counts the
        // steps.
        const int before = hero().GetMoveTime();
        battle.Update(ms);
        return (before - hero().GetMoveTime()) / kBattleStepMs;
    };
    // A step is 25 ms. 24 are too few and 1 more completes it; 60 make two steps and leave 10,
    // which the next 15 fill up to a third.
    EXPECT_EQ(stepsOf(24), 0);
    EXPECT_EQ(stepsOf(1), 1);
    EXPECT_EQ(stepsOf(60), 2);
    EXPECT_EQ(stepsOf(15), 1);

    // The freeze lasts for four updates, whatever time each brings. None of their 2001 ms is saved
    // up, as the next 100 ms give just 4 steps.
    battle.SetHitWaitTime(60);
    for (uint32_t ms : {1000, 0, 1, 1000})
        EXPECT_EQ(stepsOf(ms), 0);
    EXPECT_EQ(stepsOf(100), 4);
}

TEST_F(Course, TwoWavesFromStartToLeaving)
{
    armMonsters(kSkillTypeTrack);
    twoWaves();
    setUp();
    battle.Start();
    std::vector<std::pair<int, int>> waits; // state, and the steps until the next
    // The limit of 50 ends the loop if the fight doesn't.
    while (battle.GetState() != kPveStateSendOverMsgToSrv && waits.size() < 50) {
        const E_PveBattle_State state = battle.GetState();
        if (state == kPveStateHeroAtkReady) {
            launch(90);
            battle.GetAttackHero()->Stop();
            // In the first wave this takes 5000, half the health, so the monster falls in the
            // second turn. In the second wave it takes 10000, so the boss falls in the first.
            // Recording the loss puts it among the hits that are reported.
            battle.GetAttackHero()->RecordHpAlter(monster(),
                                                  monster().AlterHp(-kMonsterHp * (battle.GetBatch() + 1) / 2));
            // Neither the wait for a launch nor the steps that launch runs are noted.
            continue;
        }
        waits.emplace_back(state, runUntil([&] { return battle.GetState() != state; }));
    }

    // A wait for a state of a higher number loses the step in which it is set.
    const std::vector<std::pair<int, int>> expected = {
        {2, 144}, {3, 19}, {7, 1},   {8, 19},  {10, 79}, {11, 19}, {12, 40}, {4, 19}, // the monster answers
        {7, 80},  {8, 19}, {13, 40},                                                  // and is beaten
        {2, 183}, {3, 19}, {4, 19},  {7, 120}, {8, 19},  {15, 199}};                  // the boss takes the other along
    EXPECT_EQ(waits, expected);
    EXPECT_THAT(screen.states, ElementsAre(1, 2, 4, 6, 7, 8, 9, 10, 11, 4, 6, 7, 12, 2, 3, 4, 6, 7, 15));
    EXPECT_THAT(sent.types(), ElementsAre(10507, 10508, 10508, 10507, 10508, 10512, 10507, 10508, 10503));
    EXPECT_EQ(sent.all<MSG_REQUEST_DUNGEON_ROUND_RET>().back().count, 2);
    EXPECT_EQ(leaves().at(0).score, 3);
}

TEST_F(Course, ALaunchOutOfTurnIsRefusedWithATip)
{
    setUp();
    battle.Start();
    // The battle is still bringing in the wave, so nobody's launch is awaited.
    battle.UINoticeHeroAttack(90, false);
    EXPECT_EQ(battle.GetState(), kPveStateBatchUpdate);
    EXPECT_EQ(shell.tips.size(), 1u);
    EXPECT_THAT(sent.messages, IsEmpty());
}

TEST_F(Course, TheOthersFleeWhenTheBossOfAnEarlierWaveFalls)
{
    addMonster(kBoss, {300, 800}, 0);
    addMonster(kCommon, {500, 800}, 0);
    addMonster(kCommon, {500, 800}, 1);
    begin();
    // Only the boss loses its health. The second monster still has all of its own, and yet the
    // next wave begins.
    beat({0});
    EXPECT_TRUE(screen.fled);
    EXPECT_EQ(battle.GetBatch(), 1);
}

TEST_F(Course, TheTurnOfAFallenHeroStillCountsForTheMonsters)
{
    armMonsters(kSkillTypeAllMonsters);
    begin();
    hero(1).AlterHp(-kHeroHp);
    pass();
    EXPECT_EQ(battle.GetAttackerIdx(), 2);
    // The skill costs everybody 100 after a turn: once for the launch of slot 0 and once for slot
    // 1, which is passed over. Slot 2 is next by then.
    EXPECT_EQ(lostBy(hero(0)), 200);
}

TEST_F(Course, TheTutorialFightsWithFewerHeroesAndPassesOverTheOthers)
{
    // In this stage only slots 0 and 2 are filled, and slot 0 stands where slot 1 does in the
    // usual one.
    enter.dungeonId = 3;
    begin();
    EXPECT_EQ(battle.GetLiveHeroNum(), 2);
    EXPECT_EQ(hero(0).GetPosition(), (T_Point{252, 265}));
    EXPECT_FALSE(battle.GetReviveOffer(1));
    EXPECT_THAT(shell.guides, IsEmpty());
    pass();
    EXPECT_EQ(battle.GetAttackerIdx(), 2);
    EXPECT_THAT(shell.guides, ElementsAre(3));
}

TEST_F(Course, OneGuideSpeaksInATurn)
{
    enter.dungeonId = 3;
    addMonster(kElite, {560, 880});
    begin();
    EXPECT_THAT(shell.guides, ElementsAre(kGuideWeakPoint));
    // A noted guide counts as an open popup, so emptying the list closes it. The guide of the
    // stage, held back so far, then opens in the next turn.
    shell.guides.clear();
    pass();
    EXPECT_THAT(shell.guides, ElementsAre(3));
}

TEST_F(Course, TheStoryHoldsTheStartAndSendsTheLeaveRequestItself)
{
    struct Story : StoryResumeEvents, PlotEvents {
        bool isOpen() const override { return true; }
        void setEnabled(bool on) override { holdsTheFight = on; }
        // True only at the end of the fight, which hands the leave request over to the plot. The
        // score is worked out all the same.
        bool openPlot(uint16_t, E_Plot_Moment moment, uint8_t) override { return moment == kPlotAtEnd; }

        bool holdsTheFight = false;
    } story;
    setUp();
    battle.Start();
    run(1000);
    EXPECT_TRUE(story.holdsTheFight);
    EXPECT_EQ(battle.GetState(), kPveStateInitData);

    // The test does here what the story would do when it is over, and lets the first wave come.
    battle.SetState(kPveStateBatchUpdate);
    finishTurn();
    beat({0});
    EXPECT_EQ(battle.getScore(), 3);
    EXPECT_THAT(leaves(), IsEmpty());
}

TEST_F(Course, NothingGoesOnAfterLeaving)
{
    twoWaves();
    begin();
    launch(90);
    monster().AlterHp(-kMonsterHp);
    runUntil(kPveStateHeroRoundOver);
    // The wave is beaten and another one is due at this moment. The second Dispose must not send
    // another request, and neither the event, the new state nor the 2000 steps may bring the fight
    // back.
    battle.Dispose();
    battle.Dispose();
    battle.CallNextBatchEvent();
    battle.SetState(kPveStateBatchUpdate);
    run(2000);
    EXPECT_EQ(battle.GetState(), kPveStateSendOverMsgToSrv);
    ASSERT_EQ(leaves().size(), 1u);
    EXPECT_EQ(leaves()[0].score, 0);
}

TEST_F(Course, WhoLeavesInTheMiddleOfALaunchHasItsHitsReported)
{
    twoWaves();
    begin();
    launch(90);
    // The 7 points are recorded but not yet sent, so leaving has to report them before its own
    // request goes out.
    battle.GetAttackHero()->RecordHpAlter(monster(), monster().AlterHp(-7));
    battle.Dispose();
    EXPECT_THAT(sent.types(), ElementsAre(10507, 10508, 10503));
}

TEST_F(Course, TheAidHeroLaunchesInBetweenAndHandsOverWhatItSuffered)
{
    armMonsters(kSkillTypeAllMonsters);
    beginAidLaunch();
    // Row 5 is the aid hero's. The request says that it launches with its skill and as an aid.
    const auto request = sent.all<MSG_REQUEST_DUNGEON_HERO_ATTACK>().at(0);
    EXPECT_EQ(std::tuple(request.heroId.get(), request.withSkill, request.byAid), std::tuple(5u, 1, 1));
    // This is still the aid hero. Its loss of 300 and its buff pass to the hero whose slot it
    // held, who stands at the usual place again afterwards.
    hero().AlterHp(-300);
    hero().InsertBuffEffect({kBuffAttackUp, 10, 0, 2}, false);
    finishTurn();

    EXPECT_EQ(battle.GetAttackHero()->GetID(), 1u);
    EXPECT_EQ(hero().GetPosition(), (T_Point{116, 330}));
    EXPECT_EQ(hero().GetBuffs().size(), 1u);
    EXPECT_THAT(heroLosses(), ElementsAre(300, 0, 0, 0)) << "the monsters haven't answered";
    // An aid launch comes on top of the hero's own turn, so it doesn't use up the round.
    EXPECT_EQ(battle.GetRound(), 1u);
    EXPECT_EQ(battle.GetUseAidHeroNum(), 1);
}

TEST_F(Course, AWaveAfterAnAidLaunchBeginsWithItsFirstRound)
{
    twoWaves();
    // Written by hand, as addProp fills only the first wave. The row lets the prop appear in round
    // 1, so it must be active as soon as its wave waits for a launch.
    content.props[1][0] = {.id = 77, .baseId = prop.ID, .x = 100, .y = 700};
    beginAidLaunch();
    monster().AlterHp(-kMonsterHp);
    runUntil([&] { return battle.GetBatch() == 1 && battle.GetState() == kPveStateHeroAtkReady; });
    EXPECT_TRUE(battle.GetDungeonProp(0)->IsAffect());
    EXPECT_EQ(battle.GetRound(), 1u);
}

TEST_F(Course, LeavingDuringAnAidLaunchGivesTheSlotBack)
{
    beginAidLaunch();
    // The aid hero still holds slot 0 here, so leaving has to put the first hero back.
    battle.Dispose();
    EXPECT_EQ(hero().GetID(), 1u);

    beginAidLaunch();
    begin(); // without leaving, as the offline fight restarts
    EXPECT_EQ(hero().GetID(), 1u);
    EXPECT_EQ(hero().GetIdx(), 0);
    EXPECT_NE(&hero(), battle.GetAidHero());
}

TEST_F(Course, WhoGetsUpInALaterWaveStandsBesideItsMonsters)
{
    addMonster(kCommon, {300, 800}, 0);
    // This monster comes to stand on the usual place of slot 0, where the fallen hero lies.
    addMonster(kCommon, {116, 330}, 1);
    begin();
    hero().AlterHp(-kHeroHp);
    beat({0});
    // With a hero down the next wave waits for this call, because a revival is still on offer.
    battle.CallNextBatchEvent();
    runUntil(kPveStateHeroAtkReady);
    ASSERT_TRUE(monster().IsCollision(hero().GetPosition()));
    // Getting up has to look for a free place, or the hero would stand inside the monster.
    hero().Reset();
    hero().Rise();
    EXPECT_FALSE(monster().IsCollision(hero().GetPosition()));
}

TEST_F(Course, ARevivePaysWithDiamondsInATurnAndWithGoldBetweenWaves)
{
    twoWaves();
    begin();
    EXPECT_FALSE(battle.GetReviveOffer(2));
    hero(2).AlterHp(-kHeroHp);
    // A living hero had no offer; a fallen one costs 10 during a turn.
    const ReviveOffer inTurn = battle.GetReviveOffer(2).value();
    EXPECT_EQ(inTurn, (ReviveOffer{2, false, 0, 10}));

    hero(3).AlterHp(-kHeroHp);
    beat({0});
    // Made during a turn, the offer is refused between waves. The call after it then has nothing
    // to grant, so two heroes stay down.
    EXPECT_FALSE(battle.AcceptReviveOffer(inTurn));
    battle.CallHeroRevive();
    EXPECT_EQ(battle.GetLiveHeroNum(), 2);

    // Enough for the first price of 5000, but not for the second of 10000. Slot 3 goes first to
    // show that the price follows the number of revivals and not the slot. Accepting works even
    // without the money, so IsHeroCanRevive has to be asked separately.
    player.gold = 9999;
    for (uint8_t slot : {3, 2}) {
        ASSERT_TRUE(battle.IsNextBatchWait());
        const ReviveOffer offer = battle.GetReviveOffer(slot).value();
        EXPECT_EQ(offer.price, slot == 3 ? 5000 : 10000);
        EXPECT_EQ(battle.IsHeroCanRevive(offer), slot == 3);
        ASSERT_TRUE(battle.AcceptReviveOffer(offer));
        battle.CallHeroRevive();
        EXPECT_EQ(hero(slot).GetHp(), kHeroHp);
    }
    EXPECT_EQ(screen.states.back(), kBTUIStateBatchOver) << "with all four back the next wave comes by itself";
    EXPECT_THAT(screen.reviveButtons, IsEmpty());
}

TEST_F(Course, ARevivalIsGrantedWheneverTheServerAnswersAndNoOtherIsOfferedBefore)
{
    begin();
    hero(1).AlterHp(-kHeroHp);
    hero(2).AlterHp(-kHeroHp);
    ASSERT_TRUE(battle.AcceptReviveOffer(battle.GetReviveOffer(2).value()));
    // The accepted offer is still waiting for its answer, so slot 1 gets none although it is down
    // too.
    EXPECT_FALSE(battle.GetReviveOffer(1));

    // The hero stands again before the answer comes, and the paid revival still fills its health
    // up. It also counts for the price, which rises from 10 to 20.
    fight::restoreHeroHp(hero(2), 0, 1); // by a skill
    battle.CallHeroRevive();
    EXPECT_EQ(hero(2).GetHp(), kHeroHp);
    EXPECT_EQ(battle.GetReviveOffer(1).value().price, 20);
}

TEST_F(Course, ADefeatWaitsForTheRevivalThatWasPaidFor)
{
    // Both outcomes run in one fixture, the second fight replacing the first.
    for (const bool granted : {true, false}) {
        SCOPED_TRACE(granted);
        begin();
        hero(1).AlterHp(-kHeroHp);
        ASSERT_TRUE(battle.AcceptReviveOffer(battle.GetReviveOffer(1).value()));
        launch(90);
        // Slot 1 is down already, so nobody is left. The failure then holds for 200 steps while
        // the answer is open. A grant lets the fight go on with one hero; dropping the offer ends
        // it.
        for (uint8_t slot : {0, 2, 3})
            hero(slot).AlterHp(-kHeroHp);
        runUntil(kPveStateFailure);
        run(200);
        EXPECT_EQ(battle.GetState(), kPveStateFailure);

        granted ? battle.CallHeroRevive() : battle.DropAcceptedRevive();
        runUntil(granted ? kPveStateHeroAtkReady : kPveStateSendOverMsgToSrv);
        EXPECT_EQ(battle.GetLiveHeroNum(), granted ? 1 : 0);
    }
}

TEST_F(Course, EachStarConditionIsMetAndMissed)
{
    // Three heroes have attribute 1 and one has 2. In round 1 one of them falls and a unique skill is used or not;
    // the fight ends in round 2 with 75 % of the health, after a low of 70 % and a combo of 5.
    const struct {
        E_Star_Type kind;
        uint16_t value;
        bool met;
        bool unique = false;
    } cases[] = {{kStarOnlyAttribute, 1, false},
                 {kStarWithoutAttribute, 3, true},
                 {kStarWithoutAttribute, 2, false},
                 {kStarOnlyAttackType, kHitRebound, true},
                 {kStarOnlyAttackType, kHitThrough, false},
                 {kStarOnlyRace, 9, true},
                 {kStarMostStars, 1, true},
                 {kStarMostStars, 0, false},
                 {kStarMostRounds, 2, true},
                 {kStarMostRounds, 1, false},
                 {kStarHpAtEnd, 75, true},
                 {kStarHpAtEnd, 76, false},
                 {kStarHpThroughout, 70, true},
                 {kStarHpThroughout, 71, false},
                 {kStarCombo, 5, true},
                 {kStarCombo, 6, false},
                 {kStarNoUniqueSkill, 0, true},
                 {kStarNoUniqueSkill, 0, false, true},
                 {kStarHeroesAlive, 3, true},
                 {kStarHeroesAlive, 4, false}};
    for (int slot = 0; slot < kHeroSlots; ++slot)
        heroRow(slot).Attribute = slot == 3 ? 2 : 1;

    for (const auto& each : cases) {
        SCOPED_TRACE(testing::Message() << "kind " << +each.kind << ", value " << each.value);
        // Only the second of the conditions is set, so a miss costs one star and leaves 2.
        stage.StarType[1] = each.kind;
        stage.StarValue[1] = each.value;
        shell.tips.clear();
        begin();
        launch(90, each.unique);
        battle.AddCombo(5);
        // Of 4000 points the loss of 1000 leaves 75 %, and 200 more leave 2800, the low of 70 %.
        // Healing gives slot 2 its 200 back, so the fight ends with 3000, which is 75 % again.
        fight::alterHp(-kHeroHp, hero(3), monster());
        fight::alterHp(-200, hero(2), monster());
        fight::restoreHeroHp(hero(2), 1);
        finishTurn();
        beat({0});
        EXPECT_EQ(battle.getScore(), each.met ? 3 : 2);
        // Each also accepts an empty list, so a condition may pass without a tip. The next line
        // rules out a second one.
        EXPECT_THAT(shell.tips, testing::Each(each.met ? TipColor::Green : TipColor::Red));
        EXPECT_LE(shell.tips.size(), 1u);
    }
}

TEST_F(Course, WithThreeStarsThereAreNoTipsButTheScoreCounts)
{
    player.stars = 3;
    // A fight can't keep to 0 rounds, nor heroes of one star to 0 stars, so both conditions are
    // missed: 3 - 2 = 1.
    stage.StarType = {kStarMostRounds, kStarMostStars};
    stage.StarValue = {0, 0};
    begin();
    beat({0});
    EXPECT_EQ(battle.getScore(), 1);
    EXPECT_THAT(shell.tips, IsEmpty());
}

TEST_F(Course, AWorldBossBringsItsHealthAndCountsTheDamage)
{
    player.fightingType = kFightingWorldBoss;
    ASSERT_TRUE(battle.InitDungeonData(enter));
    // 4000000000 is more than a signed 32-bit number holds, so the maximum is capped at
    // 2147483647. The current health is taken as it comes.
    ASSERT_TRUE(battle.InitWorldBossData({.currentHp = 70000, .boss = {kBoss, 4'000'000'000, 116, 550, 1, 7}}));
    battle.Start();
    finishTurn();
    EXPECT_EQ(monster().GetHp(), 70000);
    EXPECT_EQ(monster().GetMaxHp(), INT32_MAX);

    // Nobody stops the hero this time. The boss has the same x as slot 0, 116, so a launch at 90
    // degrees runs into it.
    launch(90);
    finishTurn();
    EXPECT_GT(screen.bossDamage, 0);
    EXPECT_EQ(screen.bossDamage, 70000 - monster().GetHp());
    hero(3).AlterHp(-kHeroHp);
    EXPECT_THAT(screen.reviveButtons, IsEmpty());
    EXPECT_FALSE(battle.GetReviveOffer(3));
}

TEST_F(Course, UnknownHeroesLeaveTheirSlotsEmptyAndAWaveOfUnknownMonstersIsRefused)
{
    // The first fight fills the slots, so the second shows that they are emptied and not just left
    // alone.
    begin();
    enter.heroes[0].baseId = 9999;
    enter.heroes[1] = {};
    enter.aidHero.baseId = 9999;
    battle.SetAidPos(0);
    begin();
    EXPECT_EQ(hero(0).GetID(), 0u);
    // Only slots 2 and 3 are left, with 1000 each, so slot 2 has the first launch.
    EXPECT_EQ(battle.GetRealMaxHp(), 2 * kHeroHp);
    EXPECT_EQ(battle.GetAttackerIdx(), 2);
    EXPECT_EQ(battle.GetAidPos(), kNoSlot);

    addMonster(9999, {300, 800}, 1);
    // The first wave still has its known monster. A second wave of nothing but unknown ones is
    // enough to refuse the whole content.
    EXPECT_FALSE(battle.InitMonsterData(content));
    EXPECT_FALSE(battle.InitMonsterData({}));
    EXPECT_FALSE(battle.InitDungeonData({.dungeonId = kStage}));
}

TEST_F(Course, AnUnknownMonsterEndsTheListOfItsWave)
{
    addMonster(kCommon, {100, 800});
    // Stands between two known ones: the first is taken, the third isn't reached.
    addMonster(9999, {300, 800});
    addMonster(kCommon, {500, 800});
    begin();
    EXPECT_EQ(battle.GetLiveMonsterNum(), 1);
}

class KeptFight : public Course {
protected:
    /// Keeps the record of the second wave's start, with the first hero moved and hurt and the last one fallen.
    KeptFight()
    {
        // 77 goes into the record and 1 is set once it is made, so a test can tell which of the
        // two a battle goes by.
        enter.randomParam = 77;
        uniqueSkill.Round = 5;
        twoWaves();
        begin();
        // Slot 0 passes round 1 and slot 1 beats the wave in round 2, so the record is made for
        // round 3 with slot 2 to launch.
        pass();
        hero(0).AlterHp(-400);
        hero(0).SetPosition({60, 700});
        hero(3).AlterHp(-kHeroHp);
        beat({0});
        battle.CallNextBatchEvent();
        finishTurn();
        player.kept = sent.all<MSG_REQUEST_RECORD_DUNGEON>().at(0);
        enter.randomParam = 1;
        sent.messages.clear();
    }
};

TEST_F(KeptFight, GoesOnWhereItWas)
{
    begin();
    EXPECT_EQ(battle.GetBatch(), 1);
    EXPECT_EQ(battle.GetRound(), 3u);
    EXPECT_EQ(battle.GetAttackerIdx(), 2);
    EXPECT_EQ(battle.GetRandParam(), 77u);
    EXPECT_THAT(heroLosses(), ElementsAre(400, 0, 0, kHeroHp));
    EXPECT_EQ(hero(0).GetPosition(), (T_Point{60, 700}));
    // Two of the skill's 5 rounds had gone by.
    EXPECT_EQ(hero(0).GetSklRound(), 3);
    EXPECT_TRUE(battle.GetReviveOffer(3));
    EXPECT_THAT(sent.messages, IsEmpty());
}

TEST_F(KeptFight, OfAnotherStageOrOfAWaveThatIsNotThereIsForgotten)
{
    const MSG_REQUEST_RECORD_DUNGEON sound = player.kept;
    for (const auto& [dungeon, batch] : {std::pair(102, 1), {kStage, 2}, {kStage, 200}}) {
        // A rejected record is cleared, so each pass needs a new copy of the sound one. The cases
        // are another stage, and two wave numbers beyond 1, the last there is.
        player.kept = sound;
        player.kept.stage.dungeonId = dungeon;
        player.kept.stage.batch = batch;
        begin();
        EXPECT_EQ(battle.GetBatch(), 0);
        EXPECT_EQ(battle.GetRandParam(), 1u);
        EXPECT_EQ(battle.GetHp(), 4 * kHeroHp);
        EXPECT_EQ(player.kept.stage.dungeonId, 0);
    }
}

TEST_F(KeptFight, WithWildValuesIsBroughtOntoTheField)
{
    // There is no slot 9. The turn comes to slot 1, one of the two heroes that still stand.
    player.kept.stage.attackerSlot = 9;
    // Health above the maximum is cut to 1000, so nothing counts as lost, and the endless
    // coordinates are brought back to (598, 236).
    player.kept.heroes[0] = {1, INT32_MAX, 0, 1e30f, -INFINITY};
    // The 5 points are kept, which makes a loss of 995. One coordinate that isn't a number is
    // enough to put the hero at the usual place of its slot, although the other one is usable.
    player.kept.heroes[1] = {2, 5, 0, NAN, 500};
    player.kept.heroes[2].hp = -7;
    begin();
    EXPECT_THAT(heroLosses(), ElementsAre(0, 995, kHeroHp, kHeroHp));
    EXPECT_EQ(hero(0).GetPosition(), (T_Point{598, 236}));
    EXPECT_EQ(hero(1).GetPosition(), (T_Point{252, 265}));
    EXPECT_EQ(battle.GetAttackerIdx(), 1);
}

TEST_F(Course, TheOfflineContentTakesTheFirstEightPropsWithTheirMasters)
{
    prop.DropProps = {{otherProp.ID, 10, 20}};
    monsterSkill.PropID = prop.ID;
    monsterRow(kCommon).DropProps = {{otherProp.ID, 1, 1}, {0, 2, 2}};
    monsterRow(kCommon).DropProps2 = {{otherProp.ID, 3, 3}};
    monsterRow(kCommon).Skills = {{monsterSkill.ID, 1, 4, 4}};
    // The prop behind the empty entry, at x 6, isn't among those expected below.
    stage.Props[1] = {{{prop.ID, 5, 5}, {}, {prop.ID, 6, 6}}};
    stage.Monsters[1] = {{{kCommon}, {kCommon}, {kCommon}}};

    const auto offline = makeDungeonContent(stage, ObjectIds::Offline, *CStaticDB::Instance());
    std::vector<std::array<uint32_t, 4>> props;
    for (const MSG_DUNGEON_PROP_DB& entry : offline.props[1])
        props.push_back({entry.id, entry.x, entry.masterKind, entry.masterId});
    // Prop 7 of the stage comes first, followed by the one it drops, whose master it is. Each
    // monster then brings three, at x 1 and 3 from its two drop lists and at x 4 from its skill;
    // the entry with id 0 brings none. 2 + 3 + 3 fill the eight places, so the third monster's
    // props are left out. Monsters and props are numbered separately, which is why 7 is both a
    // prop and a monster.
    const decltype(props) expected = {{7, 5, 0, 0},  {8, 10, 6, 7}, {9, 1, 3, 7},  {10, 3, 3, 7},
                                      {11, 4, 3, 7}, {12, 1, 3, 8}, {13, 3, 3, 8}, {14, 4, 3, 8}};
    EXPECT_EQ(props, expected);
    EXPECT_EQ(offline.monsters[1][2].id, 9u);
}

} // namespace
