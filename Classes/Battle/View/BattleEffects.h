#pragma once

#include "battle_screen.h"
#include "battle_view.h"

#include <array>

namespace engine {
class Armature;
class Node;
class ParticleSystem;
} // namespace engine

/// The flashes, sparks and smoke of what happens to the units. Each plays once and goes by itself.
class BattleEffects {
public:
    using Vec2 = engine::Vec2;

    explicit BattleEffects(engine::Node& layer);

    /// The picture and the sound of a hit that lands at `position`.
    void playByHitEffect(Vec2 position, const T_UnitByHit& hit);
    void playHitWallEffect(Vec2 position);
    void playHitWeakEffect(Vec2 position, float wait);
    /// A hero passes through a wall.
    void callSpaceEft(Vec2 position);
    void playBuffReleaseEft(E_Buff_Release kind, Vec2 position);
    void playHealEffect(Vec2 position);

    void playHeroDieEft(uint8_t slot, Vec2 position);
    void removeHeroDieEft(uint8_t slot);
    void playHeroReviveEft(Vec2 position);

    /// The hero whirls into a teleport and out of its other end, and only then the fight goes on.
    void callHeroHitConveyAct(const Hero& hero, Vec2 from, Vec2 entry, Vec2 exit);
    /// Each teleport of a turn is quicker than the one before.
    void resetConveyCount() { m_ConveyCount = 0; }

    /// `kind` is an `E_Prop_Type`.
    void playPropByHitEffect(uint8_t kind, Vec2 position);
    void playPropRemoveEft(uint8_t kind, Vec2 position, float scale);

    void CallBossDieEft(Vec2 position);
    /// The flash and the smoke of a boss that flees.
    void playAppearEffect(Vec2 position, float seconds, float scale);
    void playSmogEffect(Vec2 position, float scale);

private:
    void playThroughByHit(Vec2 position);
    void playBoundByHit(Vec2 position);
    void burst(std::string_view file, Vec2 position, int z = kZBurst, float scale = 1);

    engine::Node& m_Layer;
    std::array<engine::ParticleSystem*, kHeroSlots> m_HeroDiePu = {};
    engine::Armature* m_pBossDieEft = nullptr;
    int m_ConveyCount = 0;
};
