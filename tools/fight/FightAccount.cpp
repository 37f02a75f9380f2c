/*
 * Turns the events of a running battle into lines of text. Calls on the view and requests to the
 * server arrive through the two base classes, are put into words with what the battle holds at
 * that moment, and are appended to one string by line(). Hits take a detour: each unit has a
 * watcher that adds its kind and slot before noteHit() writes them. Two pieces of state link
 * separate events: the weak point flag, which waits for the next hit, and the marks of beaten
 * monsters, which are cleared for each wave.
 */
#include "FightAccount.h"

#include "BattleRecords.h"
#include "Descriptions.h"
#include "PveBattle.h"
#include "StaticDB.h"
#include "Texts.h"

#include <fmt/core.h>

namespace {

std::string nameOf(const Hero& hero)
{
    return textOf(hero.GetInfo()->NameID);
}

/// Monsters have no names; the letter is the slot.
std::string nameOf(const Monster& monster)
{
    // Boss is asked first, so a boss for which IsWeak() holds too is still called a boss. Slot 2
    // gets the letter C.
    const char* grade = monster.IsBoss() ? "boss" : monster.IsWeak() ? "elite" : "monster";
    return fmt::format("{} {:c}", grade, 'A' + monster.GetIdx());
}

std::string healthOf(const Creature& creature)
{
    return fmt::format("{}/{}", creature.GetHp(), creature.GetMaxHp());
}

const char* causeOf(const T_UnitByHit& hit, E_Object_Type target)
{
    // Indexed by the skill type, so the order must follow that enumeration, and a new type needs
    // its entry at the same place.
    constexpr const char* kShapes[] = {"",
                                       "a blast",
                                       "a homing shot",
                                       "a bullet",
                                       "a shock wave",
                                       "a ray",
                                       "a laser",
                                       "a laser",
                                       "a laser",
                                       "a laser",
                                       "",
                                       "",
                                       "",
                                       "",
                                       "a storm",
                                       "a rebounding laser"};
    // A negative damage is settled before the skill type picks a shape; a blow or a graze is what
    // remains when there is no skill.
    if (hit.damage < 0)
        return target == kObjectMonster          ? "the fall of its boss"
               : hit.skillType == kSkillTypeBomb ? "a bomb"
                                                 : "a trap";
    if (hit.skillType != kSkillTypeNone)
        return kShapes[hit.skillType];
    return hit.hitType == kHitWeakPoint ? "a graze" : "a blow";
}

} // namespace

FightAccount::FightAccount(PveBattle& battle) : m_Battle(battle)
{
    // One generic lambda serves both arrays, whose element types differ. The watchers keep a plain
    // pointer to this account, so it must stay where it was built: the watchers of a copy would
    // still report to the first one.
    const auto watch = [this](auto& watchers, E_Object_Type kind) {
        uint8_t slot = 0;
        for (auto& watcher : watchers) {
            watcher.account = this;
            watcher.kind = kind;
            watcher.slot = slot++;
        }
    };
    watch(m_Heroes, kObjectHero);
    watch(m_Monsters, kObjectMonster);
}

void FightAccount::setState(E_BattleUI_State state)
{
    switch (state) {
    case kBTUIStateInitData: return noteTeam();
    case kBTUIStateBatchUpdate: return noteWave();
    case kBTUIStateHeroRoundOver: return line(fmt::format("    combo {}", m_Battle.GetCombo()));
    case kBTUIStateMonsterAtkReady: return line("  The monsters attack");
    case kBTUIStateVictory: return noteVictory();
    default: return;
    }
}

void FightAccount::setHeroRestoreHpTip(uint8_t slot, int amount)
{
    line(fmt::format("    {} is healed by {}", nameOf(*m_Battle.GetHero(slot)), amount));
}

void FightAccount::callHeroHitConveyAct(const Hero&, T_Point, T_Point, T_Point exit)
{
    line(fmt::format("    teleported to ({}, {})", exit.x, exit.y));
}

void FightAccount::callComMonstersFleeAct()
{
    line("  The others flee");
}

