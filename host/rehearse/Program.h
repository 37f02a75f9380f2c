#pragma once

#include "LocalServer.h"
#include "Session.h"

namespace rehearsal {

/// Started when it is first asked for. It outlives every start of the game.
server::LocalServer& localServer();
/// The player as the server has it; a failure while nobody is in the game.
server::Session& playerSession();
/// Ends the game and the server.
void endProgram();

} // namespace rehearsal
