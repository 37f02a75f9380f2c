// An offline fight of a script's own making, and what shows whether the views on its field are in order.

#include "BattleRecords.h"
#include "BattleUI.h"
#include "OfflineFight.h"
#include "PveBattle.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Track.h"
#include "Vocabulary.h"

#include <algorithm>

using namespace engine;

namespace rehearsal {

namespace {

/// What has been named for the next arena.
struct Plan {
    // When this stays empty, the arena gets kOfflineTeam.
    std::vector<OfflineHero> team;
    T_DungeonInfo stage{.ID = kOfflineDungeonId};
    // The wave being filled, from 0; the two counts below are the places already taken in it.
    size_t wave = 0;
    size_t monsters = 0;
    size_t props = 0;
    std::map<E_StaticDB_Type, std::string> tables; ///< in place of the real ones
} plan;

// Numbers beyond 16 bits wrap: 65536 becomes 0.
uint16_t readWord16(Words& words)
{
    return static_cast<uint16_t>(words.integer());
}

template <class Slot>
void place(T_DungeonInfo::Waves<Slot>& waves, size_t& count, Words& words)
{
    // The `wave` command itself checks nothing, so one wave too many is noticed here, with the
    // first thing placed in it.
    if (plan.wave >= waves.size() || count == waves[0].size())
        throw Failure("the arena has no room for that");
    // The braces matter: they evaluate from left to right, so the words are read as ID, X, Y.
    // Function arguments would have no such order.
    waves[plan.wave][count++] = {readWord16(words), readWord16(words), readWord16(words)};
}

// Builds one line of table text: the words 7 a b become "7\ta\tb\r". Rows add up in the order of
// the commands.
void addRow(std::string& table, Words& words)
{
    table += words.word();
    while (!words.empty())
        table += '\t' + words.word();
    table += '\r';
}

void extendPlan(Words& words)
{
    if (words.take("heroes")) {
        // The level comes first and holds for all heroes of this command; another `heroes` command
        // adds more, at a level of its own.
        const auto level = static_cast<uint8_t>(words.integer());
        while (!words.empty())
            plan.team.push_back({readWord16(words), level});
    } else if (words.take("monster")) {
        place(plan.stage.Monsters, plan.monsters, words);
    } else if (words.take("prop")) {
        place(plan.stage.Props, plan.props, words);
    } else if (words.take("prop-row")) {
        addRow(plan.tables[kStaticProp], words);
    } else if (words.take("monster-row")) {
        addRow(plan.tables[kStaticMonster], words);
    } else if (words.take("wave")) {
        // There is no way back to an earlier wave, as the counts restart with the new one.
        ++plan.wave;
        plan.monsters = plan.props = 0;
    } else {
        throw Failure("an arena has heroes, monster, prop, wave, monster-row and prop-row");
    }
}

void openArena(Words&)
{
    // Emptied before anything can fail, so the next plan starts afresh even when this arena
    // doesn't open.
    const Plan arena = std::exchange(plan, {});
    // The real tables first, or the offline fight would bring its own few rows. It loads the rest, and makes way.
    CStaticDB& tables = *CStaticDB::Instance();
    tables.loadAll();
    if (!gameManager()->initBattleTest())
        throw Failure("the tables lack the offline fight");
    gameManager()->removeBattleUI();

    // These rows must be in place before the content and the heroes are made from the tables
    // below. One planned row is enough to replace the whole table of its type.
    for (const auto& [type, rows] : arena.tables) {
        if (const std::string fault = tables.setTable(type, rows); !fault.empty())
            throw Failure(fault);
    }

    // The span borrows the heroes from `arena`, which lives to the end of this function.
    const auto team = arena.team.empty() ? std::span<const OfflineHero>(kOfflineTeam) : arena.team;
    const MSG_RESP_DUNGEON_INFO content = makeDungeonContent(arena.stage, ObjectIds::Distinct, tables);
    if (!battle().InitDungeonData(makeEnterRecord(kOfflineDungeonId, team)) || !battle().InitMonsterData(content))
        throw Failure("the tables lack a hero or a monster of this arena");
    battle().InitPropData(content);
    battle().Start();
}

// A unit counts once, however many things are wrong with its view. The fallen are left out.
int countStrays()
{
    constexpr float kBobbing = 9;
    const auto isAstray = [](const Node& view, const Creature& unit) {
        const bool isInPlace = view.position().distanceTo(toVec(unit.GetPosition())) <= kBobbing;
        return !view.isVisible() || !isInPlace || view.rotation() != 0;
    };

    int strays = 0;
    for (const Hero* hero : battle().GetLivingHeroes())
        strays += isAstray(*battleUI().getHeroUI(hero->GetIdx()), *hero);
    for (const Monster* monster : battle().GetLivingMonsters())
        strays += isAstray(*battleUI().getMonsterUI(monster->GetIdx()), *monster);
    // A prop for which IsAffect holds needs a view, and any other must have none; either mismatch
    // counts.
    for (const Prop& prop : battle().GetProps())
        strays += prop.IsAffect() != (prop.GetView() != nullptr);
    return strays;
}

size_t countShots()
{
    const auto isTrack = [](const Node* node) { return dynamic_cast<const CTrack*>(node) != nullptr; };
    // Everything in the batch node counts as a shot, but of the direct children of the battle's
    // view just those that are a CTrack.
    return battleUI().getSkillBatchNode()->children().size() + std::ranges::count_if(battleUI().children(), isTrack);
}

const Command arena("arena WHAT ...",
                    "plan a fight: heroes LEVEL ID..., monster ID X Y, prop ID X Y, wave; "
                    "monster-row and prop-row FIELD... replace those tables",
                    extendPlan);
// `arena heroes 10 3 4` and then `open arena` gives heroes 3 and 4 at level 10.
const Opener arenaOpener("arena", "the offline fight that has been planned with `arena`", openArena);
const Value strays("strays", "the units and props whose views aren't at rest where the rules have them", countStrays);
const Value shots("shots", "the bullets, beams and homing shots on the field", countShots);

} // namespace

} // namespace rehearsal