bool FightAccount::queue(MessageBytes message)
{
    const MessageView request(message);
    // A leave request counts as a defeat only while the score is 0; with stars won it writes
    // nothing here.
    if (request.is<MSG_REQUEST_LEAVE_DUNGEON>() && m_Battle.getScore() == 0)
        line("\nDefeat");
    if (!request.is<MSG_REQUEST_DUNGEON_HERO_ATTACK>())
        return true;

    const auto launch = request.as<MSG_REQUEST_DUNGEON_HERO_ATTACK>();
    const Hero& hero = *m_Battle.GetAttackHero();
    // Stays null for a launch without the skill, and the line then ends after the degrees.
    const T_SkillInfo* skill = launch.withSkill ? hero.GetUniqueSkill() : nullptr;
    line(fmt::format("  Round {}: {}{} is launched from ({}, {}) at {} degrees{}", m_Battle.GetRound(),
                     launch.byAid ? "the aid hero " : "", nameOf(hero), hero.GetPosition().x, hero.GetPosition().y,
                     launch.angle.get(), skill ? " with " + textOf(skill->NameID) : ""));
    return true;
}

void FightAccount::noteHit(E_Object_Type kind, uint8_t slot, const T_UnitByHit& hit)
{
    // Reading the flag also clears it, so one weak point effect marks one hit. This comes before
    // the early return below, so a hit on a beaten monster uses the flag up too and can't leave it
    // for another unit.
    const char* where = std::exchange(m_OnWeakPoint, false) ? " on its weak point" : "";
    const auto describe = [&](const auto& unit, const char* end) {
        // The sign of the damage is dropped here, since it only helps causeOf() to tell the cause.
        line(fmt::format("    {} takes {} from {}{}: {}", nameOf(unit), std::abs(hit.damage), causeOf(hit, kind), where,
                         unit.GetHp() > 0 ? healthOf(unit) : end));
    };

    if (kind == kObjectHero)
        return describe(*m_Battle.GetHero(slot), "fallen");
    if (m_Beaten[slot]) // it stands for another second, and still counts for the combo
        return;
    describe(*m_Battle.GetMonster(slot), "beaten");
    // Set after the description, so the hit that empties the health is still written and those
    // after it aren't.
    m_Beaten[slot] = m_Battle.GetMonster(slot)->GetHp() == 0;
}

void FightAccount::noteTeam()
{
    line(
        fmt::format("Stage {}: {}", m_Battle.GetBaseID(), CStaticDB::Instance()->getDungeonName(m_Battle.GetBaseID())));
    for (const Hero* hero : m_Battle.GetLivingHeroes()) {
        line(fmt::format("  {} ({}), level {}: health {}, attack {}", nameOf(*hero), hero->GetBaseID(), hero->GetLvl(),
                         hero->GetHp(), hero->GetAttack()));
    }
}

void FightAccount::noteWave()
{
    // The marks go by slot, and one left from the last wave would hide the hits on a new monster
    // in that slot.
    m_Beaten = {};
    // Batches count from 0 and the maximum is the last index: batch 0 with a maximum of 2 reads as
    // wave 1 of 3.
    line(fmt::format("\nWave {} of {}", m_Battle.GetBatch() + 1, m_Battle.GetMaxBatch() + 1));
    for (const Monster& monster : m_Battle.GetMonsters()) {
        line(fmt::format("  {} ({}) at ({}, {}): health {}", nameOf(monster), monster.GetBaseID(),
                         monster.GetPosition().x, monster.GetPosition().y, monster.GetHp()));
    }
}

void FightAccount::noteVictory()
{
    line(fmt::format("\nVictory with {} of 3 stars and {:.0f} % of the team's health", m_Battle.getScore(),
                     m_Battle.GetRealHpPercent()));
    const T_DungeonInfo* dungeon = CStaticDB::Instance()->getDungeonInfo(m_Battle.GetBaseID());
    // A stage without a row gets the heading alone, as the null test is part of the loop
    // condition. Type and value at the same index make up one condition.
    for (uint8_t i = 0; dungeon && i < dungeon->StarType.size(); ++i) {
        line(fmt::format("  {}: {}", m_Battle.GetStarConditions().isMet(i) ? "met" : "missed",
                         GetStageStarCondision(dungeon->StarType[i], dungeon->StarValue[i])));
    }
}

void FightAccount::line(std::string_view text)
{
    m_Text.append(text).append("\n");
}
