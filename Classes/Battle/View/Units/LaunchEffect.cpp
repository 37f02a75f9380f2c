/*
 * Plays the launch of a hero as a flash of three pictures and two pairs of spark systems. The
 * pictures are children of this node and turn with it, while the sparks belong to the field and
 * need position and rotation set separately. `start` sets off everything; the blast ends by timer,
 * but the trail runs until `stopTrail`, with `moveTrail` keeping it on the hero.
 */
#include "LaunchEffect.h"

#include "Toolkit.h"
#include "battle_screen.h"

LaunchEffect* LaunchEffect::create(Node& field)
{
    auto* effect = make<LaunchEffect>();

    const Page page(effect);
    effect->m_Head = page.picture({}, "LaunchHead.png").anchor({0.5f, -0.25f}).scale(2).hidden();
    effect->m_Mid = page.picture({}, "LaunchMid.png").anchor({0.5f, 0.7f}).hidden();
    effect->m_Tail = page.picture({}, "LaunchTail.png").anchor({0.5f, 1.2f}).hidden();

    const auto sparks = [&field](std::string_view file) {
        ParticleSystem* particles = Page(&field).particles({}, file).z(kZFallen);
        // Silent until `start` restarts them.
        particles->stop();
        return particles;
    };
    effect->m_Blast = {sparks("Particle/LaunchStart.plist"), sparks("Particle/LaunchBlue.plist")};
    effect->m_Trail = {sparks("Particle/LaunchStartL.plist"), sparks("Particle/LaunchBlueL.plist")};
    return effect;
}

void LaunchEffect::aim(Vec2 direction)
{
    // The pictures point upwards.
    setRotation(90 - GetVectorAngle(toPoint(direction)));
}

void LaunchEffect::start(Vec2 position, Vec2 direction)
{
    // Must come before the loop, which copies this node's rotation to the sparks.
    aim(direction);
    for (ParticleSystem* sparks : {m_Blast[0], m_Blast[1], m_Trail[0], m_Trail[1]}) {
        sparks->setPosition(position);
        sparks->setRotation(rotation());
        sparks->restart();
    }
    scheduleOnce(&LaunchEffect::_stopBlast, 0.33f);
    _flash();
}

void LaunchEffect::moveTrail(Vec2 position)
{
    for (ParticleSystem* sparks : m_Trail)
        sparks->setPosition(position);
}

void LaunchEffect::stopTrail()
{
    for (ParticleSystem* sparks : m_Trail)
        sparks->stop();
}

void LaunchEffect::_flash()
{
    // A launch may come while the last flash still runs, so its actions are stopped before the
    // pictures are reset.
    for (Sprite* picture : {m_Head, m_Mid, m_Tail}) {
        picture->stopAllActions();
        picture->setVisible(true);
    }

    m_Head->setOpacity(0);
    m_Head->run(sequence(fadeIn(0.15f), fadeOut(0.6f), hide()));

    m_Mid->setOpacity(0);
    // `scaleBy` is relative, so the scale has to be reset for each launch: 4 by 2 ends at 1.2 by
    // 5.
    m_Mid->setScale(4, 2);
    m_Mid->run(sequence(fadeIn(0.2f), together(scaleBy(0.45f, 0.3f, 2.5f), fadeOut(0.45f)), hide()));

    m_Tail->setScale(7, 0.8f);
    m_Tail->run(sequence(scaleTo(1, 0, 4), hide()));
}

void LaunchEffect::_stopBlast()
{
    for (ParticleSystem* sparks : m_Blast)
        sparks->stop();
}
