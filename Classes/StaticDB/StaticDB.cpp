// The store's life and loading. Its look-ups are in StaticDBLookups.cpp, its formulas in StaticDBFormulas.cpp.
#include "StaticDB.h"

#include "Files.h"
#include "Log.h"
#include "PlatformManager.h"
#include "RowReader.h"
#include "ShellLink.h"
#include "Sol.h"
#include "StaticTables.h"
#include "TableColumns.h"

namespace {

// `Row` is deduced from the parameter of the table's `add`, and it selects the `readRow` that
// parses the columns.
template <class Table, class Row, class Answer>
void addAll(RowReader& reader, Table& table, Answer (Table::*add)(Row))
{
    while (reader.next()) {
        // A new row each time, so that a column left out with "_" keeps its default and not the
        // value of the row before.
        Row row;
        readRow(reader, row);
        (table.*add)(std::move(row));
    }
}

/// Empties a member of the tables and fills it with the reader's rows.
template <auto member>
void fill(StaticTables& tables, RowReader& reader)
{
    auto& table = tables.*member;
    // Emptied first, so that reading a table again replaces its rows. Pointers to the old rows
    // must not be used afterwards.
    table = {};
    addAll(reader, table, &std::remove_reference_t<decltype(table)>::add);
}

struct TableFile {
    // The middle of the path: "hero" becomes data/hero.csv, or data/back_hero.csv for the battle
    // test.
    const char* name;
    void (*fill)(StaticTables&, RowReader&);
    bool hasBattleTestFile = false;
};

/// By `E_StaticDB_Type`.
constexpr TableFile kCatalogue[] = {
    {"mapresume", fill<&StaticTables::texts>},
    {"hero", fill<&StaticTables::heroes>, true},
    {"hero_advance", fill<&StaticTables::advance>},
    {"monster_exp", fill<&StaticTables::heroLevels>},
    {"monster", fill<&StaticTables::monsters>, true},
    {"skill", fill<&StaticTables::skills>, true},
    {"item", fill<&StaticTables::items>},
    {"player_lvl", fill<&StaticTables::playerLevels>},
    {"world", fill<&StaticTables::worlds>},
    {"dungeon", fill<&StaticTables::dungeons>, true},
    {"achievement", fill<&StaticTables::achievements>},
    {"task", fill<&StaticTables::tasks>},
    {"shop", fill<&StaticTables::shop>},
    {"lastslogin_reward", fill<&StaticTables::dailyRewards>},
    {"guide", fill<&StaticTables::guides>},
    {"weak_show", fill<&StaticTables::weakPlans>},
    {"fusion", fill<&StaticTables::fusions>},
    {"relation", fill<&StaticTables::fetters>},
    {"dungeon_reward", fill<&StaticTables::dungeonRewards>},
    {"prop", fill<&StaticTables::props>, true},
    {"tower_reward", fill<&StaticTables::towerRewards>},
    {"talent", fill<&StaticTables::talents>, true},
    {"plot", fill<&StaticTables::plots>},
    {"world_boss1", fill<&StaticTables::bossSumRanks>},
    {"world_boss2", fill<&StaticTables::bossAddRanks>},
    {"world_boss3", fill<&StaticTables::bossMaxRanks>},
    {"last_name", fill<&StaticTables::lastNames>},
    {"name", fill<&StaticTables::names>},
    {"player_question", fill<&StaticTables::questions>},
};
// This catches a missing entry but not two that are swapped; their order must be compared with the
// enum by hand.
static_assert(std::size(kCatalogue) == kStaticTableCount);

// `initMapResume` reads these, and `init` passes over them.
constexpr std::array kStartTables = {kStaticMapresume, kStaticTask, kStaticPlayerLvl};

bool isStartTable(E_StaticDB_Type type)
{
    return std::find(kStartTables.begin(), kStartTables.end(), type) != kStartTables.end();
}

} // namespace

// Constructor and destructor are defined here because the header only declares `StaticTables`, and
// `unique_ptr` needs the full type to delete it.
CStaticDB::CStaticDB() : m_Tables(std::make_unique<StaticTables>()) {}

CStaticDB::~CStaticDB() = default;

bool CStaticDB::initMapResume()
{
    bool sound = true;
    // `&=` doesn't short-circuit, so a faulty table doesn't keep the next ones from being read.
    for (const E_StaticDB_Type type : kStartTables)
        sound &= _load_DB(type);
    return sound;
}

bool CStaticDB::init(int& units)
{
    // Once all steps are done, further calls load nothing and leave `units` alone.
    if (m_NextStep == kStaticTableCount)
        return true;

    units = 1;
    // The step moves on before the loading, so a table that fails isn't tried again and can't hold
    // up the loading screen.
    const auto type = static_cast<E_StaticDB_Type>(m_NextStep++);
    // A start table still uses up its step, so the number of calls equals the number of tables.
    if (!isStartTable(type))
        _load_DB(type);
    return m_NextStep == kStaticTableCount;
}

bool CStaticDB::initBattleCsvPath()
{
    // The flag is never taken back and only acts on later loads, so this has to run before the
    // `init` steps that read the fight's tables.
    if (ShellLink::get().isDisplayTest())
        m_UseBattleTestFiles = true;
    return true;
}

void CStaticDB::loadAll()
{
    // Has to be called as well, since `init` alone would leave the start tables empty.
    initMapResume();
    for (int units = 0; !init(units);) {
    }
}

std::string CStaticDB::setTable(E_StaticDB_Type type, std::string_view rows)
{
    RowReader reader(rows);
    // `type` indexes the catalogue unchecked and must be below `kStaticTableCount`. The old rows
    // are gone even if the new text turns out faulty.
    kCatalogue[type].fill(*m_Tables, reader);
    return reader.faults();
}

bool CStaticDB::_load_DB(E_StaticDB_Type type)
{
    const TableFile& file = kCatalogue[type];
    // Both conditions are needed: most tables have no test file and are read from their usual path
    // even during the test.
    const char* prefix = m_UseBattleTestFiles && file.hasBattleTestFile ? "back_" : "";
    const std::string path = fmt::format("data/{}{}.csv", prefix, file.name);

    std::optional<std::string> text = engine::Files::read(path);
    // Returning here leaves the table with the rows it had.
    if (!text) {
        engine::logProblem("_load_DB {} error: the file is missing", path);
        return false;
    }

    // Deciphers the text in place, which must come before the gibberish test and the parsing.
    if (PlatformManager::Instance()->IsCsvDecrypt())
        Sol::Instance()->DecryptData(*text);
    // Tested before `setTable`, so that a spoiled text doesn't wipe rows loaded earlier.
    if (isGibberish(*text)) {
        // A wrong key spoils every table alike: one complaint will do.
        const bool known = std::exchange(m_WrongKeyReported, true);
        engine::writeLog(known ? engine::LogLevel::Info : engine::LogLevel::Problem,
                         fmt::format("_load_DB {} error: it was not packed with this build's key", path));
        return false;
    }

    // False here doesn't mean an empty table: the readable rows are already in it.
    if (const std::string faults = setTable(type, *text); !faults.empty()) {
        engine::logProblem("_load_DB {} error: {}", path, faults);
        return false;
    }
    engine::logInfo("{}{}", isStartTable(type) ? "_load_DB " : "CStaticDB::", path);
    return true;
}
