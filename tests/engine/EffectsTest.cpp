/*
 * Checks particle systems, skeleton animations and motion streaks by running frames and then
 * reading pixels, counts and log lines. The fixture writes a small sheet with a white and a red
 * square into a temporary folder, so skeletons have pictures of known colour and size. Particle
 * tests go through emitter(), skeleton tests through toy(), which registers a JSON text under one
 * fixed name and collects the names of finished animations in completed. Times are chosen against
 * a frame of 0.025 seconds, and most expected positions start from (100, 100), where both helpers
 * put their node.
 */
#include "Actions.h"
#include "Armature.h"
#include "EngineTest.h"
#include "LogCapture.h"
#include "MotionStreak.h"
#include "ParticleSystem.h"
#include "TemporaryFolder.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

constexpr Rgba kNothing{0, 0, 0};
// The default colour is white, not black, so empty braces here differ from kNothing.
constexpr Rgba kFullWhite{};

class Effects : public EngineTest {
protected:
    Effects()
    {
        // Left half white, right half red.
        Image sheet{40, 20, std::vector<Rgba>(800)};
        // The remainder by 40 is the pixel's column: index 59 is column 19 of the second row and
        // white, index 60 is column 20 and red.
        for (size_t index = 0; index < sheet.pixels.size(); ++index)
            sheet.pixels[index] = index % 40 < 20 ? Rgba{} : Rgba{255, 0, 0};
        sheet.savePng(folder.path("sheet.png"));
        folder.provide("Toy0.png", *Files::read(folder.path("sheet.png")));
        // Each frame keeps 2 pixels away from the edges of its own half, so smoothing at its
        // border picks up no foreign colour.
        folder.provide("Toy0.plist", R"(<sheet picture="Toy0.png"><frame name="white" x="2" y="2" w="10" h="10"/>
                                                              <frame name="red" x="22" y="2" w="10" h="10"/></sheet>)");
    }

    /// White squares of 10 that stand still at (100, 100).
    static ParticleSystem* emitter(int count, float duration, float life)
    {
        auto* system = add(make<ParticleSystem>(ParticleRecipe{
            .picture = whitePicture(), .count = count, .duration = duration, .life{life}, .size{10}, .endSize{10}}));
        system->setPosition({100, 100});
        return system;
    }

    // The text must be in the folder before it is registered, and registered before create() looks
    // for "Toy". A further call replaces the description under the same name, which lets a test
    // try several in turn.
    Armature* toy(std::string_view description)
    {
        folder.provide("Toy.ExportJson", description);
        registerSkeleton("Toy.ExportJson");
        Armature* armature = add(Armature::create("Toy"));
        armature->setPosition({100, 100});
        armature->setCompletionCallback([this](std::string_view name) { completed.emplace_back(name); });
        return armature;
    }

    TemporaryFolder folder;
    LogCapture log;
    std::vector<std::string> completed;
};

TEST_F(Effects, ParticlesAreBornAsABurstOrAtTheirRate)
{
    const ParticleSystem* instant = emitter(40, 0, 1);
    const ParticleSystem* burst = emitter(40, 0.12f, 1);
    const ParticleSystem* stream = emitter(10, -1, 1);
    frames();
    EXPECT_EQ(instant->particleCount(), 40);
    EXPECT_EQ(burst->particleCount(), 9);
    EXPECT_EQ(stream->particleCount(), 1);
    wait(0.525f);
    EXPECT_EQ(burst->particleCount(), 40);
    EXPECT_FALSE(burst->isActive());
    EXPECT_EQ(stream->particleCount(), 6);
    for (int frame = 0; frame < 200; ++frame) {
        frames();
        ASSERT_LE(stream->particleCount(), 10);
    }
    // One place may be empty between a death and the next birth, hence 9 and not 10.
    EXPECT_GE(stream->particleCount(), 9);
    EXPECT_TRUE(burst->hasFinished());
}

