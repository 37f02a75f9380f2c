#include "Track.h"

#include "Random.h"
#include "TextFormat.h"
#include "Toolkit.h"
#include "battle_screen.h"

CTrack* CTrack::create(Vec2 start, Vec2 target, std::string_view name, float speed)
{
    auto* track = make<CTrack>();
    track->setPosition(start);
    track->setCascadeOpacity(true);

    const Vec2 way = target - start;
    const Page page(track);
    page.particles({}, formatString("Particle/%s.plist", name));
    page.picture({}, formatString("Particle/%s.png", name)).rotation(-GetVectorAngle(toPoint(way)));

    // It swings out to either side, towards a point that lies half the distance off the straight line.
    const Vec2 aside = Vec2{-way.y, way.x} * (Random::shared().below(2) == 0 ? 0.5f : -0.5f);
    const Action flight = bezierTo(way.length() / speed, start, start + way / 2 + aside, target);
    track->run(sequence(flight, delay(0.01f), fadeOut(0.1f), removeSelf()));
    return track;
}
