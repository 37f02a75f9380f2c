#pragma once

#include "Log.h"
#include "StaticDB.h"

#include <gtest/gtest.h>

/// A fresh store with all tables of the package, for as long as this lives: make it a member of the fixture.
/// `tables->setTable(...)` replaces single ones with rows of the test's own.
class RealTables {
public:
    RealTables()
    {
        auto before = engine::setLogListener([](engine::LogLevel level, std::string_view line) {
            if (level == engine::LogLevel::Problem)
                ADD_FAILURE() << line;
        });
        CStaticDB::RemoveInstance();
        CStaticDB::Instance()->loadAll();
        engine::setLogListener(std::move(before));
    }
    RealTables(const RealTables&) = delete;
    RealTables& operator=(const RealTables&) = delete;
    ~RealTables() { CStaticDB::RemoveInstance(); }

    CStaticDB* operator->() const { return CStaticDB::Instance(); }
};
