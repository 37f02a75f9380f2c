#pragma once

#include "WireRows.h"

#include <vector>

namespace server {

class Session;

/// Sends the player a mail from the game; a client that is connected gets the new list by itself. Rewards of the same
/// kind are added up, and what one mail can't carry goes into further ones. A title has room for 63 bytes, a body 255.
void sendMail(Session& session, std::string_view title, std::string_view body,
              const std::vector<T_OnlineReward>& rewards = {});

} // namespace server
