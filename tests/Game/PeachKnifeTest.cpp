/*
 * Drives the knife with a finger that moves on in a straight line, and checks what each stroke is
 * taken for, how the bar fills and drains, and to which of three stages a cut is credited.
 */
#include "PeachKnife.h"

#include "Store.h"
#include "TemporaryFolder.h"

#include <gmock/gmock.h>

using namespace testing;
using Stroke = PeachKnife::Stroke;

namespace {

class Peach : public Test {
protected:
    /// A step over the peach, after so long.
    Stroke slash(float seconds, float step = 30)
    {
        // Time passes before the finger moves, so the seconds are the gap since the previous
        // stroke.
        knife.passTime(seconds);
        finger.x += step;
        return knife.move(finger, true);
    }

    PeachKnife knife{PeachKnife::Settings{}};
    engine::Vec2 finger;
};

} // namespace

TEST_F(Peach, OnlyAQuickSlashOfTheSameTouchFillsTheBar)
{
    EXPECT_EQ(slash(0, 29), Stroke::Nothing);
    // Short moves add up: 29 and 1 reach the 30 that a slash needs.
    EXPECT_EQ(slash(0, 1), Stroke::FirstSlash);
    EXPECT_EQ(slash(0.05f), Stroke::Nothing);
    // The gaps add up as well, 0.05 + 0.03 = 0.08. The slash after 0.15 is still a cut, but too
    // slow to add to the bar.
    EXPECT_EQ(slash(0.03f), Stroke::Counted);
    EXPECT_EQ(knife.progress(), 10);
    EXPECT_EQ(slash(0.15f), Stroke::Counted);
    knife.lift();
    EXPECT_EQ(slash(0.08f), Stroke::FirstSlash);
    EXPECT_EQ(knife.progress(), 10);
    EXPECT_THAT(knife.cuts(), ElementsAre(2, 0, 0));
}

TEST_F(Peach, ACutCountsInTheStageThatItFindsAndTheBarKeepsItsEnds)
{
    for (int i = 0; i <= 35; ++i)
        slash(0.08f);
    // The first of 36 strokes just starts the touch. The other 35 add 10 each, and the tenth,
    // which lifts the bar from 90 to 100, still belongs to the first stage. The last five find the
    // bar full at 300.
    EXPECT_THAT(knife.cuts(), ElementsAre(10, 10, 15));
    EXPECT_THAT((std::pair{knife.progress(), knife.stage()}), Pair(300, 2));
    for (int i = 0; i < 101; ++i)
        knife.drain();
    EXPECT_EQ(knife.progress(), 0);
}

TEST_F(Peach, EachStageHasItsOwnSettings)
{
    const TemporaryFolder folder;
    engine::Store::setInt("AddPer_1", 100);
    engine::Store::setFloat("AddTime_2", 0.5f);
    engine::Store::setInt("SubPer_2", 7);
    knife = PeachKnife(PeachKnife::Settings::stored());
    for (float seconds : {0.f, 0.08f, 0.4f})
        slash(seconds);
    knife.drain();
    // The second stroke adds 100 and so reaches the next stage, where 0.4 is within 0.5 and adds
    // 10; the drain takes 7.
    EXPECT_EQ(knife.progress(), 103);
}
