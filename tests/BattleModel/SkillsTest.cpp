/*
 * Checks the skills of heroes and monsters: whom a shape hits, how long it holds up the round, and
 * how unique skills, friend skills, buffs and talents change a turn. Two parameterised suites run
 * the same set of shapes, once from a hero and once from a monster, against targets at fixed
 * places. The other tests edit skill rows, call begin() and launch a hero, or call
 * heroFreSkillIsAttack() directly to set off a friend skill without a flight. Calling begin()
 * again starts a fresh battle with the rows as they are then.
 */
#include "Arena.h"
#include "HeroSkills.h"

namespace {

using Skills = Arena;

// `hits` says how often the target in each slot is struck for 100, in the order the targets are
// placed, and `holdMs` how long the round then waits.
struct Shape {
    const char* name;
    E_Skill_Type type;
    std::vector<int> hits;
    int holdMs;
};

// GoogleTest finds this by the type of its argument and uses it to show the parameter. Without it,
// a failed case would show the raw bytes of the struct.
void PrintTo(const Shape& shape, std::ostream* out)
{
    *out << shape.name;
}

class HeroShapes : public Arena, public testing::WithParamInterface<Shape> {};

// Round the caster at (300, 500): near on the right, far on the right, left, above, and on a diagonal.
TEST_P(HeroShapes, HitWhoStandsInThemAndHoldTheRound)
{
    uniqueSkill.Type = GetParam().type;
    uniqueSkill.UniqueType = kUniqueFireInPlace;
    uniqueSkill.EffectParam1 = 100;
    uniqueSkill.Count = 3;
    // The near monster is 150 away and reaches 40 towards the caster, so a range of 110 just
    // touches it.
    if (GetParam().type == kSkillTypeBomb)
        uniqueSkill.Range = 110;
    for (T_Point place : {T_Point{450, 500}, {560, 500}, {80, 500}, {300, 800}, {500, 700}})
        addMonster(kCommon, place);
    begin();
    hero().SetPosition({300, 500});
    // The caster faces left, so the shapes that follow the launch, the ray and the rebound laser,
    // strike the one at (80, 500).
    launch(180, true);

    // The hero fires in place and doesn't fly, so what still keeps the round open is the skill's
    // hold.
    EXPECT_EQ(hero().GetMoveTime(), 0);
    for (size_t slot = 0; slot < GetParam().hits.size(); ++slot)
        EXPECT_EQ(lostBy(monster(slot)), 100 * GetParam().hits[slot]) << slot;
    // The step that begins the launch counts for the hold.
    EXPECT_EQ(runUntil(kPveStateHeroRoundOver) + 1, GetParam().holdMs / kBattleStepMs);
}

// Most lists can be read off the places: the row strikes the three at y = 500, the column the one
// straight above, and the diagonal the one 200 across and 200 up. The spread leaves out the far
// monster on the right, which stands behind the near one.
INSTANTIATE_TEST_SUITE_P(Skills, HeroShapes,
                         testing::Values(Shape{"blast", kSkillTypeBomb, {1, 0, 0, 0, 0}, 1000},
                                         Shape{"track",
                                               kSkillTypeTrack,
                                               {0, 0, 0, 1, 0},
                                               200}, // round 1 + hero 1 + skill 1101 leaves 3 of 5
                                         Shape{"spread", kSkillTypeSpread, {1, 0, 1, 1, 1}, 300},
                                         Shape{"shockWave", kSkillTypeShockWave, {1, 0, 0, 0, 1}, 300},
                                         Shape{"ray", kSkillTypeRayLaser, {0, 0, 1, 0, 0}, 1200},
                                         Shape{"row", kSkillTypeLaserRow, {1, 1, 1, 0, 0}, 1200},
                                         Shape{"column", kSkillTypeLaserColumn, {0, 0, 0, 1, 0}, 1200},
                                         Shape{"cross", kSkillTypeLaserCross, {1, 1, 1, 1, 0}, 1200},
                                         Shape{"diagonal", kSkillTypeLaserDiagonal, {0, 0, 0, 0, 1}, 1200},
                                         Shape{"all", kSkillTypeAllMonsters, {1, 1, 1, 1, 1}, 1200},
                                         Shape{"rebound", kSkillTypeReboundLaser, {0, 0, 1, 0, 0}, 1200}));

class MonsterShapes : public Arena, public testing::WithParamInterface<Shape> {};

// Round the monster at (300, 600): near on the right, far on the right, below, and on a diagonal.
TEST_P(MonsterShapes, HitWhoStandsInThemAndHoldTheRound)
{
    armMonsters(GetParam().type);
    monsterSkill.Count = 3;
    if (GetParam().type == kSkillTypeBomb)
        monsterSkill.Range = 120;
    addMonster(kCommon, {300, 600});
    begin();
    const T_Point places[] = {{450, 600}, {560, 600}, {300, 300}, {500, 400}};
    // begin() gives the heroes their own places, so they can be moved only after it.
    for (Hero* each : battle.GetHeroes())
        each->SetPosition(places[each->GetIdx()]);
    launch(90);
    // Stopping at once ends the hero's turn where it stands. A flight would upset the places and
    // could hurt the monster.
    hero().Stop();
    runUntil(kPveStateMonsterAttack);

    // A monster's attack takes 300 ms on top of the shape's own hold. The 1 is again the step that
    // begins it, which runUntil() doesn't count.
    EXPECT_EQ(runUntil(kPveStateMonsterAtkOver) + 1, (300 + GetParam().holdMs) / kBattleStepMs);
    for (int slot = 0; slot < kHeroSlots; ++slot)
        EXPECT_EQ(lostBy(hero(slot)), 100 * GetParam().hits[slot]) << slot;
}

// What looks random counts from round 1 + monster 101; homing shots add the skill's 1201, rebounds also its 1 shot.
INSTANTIATE_TEST_SUITE_P(Skills, MonsterShapes,
                         testing::Values(Shape{"blast", kSkillTypeBomb, {1, 0, 0, 0}, 1000},
                                         Shape{"track", kSkillTypeTrack, {0, 0, 0, 1}, 200},
                                         Shape{"spread", kSkillTypeSpread, {1, 0, 1, 1}, 300},
                                         Shape{"shockWave", kSkillTypeShockWave, {1, 0, 0, 1}, 300},
                                         Shape{"ray", kSkillTypeRayLaser, {0, 0, 1, 0}, 1200},
                                         Shape{"row", kSkillTypeLaserRow, {1, 1, 0, 0}, 1200},
                                         Shape{"column", kSkillTypeLaserColumn, {0, 0, 1, 0}, 1200},
                                         Shape{"cross", kSkillTypeLaserCross, {1, 1, 1, 0}, 1200},
                                         Shape{"diagonal", kSkillTypeLaserDiagonal, {0, 0, 0, 1}, 1200},
                                         Shape{"all", kSkillTypeAllMonsters, {1, 1, 1, 1}, 1200},
                                         Shape{"rebound", kSkillTypeReboundLaser, {1, 1, 0, 0}, 1200}));

TEST_F(Skills, AHitShowsWhenItsBulletArrives)
{
    friendSkill.Type = kSkillTypeSpread;
    friendSkill.Count = 10;
    heroRow(0).PassiveSklID = friendSkill.ID;
    addMonster(kElite, {116, 730});
    begin();
    // The first argument is the hero that touches, the second the one whose friend skill goes off.
    fight::heroFreSkillIsAttack(hero(1), hero(0));

    ASSERT_EQ(screen.monsters[0].hits.size(), 1u);
    // The bullet flies 400 units at 800 a second, half a second. With the 0.1 before it and four
    // more tenths, the hit shows after 1.0 second.
    EXPECT_FLOAT_EQ(screen.monsters[0].hits[0].delay, 0.1f + 400.f / 800 + 4 * 0.1f);
    // No step has run since the skill was set off: the damage is booked at once and only its
    // display waits for the bullet.
    EXPECT_EQ(lostBy(monster()), 100) << "twice 50, on the weak point";
    EXPECT_EQ(battle.GetCombo(), 2);
}

TEST_F(Skills, AReboundLaserGoesOnFromTheWallWhenItGetsThere)
{
    // The row is replaced as a whole and fields not named here go back to their defaults, so the
    // ID has to be carried over.
    uniqueSkill = {.ID = uniqueSkill.ID,
                   .Type = kSkillTypeReboundLaser,
                   .Times = 3,
                   .Width = 400,
                   .UniqueType = kUniqueFireInPlace};
    begin();
    hero().SetPosition({320, 500});
    launch(0, true);
    EXPECT_EQ(runUntil([&] { return screen.beams.size() == 2; }), 800 / kBattleStepMs);
    EXPECT_EQ(runUntil([&] { return screen.beams.size() == 3; }), 1600 / kBattleStepMs);

    EXPECT_EQ(screen.beams[1].start, (T_Point{640, 500}));
    // The beam is 50 longer than the 640 from wall to wall.
    EXPECT_EQ(screen.beams[1].length, 690);
    EXPECT_EQ(screen.beams[2].start, (T_Point{0, 500}));
    EXPECT_EQ(screen.beams[2].angle, 0);
}

TEST_F(Skills, EachTouchOfAUniqueLaunchFiresALaserOfItsOwn)
{
    uniqueSkill.Type = kSkillTypeReboundLaser;
    uniqueSkill.UniqueType = kUniqueFireOnTouch;
    begin();
    launch(0, true);
    runUntil(kPveStateHeroRoundOver);
    // The hero flies to the right past its three team mates, and the beams start farther right one
    // after the other.
    ASSERT_EQ(screen.beams.size(), 3u);
    EXPECT_LT(screen.beams[0].start.x, screen.beams[1].start.x);
    EXPECT_LT(screen.beams[1].start.x, screen.beams[2].start.x);
}

TEST_F(Skills, ALaserThatABlastSetsOffSetsOutAlongTheAttackersWay)
{
    T_SkillInfo& blast = edit(tables->getSkillInfo(1002));
    blast = {.ID = blast.ID, .Type = kSkillTypeBomb, .Range = 150, .Times = 1};
    friendSkill.Type = kSkillTypeReboundLaser;
    heroRow(1).PassiveSklID = blast.ID;
    heroRow(2).PassiveSklID = friendSkill.ID;
    begin();
    launch(45);
    // Hero 0 touches hero 1, whose blast reaches hero 2 and sets off its laser. The laser takes
    // the angle of hero 0's launch, although hero 0 never touched hero 2.
    fight::heroFreSkillIsAttack(hero(0), hero(1));
    ASSERT_EQ(screen.beams.size(), 1u);
    EXPECT_EQ(screen.beams[0].angle, 45);
}

TEST_F(Skills, AFriendSkillFiresAllItsShotsOnceARound)
{
    friendSkill = {.ID = friendSkill.ID, .Type = kSkillTypeAllMonsters, .Times = 3, .Interval = 200};
    heroRow(2).PassiveSklID = friendSkill.ID;
    begin();
    launch(0);
    // A shot of a friend skill takes 50, so at 100 the second one has landed. The third follows
    // after the interval of 200 ms, which is 8 steps.
    runUntil([&] { return lostBy(monster()) == 100; });
    EXPECT_EQ(runUntil([&] { return lostBy(monster()) == 150; }), 8);
    finishTurn();
    EXPECT_EQ(lostBy(monster()), 150);

    fight::heroFreSkillIsAttack(hero(1), hero(2));
    // This is the next round, so the skill may go off again, and its first shot lands within the
    // call.
    EXPECT_EQ(lostBy(monster()), 200);
}

TEST_F(Skills, ABlastSetsOffTheTeamMatesInItButASoloBlastDoesNot)
{
    friendSkill.Range = 150;
    for (int slot = 0; slot < kHeroSlots; ++slot)
        heroRow(slot).PassiveSklID = friendSkill.ID;
    addMonster(kCommon, {560, 400});
    for (E_Skill_Type type : {kSkillTypeBomb, kSkillTypeBombSolo}) {
        friendSkill.Type = type;
        // Starting again for the second type gives the monster its full points back; otherwise the
        // 100 from the first type would still count.
        begin();
        fight::heroFreSkillIsAttack(hero(0), hero(1));
        // The solo blast takes nothing from the monster, so the blast of the hero that is touched
        // doesn't reach that far by itself.
        EXPECT_EQ(lostBy(monster()), type == kSkillTypeBomb ? 100 : 0); // the last two of the chain reach it
    }
}

TEST_F(Skills, FriendSkillsThatGiveGoToWhoTouches)
{
    heroRow(2).PassiveSklID = friendSkill.ID;
    uniqueSkill.Round = 5;
    const auto touch = [&](E_Skill_Type type, uint8_t buff) {
        // For a buff skill UniqueType carries the kind of buff. LaunchRound is what
        // kSkillTypeRoundSub takes off the wait: 5 - 2 leaves 3.
        friendSkill = {.ID = friendSkill.ID, .Type = type, .UniqueType = buff, .LaunchRound = 2, .EffectParam1 = 150};
        begin();
        hero().AlterHp(-300);
        launch(90);
        fight::heroFreSkillIsAttack(hero(0), hero(2));
    };

    touch(kSkillTypeHeal, 0);
    EXPECT_EQ(lostBy(hero()), 250);
    touch(kSkillTypeRoundSub, 0);
    EXPECT_EQ(hero().GetSklRound(), 3);
    touch(kSkillTypeBuff, kBuffAttackUp);
    // The attack of 100 gains 150 percent of itself.
    EXPECT_EQ(hero().GetAttack(), 250);
    touch(kSkillTypeBuff, kBuffSpeedUp);
    // The speed doesn't follow the 150: it goes from 1200 to 1800, and the launch gets half a
    // second more than its usual three.
    EXPECT_EQ(hero().GetSpeed(), 1800u);
    EXPECT_EQ(hero().GetMoveTime(), 3500);
}

TEST_F(Skills, AMultipleAttackStopsAtTheMonsterStrikesAndEndsWithItsShots)
{
    uniqueSkill.UniqueType = kUniqueMultipleAttack;
    uniqueSkill.Type = kSkillTypeAllMonsters;
    // The number of strikes. With an attack of 100 they take 400, the 300 percent below adds 300,
    // and a further 100 makes 800.
    uniqueSkill.EffectParam1 = 4;
    uniqueSkill.EffectParam2 = 300;
    addMonster(kCommon, {116, 600});
    begin();
    launch(90, true);
    runUntil(kPveStateHeroRoundOver);
    constexpr int kDamage = 100 + 4 * 100 + 300;
    EXPECT_EQ(lostBy(monster()), kDamage);
    // The hero ends one unit before the monster's edge at 560 and does not rebound.
    EXPECT_EQ(hero().GetPosition(), (T_Point{116, 559}));

    finishTurn();
    // The other three heroes have their turns first, then it is the first hero's again.
    for (int turn = 1; turn < kHeroSlots; ++turn)
        pass();
    launch(90);
    // One step is enough, because the hero still stands right below the monster.
    run(1);
    EXPECT_EQ(lostBy(monster()), kDamage + 100) << "the next launch counts too";
}

TEST_F(Skills, LaunchedTeamMatesStrikeToo)
{
    uniqueSkill.UniqueType = kUniqueLaunchMates;
    begin();
    launch(0, true);
    run(8);
    EXPECT_TRUE(hero(2).IsProgressCollision());
    // This is the full speed of a launch: the team mate flies and strikes as if it were launched
    // itself.
    EXPECT_EQ(hero(2).GetSpeed(), 1200u);
    EXPECT_EQ(hero(2).GetDirection(), (T_Point{-1, 0}));
}

TEST_F(Skills, AUniqueSkillCountsDownFromTheRoundAfterItsUse)
{
    uniqueSkill.Round = 4;
    begin();
    launch(90, true);
    // A battle begins with the full wait of 4 rounds, so asking for the skill now gives a plain
    // launch.
    EXPECT_FALSE(sent.all<MSG_REQUEST_DUNGEON_HERO_ATTACK>().back().withSkill) << "it wasn't ready";
    finishTurn();
    for (int turn = 1; turn < 4; ++turn)
        pass();

    battle.UINoticeHeroAttack(90, true);
    // A launch with the unique skill is preceded by 3 seconds before the attack state begins.
    EXPECT_EQ(runUntil(kPveStateHeroAttack), 3000 / kBattleStepMs);
    finishTurn();
    // The round in which the skill is used doesn't count, so the wait is still the full 4 when it
    // ends. Hero 1 has waited just as long without using its skill and stays ready at 0.
    EXPECT_EQ(hero(0).GetSklRound(), 4);
    EXPECT_EQ(hero(1).GetSklRound(), 0);
}

TEST_F(Skills, AShieldForAllHoldsForItsRoundsOfMonsterAttacks)
{
    armMonsters(kSkillTypeAllMonsters);
    uniqueSkill = {.ID = uniqueSkill.ID,
                   .Count = 1,
                   .UniqueType = kUniqueByHitDown,
                   .LaunchTarget = kLaunchTargetAll,
                   .LaunchRound = 2,
                   .EffectParam1 = 75};
    begin();
    launch(90, true);
    EXPECT_EQ(hero().GetMoveTime(), 0);
    finishTurn();
    pass();
    EXPECT_THAT(heroLosses(), ElementsAre(50, 50, 50, 50));
    pass();
    EXPECT_THAT(heroLosses(), ElementsAre(150, 150, 150, 150));
}

TEST_F(Skills, MonstersAreDelayedAndWeakened)
{
    armMonsters(kSkillTypeAllMonsters);
    addMonster(kCommon, {116, 600});
    addMonster(kCommon, {500, 800});
    uniqueSkill = {
        .ID = uniqueSkill.ID, .UniqueType = kUniqueDelayMonsters, .LaunchTarget = kLaunchTargetOne, .LaunchRound = 3};
    begin();
    launch(90, true);
    // Only the monster that is touched is delayed: it would strike in 1 round and now does so in 1
    // + 3.
    EXPECT_EQ(monster(0).GetRound(0), 4);
    EXPECT_EQ(monster(1).GetRound(0), 1);

    uniqueSkill = {
        .ID = uniqueSkill.ID, .UniqueType = kUniqueWeakenMonsters, .HitEffect = 1, .HitRound = 1, .EffectParam1 = 50};
    begin();
    launch(90, true);
    finishTurn();
    // The monster that was touched strikes at half its attack and the other at full. One round
    // later the weakening is over and both take 100.
    EXPECT_EQ(lostBy(hero(3)), 50 + 100);
    pass();
    EXPECT_EQ(lostBy(hero(3)), 150 + 200);
}

TEST_F(Skills, ReductionsMultiplyAndNeverGoBelowNothing)
{
    begin();
    hero().InsertBuffEffect({kBuffAttackDown, 20}, true);
    hero().InsertBuffEffect({kBuffAttackDown, 20}, true);
    // Two reductions of 20 percent give 100 x 0.8 x 0.8 = 64, not 60. One of more than 100 percent
    // stops at 0, as a negative attack would heal.
    EXPECT_EQ(hero().GetAttack(), 64);
    hero().InsertBuffEffect({kBuffAttackDown, 150}, true);
    EXPECT_EQ(hero().GetAttack(), 0);
}

TEST_F(Skills, MonstersAttackASecondApartAndEachReportsItsOwnDamage)
{
    armMonsters(kSkillTypeAllMonsters);
    monsterSkill.Times = 2; // with no interval between them
    const uint32_t first = addMonster(kCommon, {100, 800});
    addMonster(kElite, {300, 800});
    const uint32_t last = addMonster(kCommon, {500, 800});
    begin();
    launch(-90);
    hero().Stop();
    // 100 is the first shot of the first monster and 300 the first shot of the last, so the second
    // is measured from start to start. The elite monster between them has nothing to fire and
    // takes up no time.
    runUntil([&] { return lostBy(hero()) == 100; });
    EXPECT_EQ(runUntil([&] { return lostBy(hero()) == 300; }), 1000 / kBattleStepMs);
    finishTurn();

    const auto reports = sent.all<MSG_REQUEST_DUNGEON_ROUND_RET>();
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_EQ(reports[0].reporterId, first);
    EXPECT_EQ(reports[1].reporterId, last);
    EXPECT_EQ(reports[1].count, 4);
    // Both shots of the last monster make 200. The 200 that the first one took must not appear
    // here, though the heroes have lost 400 by now.
    EXPECT_EQ(reports[1].changes[3].hpChange, -200);
}

TEST_F(Skills, AReboundLaserWithNobodyLeftToAimAtDoesNotHoldUpTheDefeat)
{
    friendSkill.Type = kSkillTypeAllMonsters;
    // One strike worth a hero's full points fells the whole team. This monster is added first, so
    // the rebound laser of the second one finds no target, and its attack still has to finish for
    // the battle to end.
    monsterRow(kElite).Skills = {{friendSkill.ID, kHeroHp}};
    armMonsters(kSkillTypeReboundLaser);
    addMonster(kElite, {300, 800});
    addMonster(kCommon, {500, 800});
    begin();
    pass();
    ASSERT_EQ(battle.GetState(), kPveStateSendOverMsgToSrv);
    EXPECT_EQ(sent.all<MSG_REQUEST_LEAVE_DUNGEON>().at(0).score, 0);
}

TEST_F(Skills, ASkillWithoutARowIsNoSkill)
{
    // No skill has this ID. It has to be read as 0, no skill, so that the launch, the touches and
    // the monster's turn go by without it and round 2 begins.
    heroRow(0).ActiveSklID = heroRow(2).PassiveSklID = 9999;
    monsterRow(kCommon).Skills = {{9999, 100}};
    begin();
    launch(0, true);
    finishTurn();
    EXPECT_EQ(battle.GetRound(), 2u);
    EXPECT_EQ(hero().GetUniqueSklID(), 0);
    EXPECT_EQ(monster().GetSkillID(0), 0);
}

TEST_F(Skills, TalentsActAtTheirMoment)
{
    uniqueSkill.Round = 9;
    giveTalent(heroRow(1).TalentIDs,
               {.TriggerType = kTalentOnFirstBatch, .EffectType = kTalentHastenHeroes, .Round = 2});
    giveTalent(heroRow(1).TalentIDs,
               {.TriggerType = kTalentOnRound, .TriggerParam = 3, .EffectType = kTalentHealSelf, .Value1 = 25});
    begin();
    // The talent belongs to hero 1 but shortens the wait of the whole team: 9 - 2 = 7, seen here
    // on hero 3.
    EXPECT_EQ(hero(3).GetSklRound(), 7);

    // The hero falls in round 1. A single pass() then leads to round 3, where its talent gives
    // back 25 percent of 1000 and so revives it.
    hero(1).AlterHp(-kHeroHp);
    EXPECT_THAT(screen.reviveButtons, ElementsAre(1));
    pass(); // the fallen hero's round 2 goes by with it
    EXPECT_EQ(hero(1).GetHp(), 250);
    EXPECT_EQ(screen.heroes[1].revivals, 1);
    EXPECT_THAT(screen.reviveButtons, IsEmpty());
}

TEST_F(Skills, AHeroThatItsDeathTalentSavesIsNotShownFallen)
{
    giveTalent(heroRow(0).TalentIDs, {.TriggerType = kTalentOnDeath, .EffectType = kTalentHealSelf, .Value1 = 50});
    begin();
    // The loss is far larger than the points left, but the talent counts from zero: half of 1000
    // is 500.
    hero().AlterHp(-5000);
    EXPECT_EQ(hero().GetHp(), 500);
    EXPECT_THAT(screen.reviveButtons, IsEmpty());
    // The hero was never shown as fallen, so there is no revival to show and no offer to make.
    EXPECT_EQ(screen.heroes[0].revivals, 0);
    EXPECT_FALSE(battle.GetReviveOffer(0));
}

} // namespace
