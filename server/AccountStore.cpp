/*
 * Keeps each account as one row of JSON text in SQLite, with its name in a column of its own for
 * lookups. Saving walks the account's eachField into a flat JSON object and adds a version;
 * loading checks that version first and then walks the same fields back. Structs that have no
 * eachField but a fixed byte layout are stored as hexadecimal text. open() must have succeeded
 * before the other methods are of use, since all of them work on the database it leaves in
 * m_Database.
 */
#include "AccountStore.h"

#include "Json.h"
#include "Log.h"

#include <charconv>
#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

using engine::Json;

namespace server {

namespace {

/// Rises when an older build would lose or misread what this one stores. The first accounts have none.
constexpr int kVersion = 2;

// Takes any key and value and does nothing; it only lets HasFields ask whether a type's eachField
// accepts a general visitor.
struct AnyField {
    void operator()(const char*, const auto&) const {}
};

template <class T>
concept HasFields = requires(T& value)
{
    T::eachField(value, AnyField{});
};

// An alignment of 1 means that the members are packed without padding, so every byte copied out
// has a definite value. Types with eachField are excluded so that only one of the two serializers
// below fits a type, and ranges so that an array of bytes keeps the library's own form.
template <class T>
concept WireRow = std::is_class_v<T> && std::is_trivially_copyable_v<T> && alignof(T) == 1 && !HasFields<T> &&
                  !std::ranges::range<T>;

// Two digits for each byte, the high half first: 0x2f gives 2 and 15, and so "2f".
std::string toHex(std::span<const uint8_t> bytes)
{
    constexpr std::string_view kDigits = "0123456789abcdef";
    std::string text(2 * bytes.size(), '0');
    for (size_t i = 0; i < bytes.size(); ++i) {
        text[2 * i] = kDigits[bytes[i] >> 4];
        text[2 * i + 1] = kDigits[bytes[i] & 15];
    }
    return text;
}

// The length must match exactly, so a row whose struct has changed its size is refused and not
// filled in part. Both errors are thrown for load() to catch, which then calls the account
// damaged.
void fromHex(std::string_view text, std::span<uint8_t> bytes)
{
    if (text.size() != 2 * bytes.size())
        throw std::length_error("a row has the wrong length");
    // The parser stops at the first character that is no digit: for "4g" it ends one character in,
    // short of digits + 2, and the row is refused.
    for (size_t i = 0; i < bytes.size(); ++i)
        if (const char* digits = &text[2 * i]; std::from_chars(digits, digits + 2, bytes[i], 16).ptr != digits + 2)
            throw std::invalid_argument("a row is not in hexadecimal");
}

/// One statement with its values bound.
class Query {
public:
    // Values are bound from left to right to the positions 1, 2 and so on, as SQLite counts them.
    // If the statement can't be prepared it stays null, and the first step() reports that.
    Query(sqlite3* database, const char* sql, const auto&... values) : m_Database(database)
    {
        sqlite3_prepare_v2(database, sql, -1, &m_Statement, nullptr);
        int position = 0;
        (bind(++position, values), ...);
    }
    // A copy would finalize the same statement twice.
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

    /// Runs one that brings no row; true when it has worked.
    bool run() { return step() || !m_Failed; }

    bool failed() const { return m_Failed; }
    // Holds a value only while the last step() has returned true; the same goes for text().
    int64_t number() const { return sqlite3_column_int64(m_Statement, 0); }

    // The view points into SQLite's own memory, which lasts until the next step or the end of this
    // query, so it has to be parsed while the query lives. A null column gives a null pointer,
    // from which no view could be made.
    std::string_view text() const
    {
        const auto* letters = reinterpret_cast<const char*>(sqlite3_column_text(m_Statement, 0));
        return letters ? letters : "";
    }

private:
    void bind(int position, int64_t number) { sqlite3_bind_int64(m_Statement, position, number); }

    void bind(int position, const std::string& text)
    {
        // SQLITE_TRANSIENT makes SQLite take its own copy, so the statement doesn't depend on how
        // long the caller's string lives.
        sqlite3_bind_text(m_Statement, position, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
    }

    sqlite3* m_Database;
    sqlite3_stmt* m_Statement = nullptr;
    bool m_Failed = false;
};

} // namespace

} // namespace server

/// A row of a message is stored as it travels: its layout is fixed for good.
template <server::WireRow Row>
struct nlohmann::adl_serializer<Row, void> {
    using Bytes = std::array<uint8_t, sizeof(Row)>;

    static void to_json(Json& json, const Row& row) { json = server::toHex(std::bit_cast<Bytes>(row)); }

    // Text of the wrong length, a digit that is none, or JSON of another type throws here, before
    // the row is touched.
    static void from_json(const Json& json, Row& row)
    {
        Bytes bytes;
        if (json.is_array()) // as the first accounts have it
            json.get_to(bytes);
        else
            server::fromHex(json.get_ref<const std::string&>(), bytes);
        row = std::bit_cast<Row>(bytes);
    }
};

template <server::HasFields State>
struct nlohmann::adl_serializer<State, void> {
    // Account passes one visitor on to all its topic states, so their keys share a single flat
    // object and must differ across all of them. For a key used twice the first value stays and
    // the second is only logged.
    static void to_json(Json& json, const State& state)
    {
        json = Json::object();
        State::eachField(state, [&](const char* key, const auto& value) {
            if (!json.emplace(key, value).second)
                engine::logProblem("server: two fields are stored as {}", key);
        });
    }

