#pragma once

#include "Account.h"

namespace server {

/// Marks today in the month's calendar, without its reward. False when it is marked already.
bool signToday(Account& account);

} // namespace server
