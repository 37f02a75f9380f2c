#pragma once

#include "WireRows.h"

#include <optional>

namespace server {

class Session;

/// Takes that player off the helpers on offer. Answers the hero who is lent, or nothing when that player is not on
/// offer.
std::optional<MSG_HERO_DB> takeHelper(Session& session, int64_t userId);
/// Pays the friendship points for a fight with that player's hero.
void thankHelper(Session& session, int64_t userId);

} // namespace server
