/*
 * Plays one laser beam and then removes its node. `create` stores the look and delays `_start`,
 * which adds particles for some level 1 beams and then either runs the picture beam or removes the
 * node at once. Timing and final shape of the picture come from a table by attribute.
 */
#include "Laser.h"

#include "BattleUI.h"
#include "EffectQueue.h"
#include "TextFormat.h"
#include "Toolkit.h"

namespace {

constexpr float kStartDelay = 0.025f;
constexpr float kShrinkSeconds = 0.02f;
constexpr float kPictureWidth = 50;
/// A beam begins outside the one who fires it.
constexpr float kMuzzleDistance = 38;

constexpr uint8_t kFire = 1;
constexpr uint8_t kLight = 4;

struct BeamKind {
    float pictureHeight;
    bool growsFromNothing;
    float shutHeight; ///< the scale at which it ends
};

/// By attribute, from 1.
constexpr BeamKind kBeamKinds[kAttributeCount] = {
    {130, false, 7}, {300, false, 3}, {350, true, 2.5f}, {300, true, 2.5f}, {300, true, 2.5f},
};

} // namespace

CLaser* CLaser::create(const SkillLook& look, Vec2 origin, float angle, float width, uint16_t length)
{
    auto* laser = make<CLaser>();
    laser->m_Look = look;
    laser->m_WidthScale = width / kPictureWidth;
    laser->m_Length = length;
    // Its own y axis is the beam.
    laser->setPosition(origin);
    // Rotation runs clockwise: a beam straight up (90) needs none, one to the right (0) needs 90.
    laser->setRotation(90 - angle);
    laser->scheduleOnce(&CLaser::_start, kStartDelay);
    return laser;
}

void CLaser::_start()
{
    const uint8_t level = m_Look.artLevel;
    const uint8_t attribute = m_Look.attribute;
    if (level == 1 && attribute == kFire)
        _playParticles("BattleSkill/LasetParticle_1_1_1.plist", 550, {1, 2});
    if (level == 1 && attribute == kLight)
        _playParticles("BattleSkill/LasetParticle_1_4_1.plist", 470, {m_WidthScale * 0.4f, 1.2f});

    // This check also keeps the table index in `_showBeam` within bounds. Fire of level 1 gets
    // particles and a beam, light of level 1 particles alone.
    const bool isKnown = (level == 1 || level == 2) && attribute >= 1 && attribute <= kAttributeCount;
    if (isKnown && !(level == 1 && attribute == kLight))
        _showBeam();
    else
        removeFromParent();
}

void CLaser::_showBeam()
{
    const BeamKind& kind = kBeamKinds[m_Look.attribute - 1];
    const std::string prefix = formatString("Laser_%d_%d_", m_Look.artLevel, m_Look.attribute);
    Sprite* beam = Page(this).picture({0, kMuzzleDistance}, prefix + "1.png").anchor({0.5f, 0});
    if (kind.growsFromNothing)
        beam->setScaleY(0);

    // In whole seconds, so that all but slow beams stand at once.
    const int growthSeconds = m_Length / std::max<int>(m_Look.speed, 1);
    // For a length of 900, speed 1200 gives 0 seconds and speed 400 gives 2. A picture 300 high is
    // then stretched to 3.
    const Action grow = scaleTo(growthSeconds, m_WidthScale, m_Length / kind.pictureHeight);
    const Action flicker = animate(numberedPictures(prefix, 1, 4), 0.12f, true);
    // Fire flickers while it grows; the others flicker once they have grown.
    const Action burn = m_Look.attribute == kFire ? sequence(delay(0.04f), together(flicker, grow), delay(0.08f))
                                                  : sequence(grow, flicker);
    beam->run(sequence(burn, scaleTo(kShrinkSeconds, 0, kind.shutHeight), call([this] { removeFromParent(); })));
}

void CLaser::_playParticles(std::string_view file, float distance, Vec2 scale) const
{
    // The particles hang on the battle UI so that they outlive this node, which may go in the same
    // call. Position and rotation must therefore be carried over by hand.
    ParticleSystem* particles = EffectQueue::playParticle(file, &battleUI(), toParent()({0, distance}), kZBurst);
    particles->setRotation(rotation());
    particles->setScale(scale.x, scale.y);
}
