/*
 * Draws a stage of advancement as points joined by lines, and marks how far the hero has come.
 * create places everything once; setStep then switches colours, glows, lines and touch by
 * comparing indexes with the step, and setTurning starts or stops the rotation separately.
 */
#include "AdvanceRing.h"

#include "Toolkit.h"

namespace {

constexpr Vec2 kPoints[] = {{189, 346}, {112, 458}, {111, 586}, {198, 697}, {319, 735},
                            {445, 694}, {524, 585}, {523, 458}, {443, 348}};
// Line i lies between points i and i + 1. The last point isn't joined to the first, hence one line
// fewer than points.
constexpr Vec2 kLines[] = {{140, 396}, {98, 522},  {146, 648}, {253, 729},
                           {385, 732}, {495, 650}, {540, 519}, {496, 394}};
constexpr Color kNotReached{120, 110, 160};

} // namespace

AdvanceRing* AdvanceRing::create(const std::function<void()>& onTap)
{
    auto* ring = make<AdvanceRing>();
    const Page page(ring);
    ring->m_MagicCircle = page.picture({320, 520}, "new_ui/AdvanceMagicCircle.png").opacity(100);
    for (size_t i = 0; i < ring->m_Lines.size(); ++i)
        ring->m_Lines[i] = page.picture(kLines[i], fmt::format("new_ui/TrainLine_{}.png", i + 1));
    for (size_t i = 0; i < ring->m_Points.size(); ++i)
        ring->m_Points[i] = {page.picture(kPoints[i], "new_ui/TrainMoveCircle.png"),
                             page.button(kPoints[i], fmt::format("new_ui/AdvenceTrainBtn_{}.png", i + 1), onTap),
                             page.particles(kPoints[i], "Particle/Train.plist")};
    // The particles and the gain hang on the marker, so moving it in setStep takes both along.
    ring->m_Marker = page.group();
    Page(ring, ring->m_Marker).particles({}, "Particle/CurTrain.plist").scale(1.4f);
    ring->m_Gain = Page(ring, ring->m_Marker).text({0, -58}, 37).color(kMint).fit(170);
    return ring;
}

void AdvanceRing::setStep(uint8_t step, std::string_view gain)
{
    for (size_t i = 0; i < m_Points.size(); ++i) {
        m_Points[i].button->setTouchEnabled(i == step);
        m_Points[i].button->setColor(i <= step ? kWhite : kNotReached);
        m_Points[i].glow->setVisible(i < step);
    }
    for (size_t i = 0; i < m_Lines.size(); ++i)
        m_Lines[i]->setVisible(i < step);

    m_Marker->setVisible(step < m_Points.size());
    if (step < m_Points.size())
        m_Marker->setPosition(kPoints[step]);
    m_Gain->setString(gain);
}

void AdvanceRing::setTurning(bool turning)
{
    const auto turn = [turning](Node* node, float seconds) {
        // Stopping first keeps repeated calls from piling one spin upon another.
        node->stopAllActions();
        if (turning)
            node->run(spin(seconds));
    };
    turn(m_MagicCircle, 20);
    for (const Point& point : m_Points)
        turn(point.circle, 1);
}