    // A missing key leaves what the state held before, so the caller has to start from a fresh
    // one; keys that no field asks for are ignored.
    static void from_json(const Json& json, State& state)
    {
        State::eachField(state, [&](const char* key, auto& value) {
            if (const auto found = json.find(key); found != json.end())
                found->get_to(value);
        });
    }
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
        "create table if not exists accounts(userId integer primary key, name text, state text);"
        "create table if not exists realm(number integer);"
        "insert into realm select 1 + abs(random() % 255) where not exists (select * from realm);";

    // The identities in the file are all that a login needs, so a new one is for its owner's eyes only.
    if (const int file = ::open(path.c_str(), O_CREAT | O_EXCL | O_WRONLY | O_CLOEXEC, 0600); file >= 0)
        close(file);
    // The lock comes before SQLite touches the file, so a second server stops here without having
    // changed any table.
    if (m_Lock.emplace(path).isHeldByAnother()) {
        engine::logProblem("The accounts in {} are in use by another game or server.", path);
        return false;
    }

    sqlite3* database = nullptr;
    const bool opened = sqlite3_open(path.empty() ? ":memory:" : path.c_str(), &database) == SQLITE_OK;
    // SQLite usually hands out a handle even when opening fails. Taking it over first makes sure
    // that it gets closed, and its message can still be read below.
    m_Database.reset(database);
    if (opened && sqlite3_exec(database, kSetUp, nullptr, nullptr, nullptr) == SQLITE_OK)
        return true;
    engine::logProblem("server: can't keep accounts in {}: {}", path, sqlite3_errmsg(database));
    return false;
}

// The number drawn in open() lies between 1 and 255: the remainder is at most 254 either way, and
// 1 is added to its absolute value. That leaves 0 to mean that it couldn't be read.
uint8_t AccountStore::realm() const
{
    Query query(m_Database.get(), "select number from realm");
    return query.step() ? static_cast<uint8_t>(query.number()) : 0;
}

std::optional<int64_t> AccountStore::numberOf(const std::string& identity)
{
    // The identity is unique, so for a known one this changes nothing and the query below finds
    // the number it already has.
    Query(m_Database.get(), "insert or ignore into identities(identity) values(?)", identity).step();
    Query query(m_Database.get(), "select number from identities where identity = ?", identity);
    return query.step() ? std::optional(query.number()) : std::nullopt;
}

// `Never` means that the query worked and found no row, while a failing query is `Unusable`, so
// trouble with the file doesn't look like a new player. Unless the result is `Yes`, the account
// may be filled only in part and must not be used.
AccountStore::Found AccountStore::load(int64_t userId, Account& account) const
{
    Query query(m_Database.get(), "select state from accounts where userId = ?", userId);
    if (!query.step())
        return query.failed() ? Found::Unusable : Found::Never;

    const auto state = engine::parseJson(query.text(), "an account");
    if (!state || !state->is_object())
        return Found::Unusable;
    // Checked before any field is read: with kVersion at 2, an account of version 3 is refused.
    if (engine::jsonInt(*state, "version") > kVersion) {
        engine::logProblem("server: account {} was saved by a newer build, and is left as it is", userId);
        return Found::Unusable;
    }
    try {
        // Starts from the defaults, since missing keys keep what is there. The user id is not
        // among the stored fields and comes from the key of the row.
        account = {.userId = userId};
        state->get_to(account);
    } catch (const std::exception& error) {
        engine::logProblem("server: account {} is damaged: {}", userId, error.what());
        return Found::Unusable;
    }
    // This number picks one of the four formations, so a stored 4 or more would reach past the end
    // of the array.
    return account.formationInUse < account.formations.size() ? Found::Yes : Found::Unusable;
}

std::optional<Account> AccountStore::find(int64_t userId) const
{
    Account account;
    return load(userId, account) == Found::Yes ? std::optional(std::move(account)) : std::nullopt;
}

bool AccountStore::save(std::span<const Account* const> accounts)
{
    sqlite3* database = m_Database.get();
    const auto write = [database](const Account* account) {
        Json state = *account;
        state["version"] = kVersion;
        // Bytes that are not valid UTF-8, in a name for instance, are replaced; by default the
        // library would throw and the save would be lost.
        const std::string text = state.dump(-1, ' ', false, Json::error_handler_t::replace);
        return Query(database, "insert or replace into accounts values(?, ?, ?)", account->userId, account->name, text)
            .run();
    };

    // The chain stops at the first failure, so the commit is reached only when every account has
    // been written.
    if (Query(database, "begin").run() && std::ranges::all_of(accounts, write) && Query(database, "commit").run())
        return true;
    // With autocommit on, no transaction is open: either "begin" has failed or SQLite has already
    // rolled back by itself, and another rollback would only log a second error.
    if (!sqlite3_get_autocommit(database))
        Query(database, "rollback").run();
    return false;
}

std::optional<int64_t> AccountStore::userIdOf(const std::string& name) const
{
    Query query(m_Database.get(), "select userId from accounts where name = ? and name != ''", name);
    return query.step() ? std::optional(query.number()) : std::nullopt;
}

// In ascending order of user id. A query that fails midway ends the loop like its last row would,
// so the list then holds the users read so far.
std::vector<int64_t> AccountStore::namedUsers() const
{
    std::vector<int64_t> users;
    for (Query query(m_Database.get(), "select userId from accounts where name != '' order by userId"); query.step();)
        users.push_back(query.number());
    return users;
}

} // namespace server
