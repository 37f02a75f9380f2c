/*
 * Checks when props are on the field and what they do to a hero that runs into them. A test fills
 * in the shared row `prop`, and runIntoIt() places it above the first hero, starts the battle and
 * launches the hero straight at it. The checks then read the hero's losses, place, direction and
 * speed, or whether the prop still has an effect. Tests about rounds go from turn to turn with
 * pass() instead.
 */
#include "Arena.h"

namespace {

class Props : public Arena {
protected:
    static constexpr T_Point kAhead = {116, 500}; ///< of the first hero, straight up

    void setProp(E_Prop_Type type, uint8_t spe, uint16_t param1, uint16_t param2)
    {
        prop.Type = type;
        prop.Spe = spe;
        prop.Param1 = param1;
        prop.Param2 = param2;
    }

    /// Ends with the step in which the first hero runs into `prop`.
    void runIntoIt()
    {
        addProp(prop, kAhead);
        begin();
        // The hero goes in with 500 of its 1000 points lost, so that healing has something to give
        // back. Expected losses therefore start from 500.
        hero().AlterHp(-500);
        launch(90);
        runUntil([&] { return hero().IsHit(); });
    }

    Prop& placed(int slot = 0) { return *battle.GetDungeonProp(slot); }
};

TEST_F(Props, ComeAndGoByTheirRounds)
{
    const struct {
        uint16_t first, interval, stay;
        const char* rounds;
    } cases[] = {{3, 0, 0, "--xxxxx"},
                 {0, 2, 1, "x-x-x-x"},
                 {2, 3, 2, "-xx-xx-"},
                 {0, 0, 2, "x------"},
                 {10000, 1, 0, "-------"}};
    addProp(prop, {300, 600});
    // The values are the first round, the interval and the stay. With 2, 3 and 2 the prop is there
    // in rounds 2 and 3, then again in 5 and 6. A stay of 0 without an interval has no end.
    for (const auto& each : cases) {
        prop.AppearRound = each.first;
        prop.AppearInterval = each.interval;
        prop.ExistRound = each.stay;
        begin();
        std::string seen;
        // The round is noted before pass() ends it, so the first character stands for round 1.
        for (; seen.size() < 7; pass())
            seen += placed().IsAffect() ? 'x' : '-';
        EXPECT_EQ(seen, each.rounds);
    }
}

TEST_F(Props, AFloorTrapTakesAShareAndAnAmount)
{
    setProp(kPropFloorTrap, 2, 10, 5);
    heroRow(0).Attribute = 1;
    runIntoIt();
    // 10 percent of 1000 plus 5 is 105, and attribute 2 against 1 makes that 105 x 1.2 = 126.
    EXPECT_EQ(lostBy(hero()), 500 + 126);
}

TEST_F(Props, ATalentLetsAHeroIgnoreACategory)
{
    setProp(kPropBrake, 0, 90, 0);
    prop.TalentType = 2;
    otherProp.Type = kPropFloorTrap;
    otherProp.TalentType = 3;
    // This prop is added before the one in runIntoIt(), so it takes slot 0 and the brake slot 1.
    const uint32_t other = addProp(otherProp, {320, 500});
    giveTalent(heroRow(0).TalentIDs,
               {.TriggerType = kTalentOnSetUp, .EffectType = kTalentIgnoreProps, .EffectParam = 2});
    runIntoIt();
    // The hero went through the brake at 500, and the first thing it hit was the wall at 918.
    EXPECT_EQ(hero().GetPosition().y, 918);

    const uint32_t ignored = placed(1).GetID();
    EXPECT_LT(screen.props.views[ignored].opacity, 255);
    EXPECT_EQ(screen.props.views[other].opacity, 255);
    finishTurn();
    EXPECT_EQ(screen.props.views[ignored].opacity, 255);
}

TEST_F(Props, ABrakeWithoutAShareStopsTheHero)
{
    setProp(kPropBrake, 0, 90, 0);
    runIntoIt();
    // 470 is the near edge of the prop, which reaches 30 units from its centre.
    EXPECT_EQ(hero().GetPosition(), (T_Point{116, 470}));
    EXPECT_EQ(hero().GetMoveTime(), 0);
    EXPECT_EQ(screen.heroes[0].state, kHeroUIStateStand);
}

TEST_F(Props, AHealingPadIsUsedUp)
{
    setProp(kPropHeal, 0, 10, 7);
    prop.IsOnce = 1;
    runIntoIt();
    EXPECT_EQ(lostBy(hero()), 500 - 107);
    EXPECT_FALSE(placed().IsAffect());
}

TEST_F(Props, ATeleporterDoesNotSendTheHeroStraightBack)
{
    setProp(kPropTeleport, 50, 500, 600);
    otherProp.Type = kPropTeleport;
    // The exit has a teleporter of its own that points back to the first one. Without a rule
    // against it, the hero would be sent to and fro.
    otherProp.Param1 = 116;
    otherProp.Param2 = 500;
    addProp(otherProp, {500, 600});
    runIntoIt();
    EXPECT_EQ(hero().GetPosition(), (T_Point{500, 600}));
    EXPECT_EQ(hero().GetSpeed(), 600u);

    // The hero waits at the exit before it flies on: after 48 frames it is still there.
    for (int frame = 0; frame < 1200 / kBattleStepMs; ++frame)
        battle.Update(100);
    EXPECT_EQ(hero().GetPosition(), (T_Point{500, 600}));
    run(4);
    EXPECT_EQ(hero().GetPosition().x, 500);
    // At speed 600 a step covers 15 units, so passing 640 takes three of the four steps.
    EXPECT_GT(hero().GetPosition().y, 640);
}

TEST_F(Props, ARedirectorTurnsTheHeroUnlessItPointsAtItself)
{
    setProp(kPropRedirect, 0, 400, 500);
    runIntoIt();
    EXPECT_EQ(hero().GetDirection(), (T_Point{1, 0}));

    // Props add up in `content`, so the first redirector has to go before another is placed.
    content.props = {};
    // From a prop to itself there is no direction, only a zero vector that would leave the hero
    // without a way to go. It keeps flying up.
    setProp(kPropRedirect, 0, 116, 500);
    runIntoIt();
    EXPECT_EQ(hero().GetDirection(), GetUnitVector(GetAngleVector(90)));
}

TEST_F(Props, ASpeedPadThatStaysCannotMakeALaunchEndless)
{
    setProp(kPropBuff, kBuffSpeedUp, 60000, 0);
    runIntoIt();
    // The pad asks for far more than this, so 30000 is the cap. The launch must still end within
    // 13 seconds.
    EXPECT_EQ(hero().GetSpeed(), 30000u);
    EXPECT_LE(runUntil(kPveStateHeroRoundOver), 13000 / kBattleStepMs);
}

TEST_F(Props, ABrokenObstacleIsReportedAndReleasesItsOwn)
{
    prop.Hp = 60;
    prop.IsBlock = 1;
    prop.DropProps = {{otherProp.ID}};
    const uint32_t id = addProp(prop, kAhead);
    addProp(otherProp, {400, 700}, kObjectProp, id);
    begin();
    EXPECT_FALSE(placed(1).IsAffect());
    launch(90);
    finishTurn();

    EXPECT_FALSE(placed(0).IsAffect());
    EXPECT_TRUE(placed(1).IsAffect());
    const MSG_DUNGEON_ROUND_DB change = sent.all<MSG_REQUEST_DUNGEON_ROUND_RET>().at(0).changes[0];
    // The blow is worth 100, but the prop had only 60 points, and the loss reported is what it
    // really had.
    EXPECT_EQ(std::tuple(change.kind, change.id.get(), change.hpChange.get()), std::tuple(kObjectProp, id, -60));
}

TEST_F(Props, ABombCountsDownAndHurtsWhoIsNear)
{
    setProp(kPropBomb, 1, 10, 20);
    // For a bomb this is the number of rounds until it goes off, so the third pass() brings the
    // blast: 10 percent of 1000 plus 20.
    prop.Hp = 3;
    prop.Round = 100;
    addProp(prop, {200, 380});
    begin();
    pass();
    pass();
    EXPECT_THAT(heroLosses(), ElementsAre(0, 0, 0, 0));
    pass();
    EXPECT_THAT(heroLosses(), ElementsAre(120, 120, 0, 0));
    EXPECT_FALSE(placed().IsAffect());
}

TEST_F(Props, AMonstersPropsComeWithItsSkillAndGoWithIt)
{
    armMonsters(kSkillTypeTrack);
    monsterSkill.PropID = prop.ID;
    // On demand, this one waits for the monster's skill that names it in PropID, while the other
    // waits until its master is beaten. The elite monster stays behind so that a monster is left
    // after that.
    prop.AppearRound = T_PropInfo::kOnDemand;
    otherProp.AppearInterval = T_PropInfo::kOnDemand;
    const uint32_t master = addMonster(kCommon, {300, 800});
    addMonster(kElite, {500, 800});
    addProp(prop, {300, 600}, kObjectMonster, master);
    addProp(otherProp, {400, 600}, kObjectMonster, master);
    begin();
    const auto onField = [&] { return std::pair(placed(0).IsAffect(), placed(1).IsAffect()); };
    EXPECT_EQ(onField(), std::pair(false, false));
    pass();
    EXPECT_EQ(onField(), std::pair(true, false));
    beat({0});
    EXPECT_EQ(onField(), std::pair(false, true));
}

TEST_F(Props, AWallTrapCoversItsStretchOfItsWall)
{
    const struct {
        // The wall is passed as the prop's x and the start of the stretch as its y. The hero meets
        // the wall at y = 330, and starts from 270 to 330 catch it, so a stretch is 60 long with
        // both ends included. 4 percent of 1000 is 40.
        E_Wall wall;
        uint16_t start;
        int lost;
    } cases[] = {{kWallLeft, 330, 40}, {kWallLeft, 270, 40},        {kWallLeft, 269, 0},
                 {kWallLeft, 331, 0},  {kWallLeft, kWholeWall, 40}, {kWallRight, kWholeWall, 0}};
    setProp(kPropWallTrap, 0, 4, 0);
    for (const auto& each : cases) {
        content.props = {};
        addProp(prop, {float(each.wall), float(each.start)});
        begin();
        hero().SetPosition({50, 330});
        launch(180);
        run(1);
        EXPECT_EQ(lostBy(hero()), each.lost) << +each.wall << " from " << each.start;
    }
}

TEST_F(Props, OneWithoutARowNeverComesAndTheOthersDo)
{
    addProp({.ID = 9999}, kAhead);
    addProp(prop, {400, 700});
    begin();
    launch(90);
    finishTurn();
    // The prop without a row still takes its slot, so the next one stays in slot 1.
    EXPECT_FALSE(placed(0).IsAffect());
    EXPECT_TRUE(placed(1).IsAffect());
}

} // namespace
