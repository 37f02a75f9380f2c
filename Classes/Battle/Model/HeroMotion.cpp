// A hero's speed, direction and time to move.

#include "BattleRules.h"
#include "Hero.h"
#include "HeroCollisions.h"
#include "battle_view.h"

#include <algorithm>

namespace {

/// Points a second for each unit of the speed that the tables give.
constexpr float kSpeedPerUnit = 24;
/// Tables multiply speeds freely. With this one a step is still only 25 moves of 30 points.
constexpr int kTopSpeed = 30000;
constexpr int kLaunchMs = 3000;
constexpr int kBoostMs = 500;
/// A hero that bounces to and fro over a speed pad has to stop in the end.
constexpr uint8_t kMostTimeExtensions = 20;
constexpr float kFinalSlowDownMs = 1000;
constexpr float kOverlapSlideSpeed = 2000;
/// How far outside a monster's rectangle a hero ends that is moved out of it.
constexpr float kOverlapMargin = 3;

uint32_t speedOf(float pointsPerSecond)
{
    // Clamping before the conversion to unsigned keeps a negative speed from becoming a huge one.
    return std::clamp(TruncateToInt(pointsPerSecond), 0, kTopSpeed);
}

} // namespace

void Hero::SetDirection(T_Point vector)
{
    if (vector != T_Point{})
        m_Move.direction = GetUnitVector(vector);
}

void Hero::OppositeDirX()
{
    m_Move.direction.x = -m_Move.direction.x;
    GetView().setAtkLaunchAngle();
}

void Hero::OppositeDirY()
{
    m_Move.direction.y = -m_Move.direction.y;
    GetView().setAtkLaunchAngle();
}

// Changes the base speed for the rest of the movement, so the factors of several hits multiply.
void Hero::SetSpeedScale(float factor)
{
    m_Move.speed = speedOf(static_cast<float>(m_Move.speed) * factor);
}

int Hero::GetAttackTime() const
{
    const int surplus = TruncateToInt(m_StandSpeed) - GetHeroSpeedCritical(GetPassiveType());
    // Speed above the critical value lengthens the launch by a third of a millisecond a unit: 300
    // over gives 3100 ms. Speed below it shortens nothing.
    return kLaunchMs + std::max(surplus, 0) / 3;
}

void Hero::StartLaunch(SlowType slowType)
{
    // A monster that still held a hero pushed away from it would take the next entry for a further
    // hit, which counts double.
    fight::forgetIfOutside(*this);
    // A table speed of 100 with a bonus of 20 per cent gives 100 * 24 * 1.2 = 2880 points a
    // second.
    m_Move.speed = speedOf(m_StandSpeed * kSpeedPerUnit * m_Bonus.speed.factor());
    _setMoveParam(GetAttackTime(), slowType, true);
}

void Hero::StartSlide(float speed, int time, SlowType slowType)
{
    m_Move.speed = speedOf(speed);
    _setMoveParam(time, slowType, false);
}

void Hero::_setMoveParam(int time, SlowType slowType, bool collides)
{
    m_Move.timeLeft = m_Move.totalTime = time;
    m_Move.slowType = slowType;
    m_Move.collides = collides;
    if (time > 0)
        GetView().stopAction();
}

void Hero::Boost(float speedFactor)
{
    // Without this, the added time would set a standing hero moving.
    if (m_Move.timeLeft == 0)
        return;
    SetSpeedScale(speedFactor);
    if (m_Launch.timeExtensions < kMostTimeExtensions) {
        ++m_Launch.timeExtensions;
        // Only the time left grows. totalTime keeps its value, so the hero moves back up the same
        // slowing curve.
        m_Move.timeLeft += kBoostMs;
    }
}

