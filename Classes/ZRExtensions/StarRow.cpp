/*
 * Draws star pictures around the node's own origin, rebuilding the whole row whenever `setStars`
 * is called, directly or through `setHero`.
 */
#include "StarRow.h"

#include "Page.h"
#include "StaticDB.h"

using namespace engine;

StarRow* StarRow::create(float spacing, float starScale)
{
    auto* row = make<StarRow>();
    row->m_Spacing = spacing;
    row->m_StarScale = starScale;
    return row;
}

void StarRow::setStars(int full, int empty)
{
    removeAllChildren();
    const int count = full + empty;
    // Steps of half the spacing keep the row centred: at spacing 30, three stars stand at -30, 0
    // and 30, and two at -15 and 15.
    for (int star = 0; star < count; ++star)
        Page(this)
            .picture(Vec2(2 * star + 1 - count, 0) * (m_Spacing / 2),
                     star < full ? "new_ui/icon_star.png" : "new_ui/icon_starEmpty.png")
            .scale(m_StarScale);
}

void StarRow::setHero(uint16_t heroId, bool showsNext)
{
    const T_HeroInfo* hero = CStaticDB::Instance()->getHeroInfo(heroId);
    if (hero)
        setStars(hero->Star, showsNext && hero->EvolveID != 0 ? 1 : 0);
    else
        setStars(0);
}