// Angle 90 points up and the emitter's clockwise turn of 90 makes that right. After 1 s the speed
// gives 100 and the gravity 40 to the local left, which is turned to up; doubled by the scale, the
// particle stands near (300, 180). Its size doubles to 20, so (308, 188) is inside and (312, 180)
// outside. Half its life has passed, so green has fallen from 255 to about 128.
TEST_F(Effects, AParticleFliesInTheEmittersDirectionsAndChangesColour)
{
    ParticleSystem* system = emitter(1, 0, 2);
    system->recipe().angle = {90};
    system->recipe().speed = {100};
    system->recipe().gravity = {-80, 0};
    system->recipe().endColor = {255, 0, 255};
    system->setRotation(90);
    system->setScale(2);
    wait(1);
    EXPECT_NEAR(colorAt(308, 188).g, 128, 1);
    EXPECT_EQ(colorAt(312, 180), kNothing);
}

// The scene moves by 50 after the birth. A free particle is still drawn at 100, while switching to
// Attached shows the same particle at 150 without another frame.
TEST_F(Effects, FreeParticlesStayBehindAndAttachedOnesMoveAlong)
{
    ParticleSystem* system = emitter(1, 0, 1);
    frames();
    scene()->setPosition({50, 0});
    EXPECT_EQ(colorAt(100, 100), kFullWhite);
    system->setFollow(ParticleFollow::Attached);
    EXPECT_EQ(colorAt(100, 100), kNothing);
    EXPECT_EQ(colorAt(150, 100), kFullWhite);
}

TEST_F(Effects, AKeptSystemRestartsUnderAnotherParentAndRemovesItselfOnlyWhenTold)
{
    // The reference keeps the system alive while it has no parent.
    const RefPtr<ParticleSystem> system = emitter(10, -1, 0.5f);
    system->stop();
    wait(1);
    EXPECT_EQ(system->particleCount(), 0);

    system->restart();
    system->removeFromParent();
    add(Node::create())->addChild(system);
    // A hidden system still has to age and emit, otherwise the count below would stay at 0.
    system->setVisible(false);
    wait(1);
    system->stop();
    system->setAutoRemove(true);
    // Stopping ends the births only. The living particles hold the system in the tree for up to
    // their life of 0.5 s, and automatic removal waits for the last of them.
    frames();
    EXPECT_GT(system->particleCount(), 5);
    EXPECT_NE(system->parent(), nullptr);
    wait(0.5f);
    EXPECT_EQ(system->parent(), nullptr);
}

TEST_F(Effects, ABadParticleFileGivesOneLineAndASystemThatEnds)
{
    for (const char* file : {"", "<particles count=", "<sheet/>", R"(<particles count="2000000000" duration="-1"/>)"}) {
        folder.provide("bad.plist", file);
        // The file is loaded twice on purpose: both attempts together may leave only one line in
        // the log.
        ParticleSystem::create("bad.plist");
        const WeakPtr<ParticleSystem> system = add(ParticleSystem::create("bad.plist"));
        system->setAutoRemove(true);
        frames();
        EXPECT_FALSE(system) << file;
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("bad.plist"))) << file;
    }

    // This file can be read, so its wild numbers are taken without a word and only the missing
    // picture is reported. Drawing is part of the test because sizes and colours matter only
    // there.
    folder.provide("odd.plist", R"(<particles picture="gone.png" count="5000" duration="-1" life="-4" speed="1e38"
                                              size="-9" endSize="nan" spin="1e38" color="#12" endColor="#gggggggg"/>)");
    const ParticleSystem* system = add(ParticleSystem::create("odd.plist"));
    frames(3);
    director().draw();
    EXPECT_LE(system->particleCount(), 5000);
    EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("gone.png")));
}

// The hand goes 200 to the right in "once" and 200 up in each round of "round". "home" has no
// keys, so it leads back to the resting pose, blending from the old pose for its first second.
constexpr std::string_view kSlider = R"({
    "bones": [{"name": "hand", "frame": "white"}],
    "animations": {
        "once": {"length": 1, "bones": {"hand": [{"t": 0}, {"t": 1, "x": 200}]}},
        "round": {"length": 1, "loop": true, "bones": {"hand": [{"t": 0}, {"t": 1, "y": 200}]}},
        "home": {"length": 2, "blend": 1}}})";

