/*
 * Draws the burning stretches of a wall trap as particle systems, one for each wall that the trap
 * covers. The place and the radius become a Line that is clamped to its wall, and flames scaled to
 * its length are laid over it. If a skill made the trap, sparks and a turning beam first run along
 * that Line from `from` to `to`, and the flames stay hidden until the last spark is due.
 */
#include "WallTrapLines.h"

#include "BattleRows.h"
#include "Descriptions.h"
#include "TextFormat.h"
#include "Toolkit.h"
#include "battle_screen.h"
#include "battle_types.h"

namespace {

struct Wall {
    bool isUpright;
    float across; ///< the x of an upright wall, else the y
    float first;
    float last;
    bool drawnBackwards; ///< so that the four are drawn in clockwise
};

/// In the order of `E_Wall`.
constexpr Wall kWalls[] = {
    {false, 940, 0, 640, false},
    {false, 220, 0, 640, true},
    {true, 20, 210, 960, false},
    {true, 620, 210, 960, true},
};

constexpr float kDrawingSeconds = 1;

/// A stretch of a wall, in the direction in which it is drawn in.
struct Line {
    Vec2 from;
    Vec2 to;

    float length() const { return from.distanceTo(to); }
    float rotation() const { return from.x == to.x ? 90 : 0; }
};

/// The stretch that hurts: it begins at the coordinate `start`.
Line lineOn(const Wall& wall, float start, float length)
{
    // The value kWholeWall stands for no coordinate: it selects the full span, and `length` is
    // then ignored.
    const bool isWhole = start == kWholeWall;
    const auto pointAt = [&wall](float along) {
        // Keeps both ends on the wall. On the left wall a start of 900 with a length of 200 gives
        // 900 to 960.
        along = std::clamp(along, wall.first, wall.last);
        return wall.isUpright ? Vec2{wall.across, along} : Vec2{along, wall.across};
    };
    const Vec2 first = pointAt(isWhole ? wall.first : start);
    const Vec2 last = pointAt(isWhole ? wall.last : start + length);
    return wall.drawnBackwards ? Line{last, first} : Line{first, last};
}

ParticleSystem* addFlames(const Page& page, const T_PropInfo& info, const Line& line)
{
    const std::string file = formatString("Particle/ScenePropPu_1_%d_%d.plist", info.Style, info.Spe);
    ParticleSystem* flames = page.particles(mix(line.from, line.to, 0.5f), file).rotation(line.rotation());

    // The file covers `Scale` points.
    const float stretch = line.length() / std::max<float>(info.Scale, 1);
    // A line three times as long as the file's span gets three times the particles over three
    // times the width, so it looks as dense, until kMostParticles caps the count.
    ParticleRecipe& recipe = flames->recipe();
    recipe.count = std::min(TruncateToInt(recipe.count * stretch), ParticleRecipe::kMostParticles);
    recipe.x.variance *= stretch;
    return flames;
}

/// Sparks light up along the line, one after the other, and then give way to its flames.
void kindle(const Page& page, const T_PropInfo& info, const Line& line, ParticleSystem* flames)
{
    // One spark for every 45 points, so 640 points give 14. A shorter line gives 0 and leaves
    // here, before the divisions by `count` and with its flames visible.
    const int count = std::min(static_cast<int>(line.length() / 45), 16);
    if (count == 0)
        return;

    const auto sparks = page.group();
    const std::string file = formatString("Particle/ScenePropL_%d.plist", info.Spe);
    for (int i = 0; i < count; ++i) {
        const Vec2 at = mix(line.from, line.to, (50 + 40.f * i) / line.length());
        ParticleSystem* spark = sparks.particles(at, file).rotation(line.rotation());
        spark->stop();
        spark->run(sequence(delay(kDrawingSeconds * i / count), call(spark, &ParticleSystem::restart)));
    }

    // The moment at which the last spark starts: 13/14 of a second for 14 sparks.
    const Action untilLast = delay(kDrawingSeconds * (count - 1) / count);
    sparks.run(sequence(untilLast, removeSelf()));
    flames->setVisible(false);
    flames->run(sequence(untilLast, show()));
}

void sweepBeam(const Page& page, const Line& line, Vec2 origin)
{
    const auto facing = [origin](Vec2 point) { return -GetVectorAngle(toPoint(point - origin)); };
    // The anchor in the middle of the left edge makes the beam turn about `origin`.
    page.picture(origin, "FireLine.png")
        .anchor({0, 0.5f})
        .scale(4.2735f, 1)
        .rotation(facing(line.from))
        .run(sequence(rotateTo(kDrawingSeconds, facing(line.to)), removeSelf()));
}

} // namespace

void addWallTrapLines(Node& parent, const T_PropInfo& info, Vec2 place, Vec2 origin)
{
    const Page page(&parent);
    for (const E_Wall side : {kWallTop, kWallBottom, kWallLeft, kWallRight}) {
        if (place.x != 0 && place.x != static_cast<float>(side))
            continue;

        // The index works only while the values of E_Wall follow one another from kWallTop in the
        // order of kWalls.
        const Line line = lineOn(kWalls[side - kWallTop], place.y, 2.f * info.OjRadius);
        ParticleSystem* flames = addFlames(page, info, line);
        if (!info.IsSkillCreate())
            continue;
        PlayBattleAudioEffect(kSoundTrap);
        kindle(page, info, line, flames);
        sweepBeam(page, line, origin);
    }
}
