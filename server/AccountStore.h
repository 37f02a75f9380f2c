#pragma once

#include "Account.h"
#include "FileLock.h"

#include <memory>
#include <optional>
#include <span>

struct sqlite3;

namespace server {

/// The accounts in an SQLite file, a row of JSON each. Every failure is logged.
class AccountStore {
public:
    /// An empty path keeps them in memory. False also when another server has the file.
    bool open(const std::string& path);

    /// Tells this file's players from those of other servers, who count from the same number. Drawn when it is made.
    uint8_t realm() const;

    /// The lasting number of a device or a publisher account; the first call hands it out.
    std::optional<int64_t> numberOf(const std::string& identity);

    /// An account is unusable when it is damaged, or was saved by a newer build.
    enum class Found { Yes, Never, Unusable };
    Found load(int64_t userId, Account& account) const;
    /// For looking at another player. `Session::other` is the way to change one.
    std::optional<Account> find(int64_t userId) const;
    /// All of them, or none.
    [[nodiscard]] bool save(std::span<const Account* const> accounts);

    std::optional<int64_t> userIdOf(const std::string& name) const;
    std::vector<int64_t> namedUsers() const;

private:
    struct Closer {
        void operator()(sqlite3* database) const;
    };

    std::optional<engine::FileLock> m_Lock; ///< outlasts the database, whose own locks would end with it
    std::unique_ptr<sqlite3, Closer> m_Database;
};

} // namespace server
