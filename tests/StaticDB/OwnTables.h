#pragma once

#include "StaticDB.h"

#include <gmock/gmock.h>

/// Tests on an empty store that they fill with rows of their own.
class OwnTables : public testing::Test {
protected:
    ~OwnTables() override { CStaticDB::RemoveInstance(); }

    /// Here "|" stands between fields and a line break ends a row. Answers the faults.
    std::string fill(E_StaticDB_Type type, std::string rows)
    {
        std::replace(rows.begin(), rows.end(), '|', '\t');
        std::replace(rows.begin(), rows.end(), '\n', '\r');
        return db.setTable(type, rows);
    }

    /// A row for `fill` that has only the given columns.
    static std::string row(const std::map<int, std::string>& columns)
    {
        std::string text;
        for (int column = 0; column <= columns.rbegin()->first; ++column)
            text += (columns.contains(column) ? columns.at(column) : "_") + "|";
        text.back() = '\n';
        return text;
    }

    CStaticDB& db = *CStaticDB::Instance();
};
