/*
 * Builds the marker from a picture that turns in quarter steps and four triangles that sway along
 * the diagonals around it.
 */
#include "WeakPointMarker.h"

#include "Toolkit.h"

bool WeakPointMarker::init()
{
    const Page page(this);
    page.picture({}, "Weak.png").run(forever(sequence(delay(0.3f), rotateBy(0.3f, 90))));
    for (const float rotation : {45.f, 135.f, 225.f, 315.f}) {
        const Vec2 outwards = -directionOf(90 - rotation);
        page.picture(outwards * 20, "Triangle.png").rotation(rotation).run(sway(0.3f, outwards * 15));
    }
    return true;
}
