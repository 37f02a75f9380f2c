#pragma once

#include "PopupScreen.h"

namespace engine {
class Armature;
class Sprite;
} // namespace engine

/// Plays over a hero that has just evolved, says so and hides itself. It can't be skipped.
class EvolutionEff : public PopupScreen {
public:
    static EvolutionEff* create() { return engine::makeWithInit<EvolutionEff>(); }
    bool init() override;

    /// The form that the next showing is about.
    void refreshEvolutionEftInfo(uint16_t baseId);

private:
    void onShow(unsigned) override { callEvolutionAct(); }
    void callEvolutionAct();
    void _callFogEffect();
    void _callWheelEffect();
    void _callEffectTip();
    void _callFinishEffect();

    engine::Armature* m_Fog = nullptr;
    engine::Armature* m_Wheel = nullptr;
    engine::Sprite* m_Figure = nullptr;
    engine::Armature* m_Front = nullptr;
};
