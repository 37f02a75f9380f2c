#include "AccountStore.h"

#include "Json.h"
#include "Log.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

using engine::Json;

namespace server {

namespace {

/// Calls `field(key, value)` for all that is stored of an account. A file that lacks a key leaves its default.
void eachField(auto& account, auto field)
{
    field("name", account.name);
    field("level", account.level);
    field("exp", account.exp);
    field("guides", account.guides);
    field("gold", account.gold);
    field("credit", account.credit);
    field("chargedCredit", account.chargedCredit);
    field("friendship", account.friendship);
    field("soul", account.soul);
    field("stamina", account.stamina);
    field("staminaSince", account.staminaSince);
    field("heroes", account.heroes);
    field("lastHeroId", account.lastHeroId);
    field("atlas", account.atlas);
    field("boughtHeroSlots", account.boughtHeroSlots);
    field("formations", account.formations);
    field("formationInUse", account.formationInUse);
    field("items", account.items);
    field("stars", account.stars);
    field("claimedStars", account.claimedStars);
    field("fight.dungeon", account.keptFight.dungeon);
    field("fight.team", account.keptFight.team);
    field("fight.aidHero", account.keptFight.aidHero);
    field("fight.aidPosition", account.keptFight.aidPosition);
    field("fight.stage", account.keptFight.stage);
    field("fight.heroes", account.keptFight.heroes);
    field("fight.loot", account.keptFight.loot);
    field("tasksDone", account.tasksDone);
    field("taskProgress", account.taskProgress);
    field("achievementValues", account.achievementValues);
    field("today.number", account.today.number);
    field("today.taskProgress", account.today.taskProgress);
    field("today.tasksDone", account.today.tasksDone);
    field("today.shopPurchases", account.today.shopPurchases);
    field("daysInARow", account.daysInARow);
    field("daysInAll", account.daysInAll);
    field("onlineRewardDay", account.onlineRewardDay);
    field("onlineRewardsTaken", account.onlineRewardsTaken);
    field("onlineRewardDue", account.onlineRewardDue);
}

/// A row of a message is stored as it travels: its layout is fixed for good.
template <class Row>
struct AsBytes {
    using Bytes = std::array<uint8_t, sizeof(Row)>;

    static void to_json(Json& json, const Row& row) { json = std::bit_cast<Bytes>(row); }
    static void from_json(const Json& json, Row& row) { row = std::bit_cast<Row>(json.get<Bytes>()); }
};

/// One statement with its values bound.
class Query {
public:
    Query(sqlite3* database, const char* sql, const auto&... values) : m_Database(database)
    {
        sqlite3_prepare_v2(database, sql, -1, &m_Statement, nullptr);
        int position = 0;
        (bind(++position, values), ...);
    }
    Query(const Query&) = delete;
    Query& operator=(const Query&) = delete;
    ~Query() { sqlite3_finalize(m_Statement); }

    /// Runs it; true when that has brought a row.
    bool step()
    {
        const int result = m_Statement ? sqlite3_step(m_Statement) : SQLITE_ERROR;
        m_Failed = result != SQLITE_ROW && result != SQLITE_DONE;
        if (m_Failed)
            engine::logProblem("server: the account file fails: {}", sqlite3_errmsg(m_Database));
        return result == SQLITE_ROW;
    }

    bool failed() const { return m_Failed; }
    int64_t number() const { return sqlite3_column_int64(m_Statement, 0); }

    std::string_view text() const
    {
        const auto* letters = reinterpret_cast<const char*>(sqlite3_column_text(m_Statement, 0));
        return letters ? letters : "";
    }

private:
    void bind(int position, int64_t number) { sqlite3_bind_int64(m_Statement, position, number); }

    void bind(int position, const std::string& text)
    {
        sqlite3_bind_text(m_Statement, position, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
    }

    sqlite3* m_Database;
    sqlite3_stmt* m_Statement = nullptr;
    bool m_Failed = false;
};

} // namespace

} // namespace server

template <>
struct nlohmann::adl_serializer<MSG_HERO_DB> : server::AsBytes<MSG_HERO_DB> {
};
template <>
struct nlohmann::adl_serializer<T_Drop> : server::AsBytes<T_Drop> {
};
template <>
struct nlohmann::adl_serializer<T_Keep_Dungeon_Stage_DB> : server::AsBytes<T_Keep_Dungeon_Stage_DB> {
};
template <>
struct nlohmann::adl_serializer<T_Keep_Dungeon_Hero_DB> : server::AsBytes<T_Keep_Dungeon_Hero_DB> {
};

namespace server {

void AccountStore::Closer::operator()(sqlite3* database) const
{
    sqlite3_close(database);
}

bool AccountStore::open(const std::string& path)
{
    // The write-ahead log survives a killed program without making a frame wait for the disk.
    constexpr const char* kSetUp =
        "pragma journal_mode = wal; pragma synchronous = normal;"
        "create table if not exists identities(number integer primary key, identity text unique);"
        "create table if not exists accounts(userId integer primary key, name text, state text);";

    // The identities in the file are all that a login needs, so a new one is for its owner's eyes only.
    if (const int file = ::open(path.c_str(), O_CREAT | O_EXCL | O_WRONLY | O_CLOEXEC, 0600); file >= 0)
        close(file);

    sqlite3* database = nullptr;
    const bool opened = sqlite3_open(path.empty() ? ":memory:" : path.c_str(), &database) == SQLITE_OK;
    m_Database.reset(database);
    if (opened && sqlite3_exec(database, kSetUp, nullptr, nullptr, nullptr) == SQLITE_OK)
        return true;
    engine::logProblem("server: can't keep accounts in {}: {}", path, sqlite3_errmsg(database));
    return false;
}

std::optional<int64_t> AccountStore::numberOf(const std::string& identity)
{
    Query(m_Database.get(), "insert or ignore into identities(identity) values(?)", identity).step();
    Query query(m_Database.get(), "select number from identities where identity = ?", identity);
    return query.step() ? std::optional(query.number()) : std::nullopt;
}

AccountStore::Found AccountStore::load(int64_t userId, Account& account)
{
    Query query(m_Database.get(), "select state from accounts where userId = ?", userId);
    if (!query.step())
        return query.failed() ? Found::Damaged : Found::Never;

    const auto state = engine::parseJson(query.text(), "an account");
    if (!state || !state->is_object())
        return Found::Damaged;
    try {
        account = {};
        account.userId = userId;
        eachField(account, [&](const char* key, auto& value) {
            if (state->contains(key))
                state->at(key).get_to(value);
        });
    } catch (const Json::exception& error) {
        engine::logProblem("server: account {} is damaged: {}", userId, error.what());
        return Found::Damaged;
    }
    return account.formationInUse < account.formations.size() ? Found::Yes : Found::Damaged;
}

void AccountStore::save(const Account& account)
{
    Json state;
    eachField(account, [&](const char* key, const auto& value) { state[key] = value; });
    const std::string text = state.dump(-1, ' ', false, Json::error_handler_t::replace);
    Query(m_Database.get(), "insert or replace into accounts values(?, ?, ?)", account.userId, account.name, text)
        .step();
}

bool AccountStore::isNameTaken(const std::string& name, int64_t byOtherThan)
{
    return Query(m_Database.get(), "select 1 from accounts where name = ? and userId != ?", name, byOtherThan).step();
}

} // namespace server