float Hero::_slowFactor() const
{
    const auto left = static_cast<float>(m_Move.timeLeft);
    const auto total = static_cast<float>(m_Move.totalTime);
    if (m_Move.slowType == SlowType::None)
        return 1;
    // Full speed until the last second, then down in a straight line: half speed with 500 ms left.
    if (m_Move.slowType == SlowType::AtTheEnd)
        return std::min(left / kFinalSlowDownMs, 1.f);

    // Three straight pieces that meet at 0.8 and 0.6, so the speed never jumps. Of 3000 ms, 2100
    // left give 0.9, 900 left give 0.7 and 300 left give 0.3.
    if (left >= 0.4f * total)
        return (left - 0.4f * total) / (0.6f * total) * 0.2f + 0.8f;
    if (left >= 0.2f * total)
        return (left - 0.2f * total) / (0.2f * total) * 0.2f + 0.6f;
    return 0.6f * left / (0.2f * total);
}

float Hero::BeginMoveStep(int ms)
{
    m_Move.instantSpeed = speedOf(static_cast<float>(m_Move.speed) * _slowFactor());
    // A speed of 6000 covers 96 points in 16 ms. The cap on speeds keeps the whole-number product
    // within 32 bits for steps of up to two minutes.
    return static_cast<float>(m_Move.instantSpeed * ms) / 1000;
}

bool Hero::EndMoveStep(int ms)
{
    m_Move.interrupted = false;
    // A hero that already stands answers false, so the end of a movement is reported once. The
    // interruption is lifted before this, whether it moves or not.
    if (m_Move.timeLeft == 0)
        return false;
    m_Move.timeLeft = std::max(m_Move.timeLeft - ms, 0);
    return m_Move.timeLeft == 0;
}

void Hero::Stop()
{
    m_Move.timeLeft = 0;
    ClearInRectObject();
    GetView().setHeroGhostVisible(false);
}

void Hero::NoticePosOverlap(const Object& obstacle, bool slide)
{
    // Set whichever way out is taken, so that collideWithMate does not push the hero back in.
    m_Move.leftOverlap = true;
    if (StepOffEdge(obstacle))
        return;

    const auto findExit = [&] {
        return GetPosWhenItOutRect(GetPosition(), m_Move.direction, obstacle.GetPosition(),
                                   obstacle.GetWidth() + kOverlapMargin, obstacle.GetHeight() + kOverlapMargin);
    };

    // Where the way out leads off the field, the hero leaves on the other side.
    const T_Point ahead = findExit();
    // Each axis turns on its own: a way out past the left or right edge flips x and leaves y
    // alone.
    if (ahead.x <= kHeroBounds.left || ahead.x >= kHeroBounds.right)
        m_Move.direction.x = -m_Move.direction.x;
    if (ahead.y <= kHeroBounds.bottom || ahead.y >= kHeroBounds.top)
        m_Move.direction.y = -m_Move.direction.y;

    // Worked out again because the direction may have turned; findExit reads it afresh at each
    // call.
    const T_Point exit = findExit();
    // The time is the distance at a constant 2000 points a second, so 100 points take 50 ms. Any
    // slowing would end the slide short of the exit.
    if (slide)
        StartSlide(kOverlapSlideSpeed, TruncateToInt(GetDistance(GetPosition(), exit) * 1000 / kOverlapSlideSpeed),
                   SlowType::None);
    else
        SetPosition(kHeroBounds.nearestInside(exit));
}

bool Hero::StepOffEdge(const Object& obstacle)
{
    const T_Point offset = GetPosition() - obstacle.GetPosition();
    T_Point step;
    // Width and height count from the centre here. Each axis is compared without regard to the
    // other, so the caller must already know that the two overlap. At a corner the vertical step
    // wins.
    if (std::fabs(offset.y) == obstacle.GetHeight())
        step.y = offset.y > 0 ? 1 : -1;
    else if (std::fabs(offset.x) == obstacle.GetWidth())
        step.x = offset.x > 0 ? 1 : -1;
    else
        return false;
    SetPosition(kHeroBounds.nearestInside(GetPosition() + step));
    return true;
}
