/*
 * Keeps which hero stands where in each formation. All of it lives in m_Places, where places 0 to
 * 3 of a formation are the main slots and 4 to 9 the fetter slots. A new line-up is gathered in
 * m_Proposal first, and refreshFormation then copies it over the main slots.
 */
#include "PlayerFormations.h"

namespace {

bool isBelow(int index, int count)
{
    return index >= 0 && index < count;
}

} // namespace

void PlayerFormations::setCurHeroFormation(uint8_t formation)
{
    if (formation < kFormations)
        m_InUse = formation;
}

uint32_t PlayerFormations::getHeroFormation(int formation, int slot) const
{
    return isBelow(formation, kFormations) && isBelow(slot, kMainSlots) ? m_Places[formation][slot] : 0;
}

bool PlayerFormations::isInFormation(uint32_t hero) const
{
    for (int formation = 0; formation < kFormations; ++formation)
        if (standsIn(hero, formation, 0, kMainSlots))
            return true;
    return false;
}

bool PlayerFormations::isInTargetFormation(uint32_t hero, uint8_t formation) const
{
    return standsIn(hero, formation, 0, kMainSlots);
}

uint32_t PlayerFormations::getJuniorID(uint8_t formation, uint8_t index) const
{
    return formation < kFormations && index < kJuniorSlots ? m_Places[formation][index] : 0;
}

// Id 0 empties the place. A hero that already stands in another place is not removed from there.
void PlayerFormations::setJuniorFormaiton(uint8_t formation, uint8_t index, uint32_t hero)
{
    if (formation < kFormations && index < kJuniorSlots)
        m_Places[formation][index] = hero;
}

bool PlayerFormations::isInJuniorFormation(uint32_t hero) const
{
    for (int formation = 0; formation < kFormations; ++formation)
        if (standsIn(hero, formation, kMainSlots, kJuniorSlots))
            return true;
    return false;
}

// Searches from place 0, so a hero in a main slot counts here, while the overload without a
// formation starts at place 4.
bool PlayerFormations::isInJuniorFormation(uint8_t formation, uint32_t hero) const
{
    return standsIn(hero, formation, 0, kJuniorSlots);
}

bool PlayerFormations::setTmpHeroFormation(int slot, uint32_t hero)
{
    if (!isBelow(slot, kMainSlots))
        return false;
    m_Proposal.heroes[slot] = hero;
    return true;
}

void PlayerFormations::refreshFormation()
{
    // An answer that comes twice finds no proposal, and must not empty the formation.
    if (m_Proposal.heroes == decltype(m_Proposal.heroes){})
        return;

    // Only places 0 to 3 are written; the fetter slots keep their heroes.
    for (uint8_t slot = 0; slot < kMainSlots; ++slot)
        setJuniorFormaiton(m_Proposal.formation, slot, m_Proposal.heroes[slot]);
    m_Proposal.heroes = {};
}

// endPlace is exclusive and must not exceed kJuniorSlots, since only the formation is checked: 4
// and 10 search places 4 to 9.
bool PlayerFormations::standsIn(uint32_t hero, int formation, int firstPlace, int endPlace) const
{
    if (!isBelow(formation, kFormations))
        return false;
    for (int place = firstPlace; place < endPlace; ++place)
        if (m_Places[formation][place] == hero)
            return true;
    return false;
}
