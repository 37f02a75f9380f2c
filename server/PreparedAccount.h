#pragma once

#include "Account.h"

#include <optional>

class CStaticDB;

namespace server {

/// A new account, changed by the lines of `text` (see README.md). Nothing, and a log line, when one makes no sense.
std::optional<Account> prepareAccount(const std::string& text, const CStaticDB& tables);
/// The same lines for an account that is being played; its heroes stay.
bool amendAccount(Account& account, const std::string& text, const CStaticDB& tables);

} // namespace server
