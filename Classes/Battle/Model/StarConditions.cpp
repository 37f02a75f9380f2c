/*
 * Keeps track of whether the conditions of a stage are met, and tells the player. start() has to
 * come first, as it loads the kind, value and opening state of each. After that check() judges the
 * conditions of one kind by the present state of the battle, and checkAtStart() and
 * checkAtVictory() call it for the kinds that can be settled at those moments. The outcome stays
 * in m_Conditions, from which the score is counted.
 */
#include "StarConditions.h"

#include "Descriptions.h"
#include "PlayerLink.h"
#include "PveBattle.h"
#include "StaticDB.h"
#include "Texts.h"
#include "Tips.h"

namespace {

constexpr uint16_t kTextStarWon = 40270;
constexpr uint16_t kTextStarLost = 40271;
constexpr uint16_t kTextConditionMet = 41303;
constexpr uint16_t kTextConditionMissed = 41304;

constexpr uint8_t kAllStars = 3;

/// The fallen count too.
template <class Test>
bool allOfTeam(const PveBattle& battle, Test test)
{
    const auto& heroes = battle.GetHeroes();
    // An empty place has no info and passes, so it can't spoil a condition. The info is tested
    // first, so the test never sees an empty place.
    return std::all_of(heroes.begin(), heroes.end(), [&](const Hero* hero) { return !hero->GetInfo() || test(*hero); });
}

/// These are looked at again and again, and are news only at the moment when they turn.
bool isWatched(uint8_t kind)
{
    return kind == kStarHpThroughout || kind == kStarCombo || kind == kStarNoUniqueSkill;
}

} // namespace

void StarConditions::start(uint16_t dungeonId, bool comboGranted)
{
    // Stands in for a dungeon that isn't found, so the loop below needs no test for null.
    static const T_DungeonInfo kWithoutConditions;
    const T_DungeonInfo* found = CStaticDB::Instance()->getDungeonInfo(dungeonId);
    const T_DungeonInfo& dungeon = found ? *found : kWithoutConditions;
    for (size_t i = 0; i < m_Conditions.size(); ++i)
        m_Conditions[i] = {dungeon.StarType[i], dungeon.StarValue[i],
                           dungeon.StarType[i] != kStarCombo || comboGranted};
}

void StarConditions::checkAtStart()
{
    for (E_Star_Type kind :
         {kStarOnlyAttribute, kStarWithoutAttribute, kStarOnlyAttackType, kStarOnlyRace, kStarMostStars})
        check(kind);
}

void StarConditions::check(E_Star_Type kind)
{
    for (Condition& condition : m_Conditions) {
        if (condition.kind != kind || m_Battle.IsWorldBossFight())
            continue;
        const bool before = condition.met;
        // A combo once reached stays met: with a value of 20 it turns at 20 and a later 5 doesn't
        // undo it. The other kinds are lost for good: if 50 percent health is asked, 49 fails and
        // healing doesn't bring it back.
        condition.met = kind == kStarCombo ? before || _holds(condition) : before && _holds(condition);
        if ((!isWatched(kind) || condition.met != before) && _report(condition))
            return;
    }
}

void StarConditions::checkAtVictory()
{
    // A combo is watched, so it is news here only if it turns at this moment. The other three can
    // be reported whichever way they went.
    for (E_Star_Type kind : {kStarMostRounds, kStarHpAtEnd, kStarHeroesAlive, kStarCombo})
        check(kind);

    // Only now is it certain that no unique skill has been used.
    for (const Condition& condition : m_Conditions) {
        // Only success is told here, since check() has reported a failure when the skill was used.
        if (condition.kind == kStarNoUniqueSkill && condition.met && !m_Battle.IsWorldBossFight() && _report(condition))
            return;
    }
}

bool StarConditions::_holds(const Condition& condition) const
{
    const uint16_t value = condition.value;
    switch (condition.kind) {
    case kStarOnlyAttribute: return allOfTeam(m_Battle, [=](const Hero& hero) { return hero.GetAttribute() == value; });
    case kStarWithoutAttribute:
        return allOfTeam(m_Battle, [=](const Hero& hero) { return hero.GetAttribute() != value; });
    case kStarOnlyAttackType:
        return allOfTeam(m_Battle, [=](const Hero& hero) { return hero.GetAttackType() == value; });
    case kStarMostStars: return allOfTeam(m_Battle, [=](const Hero& hero) { return hero.GetQuality() <= value; });
    case kStarMostRounds: return m_Battle.GetRound() <= value;
    case kStarHpAtEnd:
    // Both ask the same; they differ in when they are checked, at the end or again and again.
    case kStarHpThroughout: return m_Battle.GetRealHpPercent() >= value;
    case kStarCombo: return m_Battle.GetCombo() >= value;
    case kStarNoUniqueSkill: return false; // asked only when one is used
    case kStarHeroesAlive: return m_Battle.GetLiveHeroNum() >= value;
    default: return true;
    }
}

/// False if the player has no need to know.
bool StarConditions::_report(const Condition& condition) const
{
    // Answering false lets the caller go on to the next condition, where a shown tip would end its
    // loop.
    if (PlayerLink::get().getDungeonScore(m_Battle.GetBaseID()) >= kAllStars)
        return false;
    const std::string what = GetStageStarCondision(condition.kind, condition.value);
    const bool forStar = PlayerLink::get().getFightingType() != kFightingTower; // the tower has none
    if (condition.met)
        floatTip(formatText(forStar ? kTextStarWon : kTextConditionMet, what));
    else
        floatTip(formatText(forStar ? kTextStarLost : kTextConditionMissed, what), TipColor::Red);
    return true;
}
