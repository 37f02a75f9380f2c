/*
 * Runs the offline fight up to its first launch and then plays hits, states, bullets and traps on
 * the views directly. What is checked is what a player would see: floating numbers, rotation,
 * tint, position and the nodes left in the tree. Most effects take time, so the tests step by
 * frames where the exact moment matters and wait where just the end result does.
 */
#include "BattleRows.h"
#include "BattleUI.h"
#include "ParticleSystem.h"
#include "PveBattle.h"
#include "SpreadBullet.h"
#include "WallTrapLines.h"

#include "ShellTest.h"

using namespace engine;

namespace {

/// The offline fight, waiting for its first launch.
class UnitViews : public ShellTest {
protected:
    UnitViews()
    {
        // EXPECT and not ASSERT, which returns from the function and can't be used in a
        // constructor.
        EXPECT_TRUE(gameManager()->initBattleTest());
        // The limit lets a fight that never gets ready fail instead of hanging.
        for (int frame = 0; frame < 1000 && battle().GetState() != kPveStateHeroAtkReady; ++frame)
            frames();
        wait(1);
    }

    static BTHeroUI& hero() { return *battleUI().getHeroUI(1); }
    static BTMonsterUI& monster() { return *battleUI().getMonsterUI(0); }

    static int floatingNumbers()
    {
        // Numbers are told from the other children by their layer alone.
        const auto isNumber = [](const Node* node) { return node->zOrder() == kZDamage; };
        return static_cast<int>(std::ranges::count_if(battleUI().children(), isNumber));
    }

