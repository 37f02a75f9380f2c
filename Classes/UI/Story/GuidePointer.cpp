/*
 * Shows a single sprite either as a swaying arrow beside an area or as a finger that loops through
 * a drag. Both modes start in takeUp(), which clears away the previous one, and then set their own
 * position and action. The finger's loop calls press(), drag(), release() and returnTo() in turn,
 * and these change the picture and the step's caption and drive the fight's aiming arrow.
 */
#include "GuidePointer.h"

#include "AngleSel.h"
#include "BattleUI.h"
#include "Shell.h"
#include "TextFormat.h"
#include "Toolkit.h"

namespace {

// As a share of the picture, so that the sprite's position is where the tip touches.
constexpr Vec2 kFingertip{20.f / 133, 95.f / 137};
constexpr Vec2 kArrowTip{0.5f, 0};
constexpr float kDragSpeed = 250;

struct Side {
    Vec2 place; ///< from the area's middle, in halves of its size
    Vec2 outwards;
    float rotation;
};

constexpr Side kSides[] = {
    {{0, 1}, {0, 1}, 0},
    {{0, -1}, {0, -1}, 180},
    {{-1, 0}, {-1, 0}, -90},
    {{1, 1}, {1, 0}, 90},
};

/// Null outside a fight.
CAngleSel* aimingArrow()
{
    const CBattleUI* screen = gameManager()->getBattleUI();
    return screen ? screen->getAngleSel() : nullptr;
}

} // namespace

bool GuidePointer::init()
{
    // A child of the sprite, so the caption travels with the finger.
    const auto box = Page(this).panel({205, 90}, "new_ui/FingerDialogFrame.png", {150, 70});
    m_Step = box.text(box.middle(), 41).fit(130);
    m_StepBox = box;
    return true;
}

void GuidePointer::pointAt(Vec2 middle, Size area, uint8_t side)
{
    // Sides count from 1 and the table from 0; a number outside the table falls back to its first
    // entry, above the area.
    const Side& where = kSides[side >= 1 && side <= std::size(kSides) ? side - 1 : 0];
    takeUp("new_ui/GuideArrow.png", kArrowTip);
    // Halves of the size lead from the middle to the edge: round (100, 200) with an area of 80 x
    // 60, side 1 puts the tip at (100, 230).
    setPosition(middle + Vec2(where.place.x * area.width, where.place.y * area.height) * 0.5f);
    setRotation(where.rotation);
    run(sway(0.3f, where.outwards * 15));
}

void GuidePointer::showDrag(Vec2 from, Vec2 to)
{
    // The longer the way, the longer the drag: 240 points take 0.96 seconds.
    const float seconds = (from - to).length() / kDragSpeed;
    takeUp("new_ui/Finger_1.png", kFingertip);
    setPosition(from);
    // The drag call takes no time itself, so the aiming arrow gets the same seconds as the move
    // that follows it, and both run together. The pull points from the end back to the start,
    // against the finger's movement.
    run(forever(sequence(delay(0.8f), call(this, &GuidePointer::press),                                      //
                         delay(1), call(this, &GuidePointer::drag, from - to, seconds), moveTo(seconds, to), //
                         delay(0.8f), call(this, &GuidePointer::release),                                    //
                         delay(0.8f), call(this, &GuidePointer::returnTo, from))));
}

// May come in the middle of a drag, so the aiming arrow's demonstration has to be ended here too,
// not just in release().
void GuidePointer::putAway()
{
    stopAllActions();
    setVisible(false);
    if (CAngleSel* arrow = aimingArrow())
        arrow->endDemonstration();
}

void GuidePointer::takeUp(std::string_view picture, Vec2 anchor)
{
    putAway();
    setPicture(picture);
    setAnchorPoint(anchor);
    // An arrow at another side may have left the sprite turned.
    setRotation(0);
    m_StepBox->setVisible(false);
    setVisible(true);
}

void GuidePointer::nameStep(const std::string& step)
{
    m_StepBox->setVisible(true);
    // A shrink that is still running from the step before would work against the new scale.
    m_Step->stopAllActions();
    m_Step->setString(step);
    m_Step->setScale(1.3f);
    m_Step->run(scaleTo(0.3f, 1));
}

void GuidePointer::press()
{
    setPicture("new_ui/Finger_2.png");
    nameStep(word("1: 按下"));
}

void GuidePointer::drag(Vec2 pull, float seconds)
{
    nameStep(word("2: 滑动"));
    if (CAngleSel* arrow = aimingArrow())
        arrow->demonstrate(pull, seconds);
}

void GuidePointer::release()
{
    setPicture("new_ui/Finger_1.png");
    nameStep(word("3: 放开"));
    if (CAngleSel* arrow = aimingArrow())
        arrow->endDemonstration();
}

void GuidePointer::returnTo(Vec2 start)
{
    setPosition(start);
    m_StepBox->setVisible(false);
}
