/*
 * Marks the attacker's view with two rings that are kept and moved from hero to hero. Position and
 * view come from the attacker, but the look of the rings and the skill burst come from the hero to
 * be launched, who may be another.
 */
#include "AttackerHighlight.h"

#include "BattleUI.h"
#include "EffectQueue.h"
#include "Toolkit.h"

#include <fmt/core.h>

AttackerHighlight::AttackerHighlight(Node& layer) : m_Layer(layer), m_Rings{Sprite::create(), Sprite::create()} {}

void AttackerHighlight::refreshAtkSelected()
{
    const Hero& hero = battleUI().getLaunchHero();
    const Hero& attacker = *battle().GetAttackHero();
    if (hero.GetUniqueSkill() && hero.GetSklRound() == 0)
        EffectQueue::playParticle("BattleSkill/AtkSkillPu_2.plist", &m_Layer, toVec(attacker.GetPosition()), kZBurst);

    // Takes the rings off the view that held them last, before they are added to this one.
    closeAtkSelected();
    // Keeps the picture's name within types 1 to 4: a type of 0 becomes 1.
    const int type = std::clamp<int>(hero.GetAttackType(), kHitThrough, kHitReboundSpace);
    const Page view(battleUI().getHeroUI(battle().GetAttackerIdx()));
    for (size_t ring = 0; ring < m_Rings.size(); ++ring) {
        m_Rings[ring]->setPicture(fmt::format("AngleSel_{}_{}.png", type, ring));
        view.add({47, 48}, m_Rings[ring].get()).z(-1).run(forever(ring == 0 ? rotateBy(5, 360) : rotateBy(10, -360)));
    }

    for (const Hero* mate : battle().GetLivingHeroes())
        battleUI().getHeroUI(mate->GetIdx())->setState(mate == &attacker ? kHeroUIStateReady : kHeroUIStateStand);
}

void AttackerHighlight::closeAtkSelected()
{
    // The references in `m_Rings` keep the sprites alive without a parent.
    for (const RefPtr<Sprite>& ring : m_Rings)
        ring->removeFromParent();
}