    static bool hasTint(const Node& node)
    {
        const auto isTinted = [](const Node* child) { return child->color() != kWhite; };
        // Looks at the direct children, since a unit is tinted through its parts and not as a
        // whole.
        return std::ranges::any_of(node.children(), isTinted);
    }
};

TEST_F(UnitViews, HitsShowWhenTheirDelaysAreOver)
{
    // The delays are deliberately out of order: a long one in front must not hold up the shorter
    // ones behind it. The undelayed hit shows at once, both of 0.04 with the second frame, and
    // 0.29 after the wait.
    for (const float delay : {0.29f, 0.04f, 0.f, 0.04f})
        monster().noticeByHit({.damage = 7, .delay = delay});

    EXPECT_EQ(floatingNumbers(), 1);
    frames(1);
    EXPECT_EQ(floatingNumbers(), 1);
    frames(1);
    EXPECT_EQ(floatingNumbers(), 3);
    wait(0.25f);
    EXPECT_EQ(floatingNumbers(), 4);
}

TEST_F(UnitViews, SparksTrailALaunchUntilItEnds)
{
    // Taken before the launch, so it stays with this hero even if the turn passes to another.
    const Hero& hero = *battle().GetAttackHero();
    const auto trails = [&] {
        return std::ranges::count_if(battleUI().children(), [&](const Node* child) {
            const auto* sparks = dynamic_cast<const ParticleSystem*>(child);
            // Sparks that have stopped emitting may linger as nodes, so they count just while
            // active and exactly where the hero is now.
            return sparks && sparks->isActive() && toPoint(sparks->position()) == hero.GetPosition();
        });
    };
    finger().begin({320, 500});
    for (float y : {400.f, 300.f})
        finger().move({320, y});
    finger().end({320, 300});
    battle().GetAttackHero()->SetSpeedScale(0); // so that nothing but time ends it
    wait(0.5f);
    EXPECT_EQ(trails(), 2);
    wait(3);
    EXPECT_EQ(trails(), 0);
}

TEST_F(UnitViews, OnlyTheHeroThatIsTeleportedVanishes)
{
    BattleView::get().callHeroHitConveyAct(*battle().GetHero(1), {}, {}, {});
    EXPECT_FALSE(hero().isVisible());
    // The attacker is another hero than number 1 and must not be hidden with it.
    EXPECT_TRUE(battleUI().getHeroUI(battle().GetAttackerIdx())->isVisible());
    wait(1);
    EXPECT_TRUE(hero().isVisible());
}

TEST_F(UnitViews, AHitFromTheVeryMiddleKnocksNobodyAway)
{
    for (UnitView* view : std::initializer_list<UnitView*>{&hero(), &monster()}) {
        const Vec2 before = view->position();
        // The hit comes from the unit's own position, so the direction to be thrown in has no
        // length. Dividing by it would give no valid position, and the comparison below would fail
        // for that too.
        const T_UnitByHit hit{.hitPos = toPoint(before), .hitType = kHitRebound};
        view == &hero() ? hero().noticeByHit(hit) : monster().noticeByHit(hit);
        frames(3);
        EXPECT_LT(view->position().distanceTo(before), 5);
    }
}

TEST_F(UnitViews, AFallenHeroStaysDownUntilItIsRevived)
{
    hero().setState(kHeroUIStateFallen);
    // Neither a hit, nor the state for standing, nor the end of a special act may raise the hero
    // or show a number. Getting up is left to revive.
    hero().noticeByHit({.damage = 7});
    hero().setState(kHeroUIStateStand);
    hero().stopHeroUniqueAct();
    wait(0.5f);
    EXPECT_EQ(hero().getState(), kHeroUIStateFallen);
    EXPECT_EQ(hero().rotation(), 90);
    EXPECT_EQ(floatingNumbers(), 0);

    hero().revive();
    wait(0.5f);
    EXPECT_EQ(hero().getState(), kHeroUIStateStand);
    EXPECT_EQ(hero().rotation(), 0);
    EXPECT_FALSE(hasTint(hero()));
}

TEST_F(UnitViews, AHeroThatGetsUpStandsUprightEvenIfTheNextTurnBeginsMeanwhile)
{
    hero().setState(kHeroUIStateFallen);
    wait(0.5f);
    hero().revive();
    wait(0.1f);
    // Proves that the hero is still on its way up when the next state arrives. Simply stopping the
    // movement there would leave it tilted.
    EXPECT_GT(hero().rotation(), 30);
    hero().setState(kHeroUIStateStand);
    wait(0.5f);
    EXPECT_EQ(hero().rotation(), 0);
}

TEST_F(UnitViews, AnAttackThatIsCutShortLeavesNoTint)
{
    monster().setState(kMonsterUIStateAttack);
    wait(0.2f);
    // Without a tint at this point the check at the end would prove nothing.
    ASSERT_TRUE(hasTint(monster()));

    monster().setState(kMonsterUIStateStand);
    wait(1);
    EXPECT_FALSE(hasTint(monster()));
}

TEST_F(UnitViews, ABulletEndsAtTheOtherSideOnly)
{
    const Vec2 below = monster().position() - Vec2{0, 150};
    const auto reach = [below](E_Skill_Side side) {
        // The reference keeps the bullet alive after it has left its parent, so that its last
        // position can be read.
        const RefPtr<CSpreadBullet> bullet =
            CSpreadBullet::create({.side = side, .speed = 1000, .width = 20}, below, 90, "EftSpread_1_1.png", 0);
        battleUI().getSkillBatchNode()->addChild(bullet);
        wait(1);
        EXPECT_EQ(bullet->parent(), nullptr);
        return bullet->position().y;
    };

    // Fired upwards from 150 below the monster. A hero's bullet stops before the monster's middle,
    // while the monster's own passes through and flies on beyond 990.
    EXPECT_LT(reach(kSkillSideHero), monster().position().y);
    EXPECT_GT(reach(kSkillSideMonster), 990);
}

TEST_F(UnitViews, AWallTrapBurnsWhereItHurts)
{
    const struct {
        Vec2 place;
        std::vector<Vec2> middles;
    } cases[] = {
        {{+kWallLeft, 300}, {{20, 500}}},
        {{+kWallTop, 120}, {{320, 940}}},
        {{+kWallBottom, 440}, {{540, 220}}}, // cut off at the corner
        {{0, kWholeWall}, {{320, 940}, {320, 220}, {20, 585}, {620, 585}}},
    };
    for (const auto& [place, middles] : cases) {
        Node* parent = Node::create();
        addWallTrapLines(*parent, {.Scale = 0, .Type = kPropWallTrap, .OjRadius = 200}, place, {});

        std::vector<Vec2> found;
        for (const Node* flames : parent->children())
            found.push_back(flames->position());
        EXPECT_EQ(found, middles) << place.x;
    }
}

} // namespace
