/*
 * Checks which object a seam hands out as implementers come and go: the newest one still alive, or
 * a default when there is none.
 */
#include "Seam.h"

#include <gtest/gtest.h>

namespace {

struct Bell : Seam<Bell> {
    virtual int ring() { return 0; }
};

struct LoudBell : Bell {
    int ring() override { return 1; }
};

TEST(Seam, ReachesWhoeverLivesAndNobodyBeforeOrAfter)
{
    EXPECT_EQ(Bell::get().ring(), 0);
    // The default that get() has just answered with does not count as existing.
    EXPECT_FALSE(Bell::exists());
    {
        LoudBell bell;
        EXPECT_EQ(Bell::get().ring(), 1);
    }
    EXPECT_EQ(Bell::get().ring(), 0);
}

TEST(Seam, TheEndOfAPredecessorLeavesItsSuccessorInPlace)
{
    auto first = std::make_unique<LoudBell>();
    LoudBell second;
    first.reset();
    EXPECT_EQ(&Bell::get(), &second);
}

TEST(Seam, TheEndOfASuccessorHandsBackToTheNewestThatStillLives)
{
    LoudBell first;
    auto second = std::make_unique<LoudBell>();
    auto third = std::make_unique<LoudBell>();
    // The middle one ends first, so third must not hand back to it.
    second.reset();
    third.reset();
    EXPECT_EQ(&Bell::get(), &first);
}

} // namespace
