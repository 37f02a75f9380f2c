/*
 * Lays out the speaker, name plate and text line, which the owner fills through the accessors, and
 * moves the speaker between the two sides. The entrance is a running action on the speaker's
 * sprite, which is also how isSpeakerArriving() recognises it.
 */
#include "SpeechBox.h"

#include "Toolkit.h"

namespace {

constexpr float kSpeakerY = 265;

} // namespace

bool SpeechBox::init()
{
    const Page page(this);
    m_Speaker = page.picture({505, kSpeakerY}).scale(1.05f);
    page.picture({320, 90}, "new_ui/GuideResumeFrame.png");
    const auto plate = page.picture({535, 158}, "new_ui/GuideNamePlate.png");
    m_NamePlate = plate;
    m_Name = plate.text(plate.middle(), 41).fit(170);
    m_Line = page.text({320, 71}, 41, {}, {580, 130}, Align::TopLeft);
    page.picture({604, 30}, "new_ui/GuideMore.png").run(sway(0.4f, {5, 0}));
    return true;
}

void SpeechBox::changeSides()
{
    m_SpeakerOnRight = !m_SpeakerOnRight;
    const float side = m_SpeakerOnRight ? 1 : -1;
    // On the right the speaker ends at 505 and starts from 805; on the left it is 135 and -165, so
    // both starts lie outside the 640 of the width.
    const Vec2 place(320 + 185 * side, kSpeakerY);

    m_NamePlate->setPositionX(320 + 215 * side);
    m_Speaker->stopAllActions();
    m_Speaker->setPosition(place + Vec2(300 * side, 0));
    m_Speaker->run(moveTo(0.2f, place));
}

bool SpeechBox::isSpeakerArriving() const
{
    return m_Speaker->hasActions();
}
