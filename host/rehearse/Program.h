#pragma once

#include "LocalServer.h"

namespace rehearsal {

/// Started when it is first asked for. It outlives every start of the game.
server::LocalServer& localServer();
/// Ends the game and the server.
void endProgram();

} // namespace rehearsal
