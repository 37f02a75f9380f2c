/*
 * Stacks a hero's pictures in one node and fills them by id. The factory adds frame, head and
 * gloss, then the extras asked for, and ends with setHero, which can later show another hero in
 * the same nodes.
 */
#include "HeroPortrait.h"

#include "Page.h"
#include "StarRow.h"

using namespace engine;

HeroPortrait* HeroPortrait::create(uint16_t heroId, Extras extras)
{
    auto* portrait = make<HeroPortrait>();
    const Page page(portrait);
    portrait->m_Frame = page.picture({});
    portrait->m_Head = page.picture({});
    page.picture({}, kIconGloss);
    if (extras.attribute)
        portrait->m_Attribute = page.picture({-40, 40}).scale(0.6f);
    // Stars take the lower edge, so the skill moves from y -36 up to 40.
    if (extras.friendSkill)
        portrait->m_FriendSkill = page.picture({40, extras.stars ? 40 : -36}).scale(0.6f);
    if (extras.stars)
        portrait->m_Stars = page.add({0, -44}, StarRow::create(19, 0.6f));
    portrait->setHero(heroId);
    return portrait;
}

void HeroPortrait::setHero(uint16_t heroId)
{
    // An empty name marks 0 or an unknown id. One test decides for all parts, and extras that
    // weren't asked for are still null.
    const bool known = !iconName(Icon::HeroHead, heroId).empty();
    const std::pair<Sprite*, Icon> parts[] = {
        {m_Head, Icon::HeroHead}, {m_Attribute, Icon::AttributeBall}, {m_FriendSkill, Icon::FriendSkill}};
    for (const auto& [sprite, icon] : parts) {
        if (!sprite)
            continue;
        sprite->setVisible(known);
        if (known)
            setIcon(sprite, icon, heroId);
    }

    m_Frame->setPicture(known ? iconName(Icon::HeroFrame, heroId) : "new_ui/HeroIconFrame_1.png");
    if (m_Stars)
        m_Stars->setHero(heroId, false);
}
