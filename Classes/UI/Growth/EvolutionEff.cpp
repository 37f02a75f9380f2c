/*
 * Plays a timed show on a popup: the figure moves to the middle and grows while animations appear
 * around it, then a tip opens and the popup hides itself. refreshEvolutionEftInfo must set the
 * figure before the popup is shown, since onShow starts the sequence at once.
 */
#include "EvolutionEff.h"

#include "AudioManager.h"
#include "GrowthParts.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextEvolved = 40162;

/// Where the evolution screen has shown the new form.
constexpr Vec2 kStart{471, 645};
constexpr Vec2 kMiddle{320, 500};

void reveal(Armature* armature, std::string_view animation)
{
    armature->setVisible(true);
    armature->play(animation);
}

} // namespace

bool EvolutionEff::init()
{
    const PopupFrame frame(this, kPopupPriority, {320, 469});
    // All are added in drawing order: fog and wheel behind the figure, m_Front before it.
    m_Fog = frame.animation(kMiddle, "Js_Awake").hidden();
    m_Wheel = frame.animation(kMiddle, "Js_Awake").hidden();
    m_Figure = frame.picture(kStart);
    m_Front = frame.animation(kMiddle, "Js_Awake").hidden();
    return true;
}

void EvolutionEff::refreshEvolutionEftInfo(uint16_t baseId)
{
    setIcon(m_Figure, Icon::HeroDisplay, baseId);
}

void EvolutionEff::callEvolutionAct()
{
    AudioManager::Instance()->PlayAudioEffect(kSoundEvolution);
    m_Figure->setPosition(kStart);
    m_Figure->setScale(kSmallFigure);
    m_Figure->run(together(moveTo(0.5f, kMiddle), scaleTo(0.5f, 1)));
    // The delays add up: fog at 0.2 s, wheel at 1.2 s, tip and end at 3.2 s. The figure's own move
    // runs beside them and is over after 0.5 s.
    run(sequence(delay(0.2f), call(this, &EvolutionEff::_callFogEffect), //
                 delay(1), call(this, &EvolutionEff::_callWheelEffect),  //
                 delay(2), call(this, &EvolutionEff::_callEffectTip), call(this, &EvolutionEff::_callFinishEffect)));
}

void EvolutionEff::_callFogEffect()
{
    reveal(m_Fog, "effect_JH1");
    reveal(m_Front, "effect_JH3");
}

void EvolutionEff::_callWheelEffect()
{
    reveal(m_Wheel, "effect_JH2");
}

void EvolutionEff::_callEffectTip()
{
    openTip(kTextEvolved);
}

void EvolutionEff::_callFinishEffect()
{
    // The animations are hidden again so that the next showing starts with the figure alone.
    for (Armature* armature : {m_Fog, m_Wheel, m_Front})
        armature->setVisible(false);
    setShow(false);
}
