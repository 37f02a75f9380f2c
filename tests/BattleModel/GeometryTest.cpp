/*
 * Checks the battle's geometry functions on plain numbers, without starting a battle. Many
 * expected values are exact, so they also pin down the rounding, which side of a border counts,
 * and what comes back when there is no answer.
 */
#include "Arena.h"
#include "BattleRules.h"

TEST(Geometry, CoordinatesAreCutAfterAHalfHundredth)
{
    // Half a hundredth is added whatever the sign, then the fraction is cut toward zero: 2.994
    // gives 2.999 and so 2, and -2.996 gives -2.991 and so -2.
    const std::pair<float, float> cases[] = {{2.995f, 3}, {2.994f, 2}, {-2.996f, -2}, {-0.996f, 0}, {NAN, 0}};
    for (const auto& [value, kept] : cases)
        EXPECT_EQ(FormatFloat(value), kept) << value;
    EXPECT_EQ(TruncateToInt(1e30f), INT32_MAX);
}

TEST(Geometry, LinesWithinADegreeOfAnAxisAreThatAxis)
{
    const T_Ray nearlyUp(89.5f, {7, 9});
    EXPECT_EQ(GetPointToLineDistance({7, 900}, nearlyUp), 0);
    EXPECT_GT(nearlyUp.direction.x, 0);
    // A whole degree off the axis stays slanted: 891 units up, the line is 891 x sin 1° away,
    // about 15.5.
    EXPECT_GT(GetPointToLineDistance({7, 900}, T_Ray(91, {7, 9})), 15);
    EXPECT_EQ(GetPointToLineDistance({-500, 9}, T_Line(180, {7, 9})), 0);
    EXPECT_EQ(GetStandFormatAngle(180), -180);
    EXPECT_EQ(GetStandFormatAngle(540), 180);
}

TEST(Geometry, ARayCountsAheadAndASegmentBetweenItsEnds)
{
    for (float angle : {0.f, 30.f, 90.f, 135.f, -100.f}) {
        const T_Point from = {300, 500};
        const auto at = [&](float distance) { return from + GetAngleVector(angle) * distance; };
        const T_LineSeg segment(from, at(100));
        EXPECT_TRUE(IsCollisionByCircleAndRect(at(150), 1, T_Ray(angle, from), 0)) << angle;
        EXPECT_FALSE(IsCollisionByCircleAndRect(at(-50), 1, T_Ray(angle, from), 0)) << angle;
        EXPECT_TRUE(IsCollisionByCircleAndRect(at(-50), 1, T_Line(angle, from), 0)) << angle;
        EXPECT_TRUE(segment.isInLineDir(at(50)) && segment.isInLineDir(at(100))) << angle;
        // The start doesn't belong to the segment but the end does.
        EXPECT_FALSE(segment.isInLineDir(from) || segment.isInLineDir(at(101))) << angle;
    }
}

TEST(Geometry, RaysEnterAndLeaveRectangles)
{
    const T_Point centre = {100, 100};
    EXPECT_EQ(GetCollisionPosByRayAndRect(centre, 10, T_Ray(0, {0, 95})), (T_Point{90, 95}));
    EXPECT_EQ(GetCollisionPosByRayAndRect(centre, 10, T_Ray(90, {105, 0})), (T_Point{105, 90}));
    // At x = 90 this ray is already at y = 190, so it misses; the zero point means no hit.
    EXPECT_EQ(GetCollisionPosByRayAndRect(centre, 10, T_Ray(45, {0, 100})), T_Point{});

    EXPECT_EQ(GetPosWhenItOutRect(centre, {-1, 0}, centre, 20, 10), (T_Point{80, 100}));
    EXPECT_EQ(GetPosWhenItOutRect(centre, {0.001f, 1}, centre, 20, 10), (T_Point{100, 110}));
    EXPECT_LT(GetDistance(GetPosWhenItOutRect(centre, {1, -1}, centre, 20, 10), {110, 90}), 0.01f);
}

TEST(Geometry, TheSideThatFacesAPoint)
{
    EXPECT_EQ(GetSurfacePointAtPoint({}, {3, 4}, 5, 0), 2);
    EXPECT_EQ(GetSurfacePointAtPoint({}, {3, 4}, 5.0001f, 0), 1);
    // A diagonal goes to the side that begins there: 45 degrees belongs to side 2, as does (3, 4)
    // at 53 degrees.
    EXPECT_EQ(GetSurfacePointAtPoint({}, {1, 1}, 0, 0), 2);
    EXPECT_EQ(GetSurfacePointAtPoint({}, {-1, 1}, 0, 0), 4);
    EXPECT_EQ(GetSurfacePointAtPoint({}, {1, -1}, 0, 0), 1);
    EXPECT_EQ(GetSurfacePointAtPoint({}, {}, 0, 6), 3);
}

TEST(Geometry, PointsThatCoincideGiveNumbers)
{
    EXPECT_EQ(GetUnitVector({}), T_Point{});
    EXPECT_EQ(GetCollisionPositionTar({5, 6}, {5, 6}, 40), (T_Point{5, 6}));
}

TEST(Geometry, AHugeBossHasItsPercentage)
{
    // 500 million times 100 would overflow 32 bits.
    EXPECT_FLOAT_EQ(GetPercent(500'000'000, 2'000'000'000), 25);
}
