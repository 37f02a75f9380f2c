/*
 * Turns the state of a fight into messages for the server, one per call at most, and hands them to
 * `SendLink`. The functions only read the fight, so what they send is its state at the moment of
 * the call.
 */
#include "BattleReports.h"

#include "BattleRecords.h"
#include "PveBattle.h"
#include "SendLink.h"
#include "ShellLink.h"

// Object types go into the reports as they are, so both enumerations must agree in value. The plus
// signs turn them into plain integers for the comparison.
static_assert(+kObjectHero == kWireHero && +kObjectMonster == kWireMonster && +kObjectProp == kWireProp);

namespace fight {

void sendLaunch(const PveBattle& battle, int16_t angle, bool unique)
{
    SendLink::get().SendMsg(MSG_REQUEST_DUNGEON_HERO_ATTACK{.heroId = battle.GetAttackHero()->GetID(),
                                                            .angle = angle,
                                                            .withSkill = unique,
                                                            .byAid = battle.IsUseAidHeroCur()});
}

void sendRoundReport(const Creature& reporter, const HpAlters& alters)
{
    MSG_REQUEST_DUNGEON_ROUND_RET report{.reporterKind = reporter.GetType(), .reporterId = reporter.GetID()};
    // Units without a change are left out, so `count` is both the number of entries and the next
    // free place. `changes` needs room for every hero, monster and prop slot.
    const auto add = [&report](const Object* unit, int change) {
        if (change != 0)
            report.changes[report.count++] = {unit->GetType(), unit->GetID(), change};
    };

    // Not const, because `GetMonster` and `GetDungeonProp` aren't. All slots are walked, not just
    // those in use; each holds a unit, and the alters are indexed by the same slot.
    PveBattle& battle = reporter.GetBattle();
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot)
        add(battle.GetHero(slot), alters.heroes[slot]);
    for (uint8_t slot = 0; slot < kMonsterSlots; ++slot)
        add(battle.GetMonster(slot), alters.monsters[slot]);
    for (uint8_t slot = 0; slot < kPropSlots; ++slot)
        add(battle.GetDungeonProp(slot), alters.props[slot]);

    if (report.count > 0 && !ShellLink::get().isBattleTest())
        SendLink::get().SendMsg(report);
}

void sendKeptFight(const PveBattle& battle)
{
    MSG_REQUEST_RECORD_DUNGEON record;
    record.stage = {.dungeonId = battle.GetBaseID(),
                    .batch = battle.GetBatch(),
                    .round = static_cast<uint16_t>(battle.GetRound()),
                    .goldRevives = battle.GetHeroReviveNum(),
                    .creditRevives = battle.GetHeroReviveCreditNum(),
                    .randomParam = battle.GetRandParam(),
                    .attackerSlot = battle.GetAttackerIdx(),
                    .aidUses = battle.GetUseAidHeroNum(),
                    .finishCondition1 = battle.GetStarConditions().isMet(0),
                    .finishCondition2 = battle.GetStarConditions().isMet(1)};
    // Each hero is filed under its own index. This must come before the revive below, which
    // overwrites the health written here.
    for (const Hero* hero : battle.GetHeroes()) {
        const T_Point position = hero->GetPosition();
        record.heroes[hero->GetIdx()] = {hero->GetID(), hero->GetHp(), hero->GetSklRound(), position.x, position.y};
    }
    // A hero that has been paid for is alive in the kept fight, even if the server is slow to say so.
    if (const auto& revive = battle.GetAcceptedRevive())
        record.heroes[revive->slot].hp = battle.GetHero(revive->slot)->GetMaxHp();
    SendLink::get().SendMsg(record);
}

void sendLeave(const PveBattle& battle)
{
    SendLink::get().SendMsg(
        MSG_REQUEST_LEAVE_DUNGEON{.dungeonId = battle.GetBaseID(), .score = static_cast<int8_t>(battle.getScore())});
}

} // namespace fight
