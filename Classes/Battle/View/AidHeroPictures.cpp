/*
 * Builds two hidden pictures once and fills them from the present attacker whenever they are
 * called up, while the glow is tied for good to the aid hero found at construction. Showing and
 * hiding the pictures leaves the glow alone; it has its own start and stop.
 */
#include "AidHeroPictures.h"

#include "BattleUI.h"
#include "Toolkit.h"
#include "UniqueSkillGlow.h"

AidHeroPictures::AidHeroPictures(Node& layer)
{
    const Page page(&layer);
    m_pAidHeroIcon = page.picture({}).z(kZAidHero).hidden();
    m_pAidHeroBubble = page.picture({}).z(kZAidHero).opacity(BTHeroUI::kBubbleOpacity).hidden();
    // The aid hero must be known by now, since no later call makes up for a missing glow.
    if (battle().GetAidPos() != kNoSlot)
        m_Glow = page.add({}, UniqueSkillGlow::create(*battle().GetAidHero())).z(kZAidHero);
}

void AidHeroPictures::CallAidHeroUI()
{
    const Hero& own = *battle().GetAttackHero();
    SetHeroCircleIcon(m_pAidHeroIcon, own.GetBaseID());
    SetBubbleIcon(m_pAidHeroBubble, own.GetBaseID());
    // Place and scale are copied once, so the pictures do not follow the attacker's view
    // afterwards.
    for (Sprite* picture : {m_pAidHeroIcon, m_pAidHeroBubble}) {
        picture->setPosition(toVec(own.GetPosition()));
        picture->setScale(battleUI().getHeroUI(own.GetIdx())->getUIScale());
        picture->setVisible(true);
    }
}

void AidHeroPictures::HideAidHeroUI()
{
    m_pAidHeroIcon->setVisible(false);
    m_pAidHeroBubble->setVisible(false);
}

void AidHeroPictures::callAidHeroPu(Vec2 position)
{
    if (!m_Glow)
        return;
    m_Glow->setPosition(position);
    m_Glow->start();
}

void AidHeroPictures::stopAidHeroPu()
{
    if (m_Glow)
        m_Glow->stop();
}
