#pragma once

#include "Account.h"

#include <memory>
#include <optional>

struct sqlite3;

namespace server {

/// The accounts in an SQLite file, a row of JSON each. Every failure is logged.
class AccountStore {
public:
    /// An empty path keeps them in memory.
    bool open(const std::string& path);

    /// The lasting number of a device or a publisher account; the first call hands it out.
    std::optional<int64_t> numberOf(const std::string& identity);

    enum class Found { Yes, Never, Damaged };
    Found load(int64_t userId, Account& account);
    void save(const Account& account);
    bool isNameTaken(const std::string& name, int64_t byOtherThan);

private:
    struct Closer {
        void operator()(sqlite3* database) const;
    };

    std::unique_ptr<sqlite3, Closer> m_Database;
};

} // namespace server