// The arm stands at (100, 400), turned so that its x axis points down and is stretched by 2. The
// hand's x of 50 therefore becomes 100 downwards, and its picture, held at its left edge, reaches
// from y 300 to 280. The red square covers 295 to 305: it shows at 302, but at 298 the hand lies
// above it thanks to its z, though listed first. The arm's opacity of 0 must not pass on to the
// hand.
TEST_F(Effects, BonesHangOnTheirParentsButKeepTheirOwnOpacityAndOrder)
{
    Armature* armature = toy(R"({"bones": [
        {"name": "hand", "parent": "arm", "frame": "white", "x": 50, "anchorX": 0, "z": 1},
        {"name": "arm", "y": 300, "r": 90, "sx": 2, "a": 0},
        {"name": "below", "frame": "red", "y": 200}]})");
    EXPECT_EQ(colorAt(100, 302), (Rgba{255, 0, 0}));
    EXPECT_EQ(colorAt(100, 298), kFullWhite);
    EXPECT_EQ(colorAt(100, 281), kFullWhite);
    armature->setColor(kGreen);
    EXPECT_EQ(colorAt(100, 290), (Rgba{0, 255, 0}));
}

// A key's x is added to the bone's own and its sx multiplies it, so the scale is 2 * 3 = 6, while
// opacity and frame replace the bone's values. Before its first key a bone already has that key's
// pose, which is why the scale is 6 at time 0 too.
TEST_F(Effects, KeysChangeTheBonesOwnValuesAndKeepWhatTheyLeaveOut)
{
    toy(R"({"bones": [{"name": "hand", "frame": "white", "x": 10, "sx": 2, "a": 100}], "animations": {"go": {
        "length": 9, "bones": {"hand": [{"t": 1, "sx": 3}, {"t": 2, "x": 100}, {"t": 3, "x": 0, "ease": "in"},
            {"t": 4, "x": 100, "ease": "out"}, {"t": 5, "x": 0, "ease": "inOut"},
            {"t": 6, "x": 100, "ease": "step", "a": 7, "frame": "red"}]}}}})");
    const auto skeleton = Skeleton::find("Toy");
    const auto at = [&](float time) { return skeleton->poseAt(skeleton->animations.at("go"), 0, time); };

    // An ease belongs to the key being approached. At 2.5 "in" has covered 0.5 * 0.5 = 0.25 of the
    // way from 100 to 0, which leaves 75, plus the bone's own 10. At 4.25 "inOut" has covered
    // 0.125, giving 97.5. "step" holds the old value up to time 6, and the last key holds after
    // that.
    for (const auto& [time, x] : {std::pair{0.f, 10.f},
                                  {1.5f, 60.f},
                                  {2.5f, 85.f},
                                  {3.5f, 85.f},
                                  {4.25f, 97.5f},
                                  {4.75f, 22.5f},
                                  {5.9f, 10.f},
                                  {6.f, 110.f},
                                  {8.f, 110.f}}) {
        EXPECT_FLOAT_EQ(at(time).position.x, x) << time;
        EXPECT_EQ(at(time).scale, Vec2(6, 1)) << time;
        EXPECT_EQ(at(time).opacity, time < 6 ? 100 : 7) << time;
        EXPECT_EQ(at(time).picture, findPicture(time < 6 ? "white" : "red")) << time;
    }
}

// After 0.975 s, or 39 frames, the end is one frame away. Being hidden must not hold up the
// animation or its report.
TEST_F(Effects, AnAnimationReportsItsEndOnceAndRestsThereWhileALoopGoesOn)
{
    Armature* armature = toy(kSlider);
    armature->play("once");
    armature->setVisible(false);
    wait(0.975f);
    EXPECT_THAT(completed, IsEmpty());
    frames();
    EXPECT_THAT(completed, ElementsAre("once"));
    armature->setVisible(true);
    wait(2);
    EXPECT_EQ(colorAt(300, 100), kFullWhite);

    armature->play("round");
    // Two full rounds and a quarter put the hand 50 above its start, and the pause keeps it there.
    wait(2.25f);
    armature->pause();
    wait(0.5f);
    EXPECT_EQ(colorAt(100, 150), kFullWhite);
    EXPECT_THAT(completed, ElementsAre("once"));
}

// "once" ends at 1 s with the hand at x 300. At 1.5 s half of the blend of "home" is over, so it
// stands at 200. "home" ends at 3 s, and its completion removes the armature from inside the
// armature's own callback.
TEST_F(Effects, TheCompletionMayPlayOnOrRemoveTheArmature)
{
    const WeakPtr<Armature> armature = toy(kSlider);
    armature->setCompletionCallback(
        [&](std::string_view name) { name == "once" ? armature->play("home") : armature->removeFromParent(); });
    armature->play("once");
    wait(1.5f);
    EXPECT_EQ(colorAt(200, 100), kFullWhite) << "half way from the old pose into the new";
    wait(1.5f);
    EXPECT_FALSE(armature);
}

