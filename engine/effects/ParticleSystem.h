#pragma once

#include "Node.h"
#include "ParticleRecipe.h"

namespace engine {

/// An emitter with its particles. It starts by itself; once it has finished it costs nothing until it is restarted.
class ParticleSystem : public Node {
public:
    /// Never null: a missing or damaged file gives a system that finishes at once.
    static ParticleSystem* create(std::string_view fileName);
    explicit ParticleSystem(const ParticleRecipe& recipe) : m_Recipe(recipe) {}

    /// This system's own copy. Changes hold for the particles that are born afterwards.
    ParticleRecipe& recipe() { return m_Recipe; }
    /// Another picture than the file's; a missing one changes nothing.
    void setPicture(std::string_view name);
    void setFollow(ParticleFollow follow) { m_Recipe.follow = follow; }
    /// Whether the system leaves its parent when it has finished.
    void setAutoRemove(bool remove);

    /// Forgets the living particles and begins anew.
    void restart();
    /// No more are born; the living ones finish.
    void stop() { m_Emitting = false; }
    /// Particles are still being born.
    bool isActive() const { return m_Emitting; }
    bool hasFinished() const { return !m_Emitting && m_Particles.empty(); }
    int particleCount() const { return static_cast<int>(m_Particles.size()); }

protected:
    void draw(Renderer& renderer, const Transform& toWorld, Rgba tint) override;
    void onEnter() override;

private:
    /// All but the age is settled at birth; where a particle is follows from that when it is drawn.
    struct Particle {
        float age, life;
        Vec2 emitter; ///< where that stood in the scene
        Vec2 place, velocity;
        float size, endSize, spin;
    };

    void wake();
    void advance(float seconds);
    void emit(float seconds);
    void bear(float age, Vec2 emitter);

    ParticleRecipe m_Recipe;
    std::vector<Particle> m_Particles;
    bool m_Emitting = true;
    bool m_AutoRemove = false;
    double m_Time = 0;
    double m_NextBirth = 0;
    std::optional<Vec2> m_LastEmitter;
};

} // namespace engine
