/*
 * Ages, removes and bears particles once a frame, and works out where each one is only when it is
 * drawn. wake() schedules advance(), which ages the living, drops the dead, lets emit() add new
 * ones and unschedules itself once nothing is left. emit() runs on the system's own clock: m_Time
 * is now, and m_NextBirth is the moment at which the next particle is due.
 */
#include "ParticleSystem.h"

#include "Director.h"
#include "Random.h"

#include <algorithm>

namespace engine {

namespace {

// A mean of 10 with a variance of 2 gives something between 8 and 12.
float pick(ParticleRecipe::Varied value)
{
    static Random random;
    return value.mean + value.variance * random.between(-1, 1);
}

Rgba mixColors(Rgba from, Rgba to, float share)
{
    // Adding a half rounds to the nearest step where the cast alone would cut off: 127.5 becomes
    // 128.
    const auto channel = [share](float first, float last) {
        return static_cast<uint8_t>(mix(first, last, share) + 0.5f);
    };
    return {channel(from.r, to.r), channel(from.g, to.g), channel(from.b, to.b), channel(from.a, to.a)};
}

} // namespace

ParticleSystem* ParticleSystem::create(std::string_view fileName)
{
    return make<ParticleSystem>(ParticleRecipe::load(fileName));
}

void ParticleSystem::setPicture(std::string_view name)
{
    if (const Picture picture = findPicture(name))
        m_Recipe.picture = picture;
}

void ParticleSystem::setAutoRemove(bool remove)
{
    // A finished system is no longer scheduled, so wake() gives it one more advance() in which to
    // leave its parent.
    m_AutoRemove = remove;
    wake();
}

void ParticleSystem::restart()
{
    m_Particles.clear();
    m_Emitting = true;
    m_Time = 0;
    m_NextBirth = 0;
    // Without this the first births would be strewn along the way from the old place to the new
    // one.
    m_LastEmitter.reset();
    wake();
}

void ParticleSystem::onEnter()
{
    m_LastEmitter.reset();
    wake();
}

void ParticleSystem::wake()
{
    if (!hasFinished() || m_AutoRemove)
        schedule(&ParticleSystem::advance, 0);
}

void ParticleSystem::advance(float seconds)
{
    // The living age before emit() runs, because newborns arrive with their age already counted up
    // to the end of this frame.
    for (Particle& particle : m_Particles)
        particle.age += seconds;
    std::erase_if(m_Particles, [](const Particle& particle) { return particle.age > particle.life; });
    if (m_Emitting)
        emit(seconds);
    if (!hasFinished())
        return;

    unschedule(&ParticleSystem::advance);
    if (m_AutoRemove)
        removeFromParent();
}

void ParticleSystem::emit(float seconds)
{
    const int count = std::clamp(m_Recipe.count, 0, ParticleRecipe::kMostParticles);
    // A burst spreads its births over its duration. Otherwise they are spread over the mean life,
    // so that about `count` particles live at once: 100 with a life of 2 seconds are born 0.02
    // seconds apart.
    const double period = m_Recipe.isBurst() ? m_Recipe.duration : std::max(m_Recipe.life.mean, kFrameSeconds);
    const double gap = period / std::max(count, 1);
    m_Time += seconds;
    const bool over = !m_Recipe.isEndless() && m_Time >= m_Recipe.duration;
    // Half a gap short of its end, a burst has had all its births and not one more.
    const double lastBirth = over ? m_Recipe.duration - (m_Recipe.isBurst() ? gap / 2 : 0) : m_Time;

    // Births are spread along the way that the emitter went in this frame, so that a fast one leaves no gaps.
    const Vec2 emitter = toWorldSpace({});
    const Vec2 lastEmitter = std::exchange(m_LastEmitter, emitter).value_or(emitter);
    // m_NextBirth never lags behind the last frame's m_Time, so `age` is at most `seconds`. A
    // birth due 0.025 seconds before the end of a 0.1 second frame is placed a quarter of the way
    // back to lastEmitter.
    for (; m_NextBirth <= lastBirth && particleCount() < count; m_NextBirth += gap) {
        const auto age = static_cast<float>(m_Time - m_NextBirth);
        bear(age, seconds > 0 ? mix(emitter, lastEmitter, age / seconds) : emitter);
    }
    // A birth that found no room waits, but those behind it don't pile up.
    m_NextBirth = std::max(m_NextBirth, m_Time);
    m_Emitting = !over;
}

// Life is kept to at least one frame, since draw() divides by it.
void ParticleSystem::bear(float age, Vec2 emitter)
{
    const Vec2 direction = directionOf(pick(m_Recipe.angle));
    m_Particles.push_back({
        .age = age,
        .life = std::max(pick(m_Recipe.life), kFrameSeconds),
        .emitter = emitter,
        .place = Vec2{pick(m_Recipe.x), pick(m_Recipe.y)},
        .velocity = direction * pick(m_Recipe.speed),
        .size = std::max(pick(m_Recipe.size), 0.f),
        .endSize = std::max(pick(m_Recipe.endSize), 0.f),
        .spin = pick(m_Recipe.spin),
    });
}

void ParticleSystem::draw(Renderer& renderer, const Transform& toWorld, Rgba tint)
{
    Transform frame = toWorld;
    for (const Particle& particle : m_Particles) {
        // A free particle stays where its emitter stood at its birth; only the turn and scale
        // still come from the node.
        if (m_Recipe.follow == ParticleFollow::Free) {
            frame.tx = particle.emitter.x;
            frame.ty = particle.emitter.y;
        }
        const float age = particle.age;
        // A newborn may already be older than its life after a long frame, hence the limit.
        const float share = std::min(age / particle.life, 1.f);
        // This is v * t + g * t * t / 2, taken from the birth each time, so the path doesn't
        // depend on the frame rate. A speed of 100 against a gravity of -50 gives (100 - 50) * 2 =
        // 100 after 2 seconds.
        const Vec2 place = particle.place + (particle.velocity + m_Recipe.gravity * (age / 2)) * age;
        const float size = mix(particle.size, particle.endSize, share);
        renderer.draw(m_Recipe.picture, frame * Transform::placing(place, particle.spin * age),
                      {{-size / 2, -size / 2}, {size, size}},
                      mixColors(m_Recipe.color, m_Recipe.endColor, share) * tint, m_Recipe.blend);
    }
}

} // namespace engine
