/*
 * Checks how a launched, pushed or overlapping hero moves, and what its touches do to walls,
 * monsters, props and team mates. Tests change table rows and add units first, then call begin().
 * From there they either make one isolated move with move(), which suits exact landing places, or
 * launch a hero and let battle steps run until a condition holds. The last tests cover damage, the
 * weak point and how monsters are chosen by distance.
 */
#include "Arena.h"
#include "BattleRules.h"
#include "HeroMovement.h"

#include <numbers>

namespace {

class Movement : public Arena {
protected:
    /// One move of the first hero.
    void move(T_Point from, T_Point direction, float distance = 30)
    {
        // heroMove is called directly and no battle step runs, so the place and direction
        // afterwards come from this one move. StartLaunch has to run again for it because an
        // earlier move may have cost speed.
        hero().SetPosition(from);
        hero().SetDirection(direction);
        hero().UpdateWhenAttackStart();
        hero().StartLaunch(SlowType::Gradual);
        fight::heroMove(hero(), distance);
    }

    void runUntilHit()
    {
        runUntil([&] { return !screen.monsters[0].hits.empty(); });
    }
};

TEST_F(Movement, ALaunchSlowsDownAndEndsAfterThreeSeconds)
{
    // The counts add up to 1 + 72 + 24 + 23 = 120 steps of 25 ms, which makes the three seconds.
    // At 1200 a second, a step at full speed covers 30 units.
    begin();
    launch(90);
    run(1);
    EXPECT_EQ(hero().GetPosition(), (T_Point{116, 360}));
    run(72);
    EXPECT_NEAR(hero().GetInstantSpeed(), 1200 * 0.8, 1);
    run(24);
    EXPECT_NEAR(hero().GetInstantSpeed(), 1200 * 0.6, 1);
    EXPECT_EQ(runUntil(kPveStateHeroRoundOver), 23);
    EXPECT_EQ(screen.heroes[0].state, kHeroUIStateStand);
}

TEST_F(Movement, WallsTurnAHeroBackOrLetItThrough)
{
    begin();
    // The move would end at x = 20. The hero is put on the bound at 42 instead, the rest of the
    // way is dropped and the direction turns.
    move({50, 500}, {-1, 0});
    EXPECT_EQ(hero().GetPosition(), (T_Point{42, 500}));
    EXPECT_EQ(hero().GetDirection(), (T_Point{1, 0}));

    // In a corner both coordinates are held at their bounds and both parts of the direction turn.
    move({50, 910}, {-1, 1});
    EXPECT_EQ(hero().GetPosition(), (T_Point{42, 918}));
    EXPECT_TRUE(hero().GetDirection().x > 0 && hero().GetDirection().y < 0);

    // With this type the hero leaves past 918 and comes in again at 236 with its direction kept.
    // The crossing costs a fifth of the speed: 1200 becomes 960.
    heroRow(0).AtkType = kHitReboundSpace;
    move({200, 900}, {0, 1});
    EXPECT_EQ(hero().GetPosition(), (T_Point{200, 236}));
    EXPECT_EQ(hero().GetDirection(), (T_Point{0, 1}));
    EXPECT_EQ(hero().GetSpeed(), 960u);
}

TEST_F(Movement, AHeroReboundsWhereItEntersAMonster)
{
    addMonster(kCommon, {300, 600});
    begin();
    const struct {
        T_Point from, direction, at, turned;
    } cases[] = {
        {{300, 550}, {0, 1}, {300, 560}, {0, -1}}, {{350, 610}, {-1, 0}, {340, 610}, {1, 0}},
        {{252, 590}, {4, 3}, {260, 596}, {-4, 3}}, {{290, 648}, {3, -4}, {296, 640}, {3, 4}},
        {{290, 590}, {0, 1}, {290, 620}, {0, 1}}, // it was inside already
    };
    // The monster covers 260 to 340 by 560 to 640. From (252, 590) along (4, 3), the hero meets x
    // = 260 after 8 units sideways and 6 up, at (260, 596). It entered through a vertical side, so
    // only x turns.
    for (const auto& each : cases) {
        move(each.from, each.direction);
        EXPECT_EQ(hero().GetPosition(), each.at) << each.from;
        EXPECT_EQ(hero().GetDirection(), GetUnitVector(each.turned)) << each.from;
    }
}

TEST_F(Movement, ANearlyLevelPathThatSinksOntoAMonsterStaysOnTheField)
{
    addMonster(kCommon, {300, 600});
    begin();
    // Over 30 units this path sinks by 0.15 to 640.85, which is cut to 640, the monster's edge.
    // The exact line would meet that edge only 200 units on, at x = 480, so the place of the touch
    // must not be taken from the slope alone.
    move({280, 641}, {1, -0.005f});
    EXPECT_EQ(hero().GetPosition(), (T_Point{310, 640}));
}

TEST_F(Movement, WhoeverGrazesAMonsterStaysWhereItWasTouched)
{
    constexpr float kWay = 30;
    constexpr float kRounding = 2;
    addMonster(kCommon, {300, 600});
    begin();
    // The starts lie 5 units above the monster's edge and reach past both of its corners, so the
    // sweep includes paths that barely clip a corner. Wherever the hero is put, it may not be
    // farther away than the move was long, apart from the rounding of coordinates.
    for (float x = 230; x <= 370; x += 7) {
        for (int degrees = 0; degrees < 360; ++degrees) {
            const T_Point from{x, 645};
            const float radians = static_cast<float>(degrees) * std::numbers::pi_v<float> / 180;
            move(from, {std::cos(radians), std::sin(radians)}, kWay);
            ASSERT_LE(GetDistance(from, hero().GetPosition()), kWay + kRounding) << from << " at " << degrees;
        }
    }
}

TEST_F(Movement, AHeroThatEndsInsideAMonsterSlidesOut)
{
    heroRow(0).AtkType = kHitThrough;
    addMonster(kCommon, {116, 600});
    begin();
    launch(90);
    // One step of the launch is left. Placed inside the monster now, the hero runs out of time
    // there and has to slide out before the round may end.
    runUntil([&] { return hero().GetMoveTime() == kBattleStepMs; });
    hero().SetPosition({116, 590});
    hero().SetDirection({0, 1});
    runUntil(kPveStateHeroRoundOver);
    EXPECT_GT(hero().GetPosition().y, 640);
    EXPECT_EQ(screen.heroes[0].state, kHeroUIStateStand);
}

TEST_F(Movement, ALongSlideOutOfABossEndsOutside)
{
    monsterRow(kBoss).OjRadius = 130;
    addMonster(kBoss, {320, 620});
    begin();
    // From here the nearly level direction leads out through the far side, about 227 units away,
    // which makes the slide long.
    hero().SetPosition(monster().GetPosition() - T_Point{97, 77});
    hero().SetDirection({20, 1});
    // The call does more than answer: it is also what gets the hero out, as nothing else in this
    // test moves it.
    ASSERT_TRUE(fight::heroPosIsOverlap(hero(), true));
    runUntil([&] { return hero().GetMoveTime() == 0; });
    EXPECT_FALSE(monster().IsCollision(hero().GetPosition())) << hero().GetPosition();
}

TEST_F(Movement, AHeroTouchesAnewWhatItWasMovedOutOf)
{
    addMonster(kCommon, {300, 600});
    addProp(prop, {450, 600});
    begin();
    const HeroLaunch& launch = hero().GetLaunch();
    for (const T_Point below : {T_Point{300, 559}, T_Point{450, 569}, hero(2).GetPosition() - T_Point{0, 69}}) {
        for (int time = 1; time <= 2; ++time) {
            // The start is one unit outside the outline and the move is 10 long, so it ends 9
            // inside. If touches from an earlier launch were kept, the sum would reach 2 at the
            // second place.
            move(below, {0, 1}, 10);
            EXPECT_EQ(launch.hitMonsters.count() + launch.hitProps.count() + launch.hitHeroes.count(), 1u) << below;
        }
    }
}

TEST_F(Movement, APushedHeroComesToRestOutsideWhatIsInItsWay)
{
    prop.IsBlock = 1;
    addMonster(kCommon, {300, 600});
    addProp(prop, {450, 600});
    begin();
    for (const T_Point edge : {T_Point{300, 560}, T_Point{450, 570}}) {
        hero().SetPosition(edge - T_Point{0, 10});
        hero().SetDirection({0, 1});
        hero().StartSlide(1000, 800, SlowType::Gradual);
        run(2);
        // The hero rests one unit before the edge, not on it, because a place on the outline
        // already counts as overlapping. The time left for the slide is dropped.
        EXPECT_EQ(hero().GetPosition(), (edge - T_Point{0, 1}));
        EXPECT_EQ(hero().GetMoveTime(), 0);
    }
}

TEST_F(Movement, AHeroOnAnOutlineAtTheWallStaysOnTheField)
{
    addMonster(kCommon, {300, kHeroBounds.bottom + 40});
    begin();
    // The hero stands exactly on the monster's outline. Moving it away downwards would take it off
    // the field, so the overlap is reported and the position stays.
    hero().SetPosition({300, kHeroBounds.bottom});
    EXPECT_TRUE(fight::heroPosIsOverlap(hero(), false));
    EXPECT_EQ(hero().GetPosition(), (T_Point{300, kHeroBounds.bottom}));
}

TEST_F(Movement, ATouchedTeamMateIsPushedAway)
{
    begin();
    launch(0);
    run(9);
    EXPECT_GT(hero(1).GetMoveTime(), 0);
    EXPECT_LT(hero(1).GetPosition().y, 265);
    EXPECT_GT(hero(0).GetDirection().x, 0) << "heroes pass through each other";
}

TEST_F(Movement, ABlowCountsAttributesTalentsAndBuffs)
{
    heroRow(0).Attribute = 1;
    monsterRow(kCommon).Attribute = 3;
    monsterRow(kCommon).Race = 7;
    // The factors: the buff's 50 gives 1.5, attribute 1 against 3 gives 1.2, the talent against
    // race 7 gives 2 and the resistance of 75 leaves 0.25. The resistance of 99 is against heroes
    // that go through, so it must not count for this one, which rebounds.
    giveTalent(heroRow(0).TalentIDs,
               {.TriggerType = kTalentOnSetUp, .EffectType = kTalentRaceAttack, .EffectParam = 7, .Value1 = 100});
    giveTalent(monsterRow(kCommon).TalentIDs,
               {.TriggerType = kTalentOnSetUp, .EffectType = kTalentResistRebound, .Value1 = 75});
    giveTalent(monsterRow(kCommon).TalentIDs,
               {.TriggerType = kTalentOnSetUp, .EffectType = kTalentResistThrough, .Value1 = 99});
    addMonster(kCommon, {116, 600});
    begin();
    hero().InsertBuffEffect({kBuffAttackUp, 50, 0, 1}, false);
    launch(90);
    runUntilHit();

    EXPECT_EQ(lostBy(monster()), 90); // 100 x 1.5 x 1.2 x 2 x 0.25
    EXPECT_EQ(hero().GetSpeed(), 960u);
    EXPECT_THAT(hero().GetBuffs(), IsEmpty());
}

TEST_F(Movement, TheWeakPointDoublesOnceOnEachWayThroughAndAFurtherHitInsideCountsDouble)
{
    heroRow(0).AtkType = kHitThrough;
    monsterRow(kElite).OjRadius = 125;
    addMonster(kElite, {116, 575});
    begin();
    ASSERT_EQ(monster().GetWeakPosition(), (T_Point{116, 570}));
    launch(90);
    runUntil([&] { return hero().GetPosition().y > 800; });

    const auto& hits = screen.monsters[0].hits;
    ASSERT_EQ(hits.size(), 2u);
    EXPECT_EQ(hits[0].damage, 200);
    EXPECT_EQ(hits[0].hitPos, monster().GetWeakPosition());
    EXPECT_EQ(hits[1].damage, 200);
    EXPECT_NE(hits[1].hitPos, monster().GetWeakPosition());
    // Two hits bring the combo to 3, so one of them counts for two.
    EXPECT_EQ(battle.GetCombo(), 3);
}

TEST_F(Movement, WithoutPlansThereIsNoWeakPoint)
{
    tables->setTable(kStaticWeakShow, "");
    addMonster(kElite, {116, 600});
    begin();
    launch(90);
    runUntilHit();
    EXPECT_EQ(lostBy(monster()), 100);
    EXPECT_THAT(shell.guides, IsEmpty());
}

TEST_F(Movement, TheWeakPointWalksThroughThePlans)
{
    tables->setTable(kStaticWeakShow, "0\t1:0\t1:10\t0\r1\t3:10\t0\r");
    enter.randomParam = 3;
    addMonster(kElite, {300, 600});
    begin();
    // The fourth round shows the first place again, so the walk starts over after three.
    for (T_Point place : {T_Point{268, 600}, {340, 632}, {300, 632}, {268, 600}}) {
        EXPECT_EQ(monster().GetWeakPosition(), place);
        pass();
    }
}

TEST_F(Movement, UnitsAtTheSameDistanceComeInTheOrderOfTheExchangeSort)
{
    addMonster(kCommon, {305, 600});
    addMonster(kCommon, {295, 600});
    addMonster(kCommon, {300, 603});
    begin();
    const T_Point p = {300, 600};
    const MonsterList all = battle.SortMonstersByMinDis(p);
    // Monsters 0 and 1 are both 5 away and monster 2 is 3 away. Exchanging 0 with 2 puts 0 last,
    // behind 1, where a stable sort would keep 0 before 1.
    EXPECT_THAT(std::vector(all.begin(), all.end()), ElementsAre(&monster(2), &monster(1), &monster(0)));

    const ObjectList some = battle.SortObjectsByMinDis(p, [](const Object& object) { return object.GetIdx() < 2; });
    // Sorting these two alone would leave 0 first. The order 1, 0 shows that the choice is made
    // from the list after all of it has been sorted.
    EXPECT_THAT(std::vector(some.begin(), some.end()), ElementsAre(&monster(1), &monster(0)));
}

TEST_F(Movement, ADyingMonsterCanBeTouchedButIsNotChosen)
{
    addMonster(kCommon, {100, 600});
    addMonster(kCommon, {500, 600});
    begin();
    // Without hit points the monster stays on the field for a while: searches by distance and by
    // line still find it, but the random choice passes over it. After 40 steps, one second, it is
    // gone.
    monster(0).AlterHp(-kMonsterHp);
    EXPECT_EQ(battle.GetMonsterByDis({0, 600}, kNearest), &monster(0));
    EXPECT_EQ(battle.IsMonsterLineCollision({90, 600}, T_Line(0, {0, 600}), 5), &monster(0));
    EXPECT_EQ(battle.GetRandMonster(0), &monster(1));
    run(40);
    EXPECT_EQ(battle.GetMonsterByDis({0, 600}, kNearest), &monster(1));
}

} // namespace