TEST_F(Effects, ABadSkeletonGivesOneLineAndAStandInWhoseAnimationsEnd)
{
    // In turn: nothing at all, a text cut off with open braces, nesting deep enough to exhaust the
    // stack of a reader that recurses per bracket, a list in place of an object, a name used
    // twice, parents in a circle and an unknown parent.
    const std::string descriptions[] = {
        "",
        std::string(kSlider.substr(0, 90)),
        std::string(100000, '['),
        "[1]",
        R"({"bones": [{"name": "a"}, {"name": "a"}]})",
        R"({"bones": [{"name": "a", "parent": "b"}, {"name": "b", "parent": "a"}]})",
        R"({"bones": [{"name": "a", "parent": "nobody"}]})",
    };
    for (const std::string& description : descriptions) {
        completed.clear();
        toy(description)->play("once");
        frames();
        EXPECT_THAT(completed, ElementsAre("once"));
        EXPECT_NE(colorAt(100, 100), kNothing);
        EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("Toy.ExportJson"))) << description.substr(0, 80);
    }
    EXPECT_NE(Armature::create("Stranger"), nullptr);
    EXPECT_THAT(log.takeProblems(), ElementsAre(HasSubstr("Stranger")));
}

// Out of range numbers, wrong types, unknown bones and unsorted keys must leave the bone visible
// in its place. The looping animation has a negative length, so going round must not depend on the
// length being positive.
TEST_F(Effects, OddKeysDoNoHarm)
{
    toy(R"({"bones": [{"name": "a", "frame": "white", "a": 1e30, "r": 1e300, "z": "x"}], "animations": {"b": 4, "go": {
        "length": -1, "loop": true, "bones": {"nobody": [{}], "a": [{"t": 5}, {"t": 1, "a": -9}, 7, null]}}}})")
        ->play("go");
    frames(3);
    EXPECT_EQ(colorAt(100, 100), kFullWhite);
}

// Points are taken as the position is set, without a frame in between. The step from 100 to 101 is
// shorter than the least distance of 3 and adds none, leaving 100, 200 and 300. Each point keeps
// the colour it was born with, so only the last part turns red. The width of 6 reaches 3 to either
// side, hence nothing at y 104.
TEST_F(Effects, AStreakTrailsBehindInTheColourOfItsMomentAndFadesAway)
{
    MotionStreak* streak = add(MotionStreak::create(0.4f, 3, 6, kGreen, "new_ui/streak.png"));
    for (const int x : {100, 101, 200})
        streak->setPosition({x, 100});
    streak->setColor(kRed);
    streak->setPosition({300, 100});
    EXPECT_EQ(streak->pointCount(), 3);
    EXPECT_EQ(colorAt(150, 100).r, 0);
    EXPECT_GT(colorAt(150, 100).g, 100);
    EXPECT_GT(colorAt(295, 100).r, 100);
    EXPECT_EQ(colorAt(150, 104), kNothing);
    wait(0.45f);
    EXPECT_EQ(streak->pointCount(), 0);
}

// Going through radians, the cosine of 90 degrees is a tiny number and not 0, so the exact
// comparisons below would fail with the plain library call.
TEST(Geometry, DirectionsAgreeWithTheLibraryAndAreExactAtRightAngles)
{
    for (float degrees = -800; degrees < 800; degrees += 0.37f) {
        ASSERT_NEAR(directionOf(degrees).x, std::cos(degrees * M_PI / 180), 5e-7) << degrees;
        ASSERT_NEAR(directionOf(degrees).y, std::sin(degrees * M_PI / 180), 5e-7) << degrees;
    }
    EXPECT_EQ(directionOf(-270), Vec2(0, 1));
    // At this size neighbouring floats are 2 apart and 23593140 is still exact, so the half turn
    // must survive the many full ones.
    EXPECT_EQ(directionOf(360 * 65536.f + 180), Vec2(-1, 0));
    EXPECT_EQ(directionOf(NAN), Vec2(1, 0));
}

} // namespace
