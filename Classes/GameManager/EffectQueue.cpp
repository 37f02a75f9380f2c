/*
 * Builds one-shot particles and frame animations under a parent node. The register functions wrap
 * the matching play function in a closure, which playAfter runs at once or stores beside a weak
 * pointer to the parent. advanceEffects counts the stored delays down, plays what is due and then
 * removes it.
 */
#include "EffectQueue.h"

#include "Toolkit.h"

ParticleSystem* EffectQueue::playParticle(std::string_view file, Node* parent, Vec2 position, int z, float scale,
                                          std::string_view picture, bool autoRemove)
{
    ParticleSystem* particles = Page(parent).particles(position, file).z(z).scale(scale);
    if (!picture.empty())
        particles->setPicture(picture);
    particles->setAutoRemove(autoRemove);
    return particles;
}

void EffectQueue::registerPlayParticle(std::string_view file, Node* parent, Vec2 position, int z, float scale,
                                       ParticleFollow follow, float delay)
{
    // The closure owns a copy of the name, because the text behind the view may be gone by the
    // time it runs.
    playAfter(delay, parent, [=, file = std::string(file)](Node* stage) {
        playParticle(file, stage, position, z, scale)->setFollow(follow);
    });
}

Sprite* EffectQueue::playAnimation(std::string_view prefix, float secondsEach, int count, int first, Node* parent,
                                   Vec2 position, int z, float scale, uint8_t opacity, bool restore)
{
    return Page(parent)
        .picture(position, fmt::format("{}1.png", prefix))
        .z(z)
        .scale(scale)
        .opacity(opacity)
        .run(sequence(animate(numberedPictures(prefix, first, count), secondsEach, restore), removeSelf()));
}

void EffectQueue::registerPlayAnimation(std::string_view prefix, float secondsEach, int count, int first, Node* parent,
                                        Vec2 position, int z, float scale, uint8_t opacity, bool restore, float wait)
{
    playAfter(wait, parent, [=, prefix = std::string(prefix)](Node* stage) {
        playAnimation(prefix, secondsEach, count, first, stage, position, z, scale, opacity, restore);
    });
}

void EffectQueue::playAfter(float seconds, Node* parent, Play play)
{
    // Without a delay the effect exists before this returns and never enters the list.
    if (seconds == 0)
        play(parent);
    else
        m_Waiting.push_back({parent, seconds, std::move(play)});
}

void EffectQueue::advanceEffects(float seconds)
{
    constexpr float kRounding = 1e-5f; // twelve frames of 0.025 s are to be 0.3 s
    for (WaitingEffect& effect : m_Waiting) {
        effect.secondsLeft -= seconds;
        if (effect.secondsLeft <= kRounding && effect.parent)
            effect.play(effect.parent);
    }
    // Uses the same limit as the loop, so nothing that has played can play again. The parent is
    // not asked here: an effect that has lost it stays until its time is up and then goes
    // unplayed.
    std::erase_if(m_Waiting, [](const WaitingEffect& effect) { return effect.secondsLeft <= kRounding; });
}
