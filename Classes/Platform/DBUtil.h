#pragma once

#include "Singleton.h"

#include <initializer_list>
#include <string>
#include <string_view>

struct sqlite3;

/// The connection to the settings database. A failure is logged and answered with false or an empty text.
class CDBUtil : public Singleton<CDBUtil> {
public:
    /// The texts for the placeholders of a statement, in order.
    using Parameters = std::initializer_list<std::string_view>;

    ~CDBUtil() { closeDB(); }

    /// Opens or makes the file in the writable folder. A damaged one is put aside, and a new one takes its place.
    void InitDB(std::string_view fileName);
    void closeDB();

    void runSqlStr(std::string_view statement);
    bool tableisExist(std::string_view name);
    /// Runs the statement unless the table is there.
    void createTable(std::string_view statement, std::string_view name);
    /// Runs the statement if the table is there.
    void deleteTable(std::string_view statement, std::string_view name);

    /// Whether MyTable has a row with this key.
    bool dateisExist(std::string_view key);
    void insertData(std::string_view statement, Parameters parameters);
    bool updateData(std::string_view statement, Parameters parameters);
    void deleteData(std::string_view statement, Parameters parameters);
    /// The second column of the query's last row.
    std::string getDataInfo(std::string_view statement, Parameters parameters);
    /// How many rows the query gives.
    int getDataCount(std::string_view statement, Parameters parameters);

private:
    struct Outcome;

    Outcome open(const std::string& path);
    Outcome run(std::string_view statement, Parameters parameters = {});
    /// Logs a failure under the name of what was tried.
    bool change(std::string_view action, std::string_view statement, Parameters parameters = {});

    sqlite3* m_Connection = nullptr;
};
