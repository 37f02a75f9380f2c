/*
 * Keeps the ids of the ticked heroes and reckons what they bring together. The purpose picks a row
 * with the limit and the refusal texts, and both kinds of automatic selection and toggle() stop at
 * that limit. Kinds and records are looked up anew for each question, so a tick can outlast the
 * hero's right to be given away. keepOnly() is what drops such ticks after the player's heroes or
 * the list have changed.
 */
#include "HeroSelection.h"

#include "CommonRules.h"
#include "GrowthRules.h"
#include "OwnedHeroes.h"

#include <algorithm>

namespace {

constexpr uint16_t kTextFoodInFormation = 40155;
constexpr uint16_t kTextIsTheTarget = 40156;
constexpr uint16_t kTextSoldInFormation = 40158;
constexpr uint16_t kTextTooMuchFood = 40176;
constexpr uint16_t kTextTooManyToSell = 40177;
constexpr uint16_t kTextTooManyToRefine = 40232;
constexpr uint16_t kTextRefinedInFormation = 40253;

struct PurposeRow {
    size_t limit = 0;
    uint16_t tooManyText = 0;
    uint16_t inFormationText = 0;
};

// The purpose is the index, so the rows must keep the order of Ticking. Nothing gets the empty
// row: its limit of 0 makes the selection count as full, and toggle() then answers 0 without
// ticking.
const PurposeRow& rowOf(Ticking purpose)
{
    static constexpr PurposeRow kRows[] = {
        {},
        {kMostSoldHeroes, kTextTooManyToSell, kTextSoldInFormation},
        {kMostRefinedHeroes, kTextTooManyToRefine, kTextRefinedInFormation},
        {kMostFoodHeroes, kTextTooMuchFood, kTextFoodInFormation},
    };
    return kRows[static_cast<size_t>(purpose)];
}

int64_t yieldOf(uint32_t hero, Ticking purpose)
{
    const T_HeroInfo* kind = kindOfHero(hero);
    if (!kind)
        return 0;
    // The check above also covers this dereference, since a hero has a kind only if the player has
    // its record.
    if (purpose == Ticking::Feeding)
        return expAsFood(*CStaticDB::Instance(), *CPlayer::Instance()->getHeroInfo(hero));
    return purpose == Ticking::Sale ? kind->SellPrice : kind->TempleStone;
}

bool canBeSpared(uint32_t hero, uint32_t target)
{
    return hero != target && mayBeGivenAway(hero);
}

} // namespace

void HeroSelection::setPurpose(Ticking purpose)
{
    if (std::exchange(m_Purpose, purpose) != purpose)
        clear();
}

size_t HeroSelection::limit() const
{
    return rowOf(m_Purpose).limit;
}

bool HeroSelection::contains(uint32_t hero) const
{
    return std::ranges::count(m_Heroes, hero) > 0;
}

bool HeroSelection::holds(bool (*test)(const T_HeroInfo&)) const
{
    return std::ranges::any_of(m_Heroes, [test](uint32_t hero) { return kindOfHero(hero) && test(*kindOfHero(hero)); });
}

int64_t HeroSelection::yield() const
{
    int64_t sum = 0;
    for (uint32_t hero : m_Heroes)
        sum += yieldOf(hero, m_Purpose);
    return sum;
}

uint16_t HeroSelection::toggle(uint32_t hero, uint32_t target)
{
    // Unticking comes first, so that it works at the limit and for a hero who has been locked or
    // put in a formation since.
    if (std::erase(m_Heroes, hero) > 0)
        return 0;
    if (isFull())
        return rowOf(m_Purpose).tooManyText;
    if (!mayBeGivenAway(hero))
        return rowOf(m_Purpose).inFormationText;
    if (hero == target)
        return kTextIsTheTarget;
    m_Heroes.push_back(hero);
    return 0;
}

void HeroSelection::autoSelect(Heroes listed, uint32_t target)
{
    // The yield is summed anew before each hero, so feeding stops once the target would reach its
    // cap. canBeSpared() must come before the dereference, because it rules out heroes without a
    // kind.
    for (uint32_t hero : listed)
        if (!isEnoughFor(target) && !contains(hero) && canBeSpared(hero, target) &&
            suitsAutoSelection(*kindOfHero(hero)))
            m_Heroes.push_back(hero);
}

/// What goes beyond the last level is lost.
bool HeroSelection::isEnoughFor(uint32_t target) const
{
    if (isFull() || m_Purpose != Ticking::Feeding)
        return isFull();
    const CStaticDB& tables = *CStaticDB::Instance();
    const auto eater = findOwnedHero(target);
    return eater && isAtLevelCap(tables, afterFeeding(tables, eater->record, static_cast<int32_t>(yield())));
}

bool HeroSelection::suitsAutoSelection(const T_HeroInfo& kind) const
{
    // Gold kinds are sold whatever their grade but not picked as food; cash kinds are picked as
    // food whatever their grade.
    switch (m_Purpose) {
    case Ticking::Sale: return isGoldKind(kind) || m_SellAutoStars.contains(kind.Star);
    case Ticking::Feeding: return isCashKind(kind) || (!isGoldKind(kind) && m_IntensifyAutoStars.contains(kind.Star));
    default: return true;
    }
}

void HeroSelection::selectNextGroup(Heroes listed)
{
    if (m_Heroes.empty())
        forgetGroups();
    clear();
    // The insertion stands last, so that a hero counts as taken only when ticked. If the limit
    // were 10 and 25 heroes could be spared, three calls would tick 10, 10 and 5; the third
    // doesn't fill up, so the groups are forgotten and the fourth starts from the top.
    for (uint32_t hero : listed)
        if (!isFull() && !contains(hero) && canBeSpared(hero, 0) && m_Grouped.insert(hero).second)
            m_Heroes.push_back(hero);
    if (!isFull())
        forgetGroups();
}

bool HeroSelection::keepOnly(Heroes listed, uint32_t target)
{
    const auto isLost = [&](uint32_t hero) {
        return std::ranges::count(listed, hero) == 0 || !canBeSpared(hero, target);
    };
    return std::erase_if(m_Heroes, isLost) > 0;
}

StarGrades* HeroSelection::autoStars()
{
    if (m_Purpose == Ticking::Sale)
        return &m_SellAutoStars;
    return m_Purpose == Ticking::Feeding ? &m_IntensifyAutoStars : nullptr;
}
