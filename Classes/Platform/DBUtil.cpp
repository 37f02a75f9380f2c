/*
 * Runs SQL on the settings database and turns SQLite's result codes into simple answers. The
 * public calls that work on data go through run, which prepares, binds, steps and finalizes one
 * statement. Those that alter something pass through change as well, which logs failures. InitDB
 * has to come first, since without a connection run answers SQLITE_MISUSE.
 */
#include "DBUtil.h"

#include "Files.h"
#include "Log.h"

#include <sqlite3.h>

#include <cstdio>
#include <vector>

// What one statement gave. The code is SQLITE_OK on success, and rows is empty after a failure.
struct CDBUtil::Outcome {
    int code = SQLITE_OK;
    std::string error;
    std::vector<std::vector<std::string>> rows;
};

namespace {

std::vector<std::string> currentRow(sqlite3_stmt* statement)
{
    std::vector<std::string> row;
    for (int column = 0; column < sqlite3_column_count(statement); ++column) {
        const unsigned char* text = sqlite3_column_text(statement, column);
        // SQLite's pointer holds only until the next step, so the text is copied. NULL and empty
        // text look the same afterwards.
        row.emplace_back(text ? reinterpret_cast<const char*>(text) : "");
    }
    return row;
}

} // namespace

void CDBUtil::InitDB(std::string_view fileName)
{
    const std::string path = engine::Files::writableFolder() + std::string(fileName);
    engine::logInfo("settings database: {}", path);

    Outcome outcome = open(path);
    if (outcome.code == SQLITE_NOTADB || outcome.code == SQLITE_CORRUPT) {
        engine::logProblem("{} is damaged and is put aside: {}", path, outcome.error);
        // The connection may still be open after a failed check, so it is closed before the file
        // is moved away.
        closeDB();
        std::rename(path.c_str(), (path + ".damaged").c_str());
        outcome = open(path);
    }
    if (outcome.code == SQLITE_OK)
        engine::logInfo("the settings database is open");
    else
        engine::logProblem("Fail, result: {}, error: {}", outcome.code, outcome.error);
}

CDBUtil::Outcome CDBUtil::open(const std::string& path)
{
    closeDB();
    if (const int code = sqlite3_open(path.c_str(), &m_Connection); code != SQLITE_OK) {
        // SQLite usually hands out a connection even when opening fails, and it has to be closed
        // too. The error text therefore comes from the code and not from the connection.
        closeDB();
        return {code, sqlite3_errstr(code)};
    }
    run("PRAGMA synchronous = OFF");

    // Opening alone doesn't read the file's contents, so damage shows up only here. A sound
    // database answers with the single row "ok".
    const Outcome check = run("PRAGMA integrity_check(1)");
    if (!check.rows.empty() && check.rows[0][0] != "ok")
        return {SQLITE_CORRUPT, sqlite3_errstr(SQLITE_CORRUPT)};
    return check;
}

void CDBUtil::closeDB()
{
    sqlite3_close(std::exchange(m_Connection, nullptr));
}

CDBUtil::Outcome CDBUtil::run(std::string_view statement, Parameters parameters)
{
    if (!m_Connection)
        return {SQLITE_MISUSE};

    sqlite3_stmt* prepared = nullptr;
    int code =
        sqlite3_prepare_v2(m_Connection, statement.data(), static_cast<int>(statement.size()), &prepared, nullptr);
    int place = 0;
    for (const std::string_view text : parameters) {
        // After the first error no further text is bound. An empty text is bound as "" because a
        // null pointer would store NULL. SQLITE_STATIC makes no copy, which suffices as the
        // statement is finalized before the parameters go.
        if (code == SQLITE_OK)
            code = sqlite3_bind_text64(prepared, ++place, text.empty() ? "" : text.data(), text.size(), SQLITE_STATIC,
                                       SQLITE_UTF8);
    }

    Outcome outcome;
    if (code == SQLITE_OK) {
        while ((code = sqlite3_step(prepared)) == SQLITE_ROW)
            outcome.rows.push_back(currentRow(prepared));
    }
    // A finished statement ends with SQLITE_DONE, and the outcome then keeps its SQLITE_OK.
    // Anything else discards the rows gathered so far. The message must be fetched before
    // finalizing.
    if (code != SQLITE_DONE)
        outcome = {code, sqlite3_errmsg(m_Connection)};
    sqlite3_finalize(prepared);
    return outcome;
}

bool CDBUtil::change(std::string_view action, std::string_view statement, Parameters parameters)
{
    const Outcome outcome = run(statement, parameters);
    if (outcome.code != SQLITE_OK)
        engine::logProblem("save.db: {} failed, result: {}, error: {}", action, outcome.code, outcome.error);
    return outcome.code == SQLITE_OK;
}

void CDBUtil::runSqlStr(std::string_view statement)
{
    if (change(statement, statement))
        engine::logInfo("save.db: done: {}", statement);
}

bool CDBUtil::tableisExist(std::string_view name)
{
    return getDataCount("select 1 from sqlite_master where type = 'table' and name = ?", {name}) > 0;
}

void CDBUtil::createTable(std::string_view statement, std::string_view name)
{
    if (!tableisExist(name) && change("making a table", statement))
        engine::logInfo("save.db: a table is made");
}

void CDBUtil::deleteTable(std::string_view statement, std::string_view name)
{
    if (tableisExist(name))
        change("removing a table", statement);
}

bool CDBUtil::dateisExist(std::string_view key)
{
    return getDataCount("select 1 from MyTable where strKey = ?", {key}) > 0;
}

void CDBUtil::insertData(std::string_view statement, Parameters parameters)
{
    change("adding a row", statement, parameters);
}

bool CDBUtil::updateData(std::string_view statement, Parameters parameters)
{
    // True means that the statement ran, even if it matched no row.
    return change("changing a row", statement, parameters);
}

void CDBUtil::deleteData(std::string_view statement, Parameters parameters)
{
    change("removing a row", statement, parameters);
}

std::string CDBUtil::getDataInfo(std::string_view statement, Parameters parameters)
{
    const Outcome outcome = run(statement, parameters);
    // A query with a single column gives an empty text, just like one without rows or one that
    // failed.
    return !outcome.rows.empty() && outcome.rows.back().size() > 1 ? outcome.rows.back()[1] : std::string();
}

int CDBUtil::getDataCount(std::string_view statement, Parameters parameters)
{
    // Rows are counted, not read: "select count(*)" would give 1 whatever the count. A failed
    // query gives 0, so the two existence checks then answer false.
    return static_cast<int>(run(statement, parameters).rows.size());
}
