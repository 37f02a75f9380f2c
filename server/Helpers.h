#pragma once

#include "WireRows.h"

#include <optional>

namespace server {

class Session;

/// Takes that player off the helpers on offer and pays the friendship points for it. Answers the hero who is lent, or
/// nothing when that player is not on offer.
std::optional<MSG_HERO_DB> takeHelper(Session& session, int64_t userId);

} // namespace server
