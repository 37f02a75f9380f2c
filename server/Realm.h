#pragma once

#include "AccountStore.h"
#include "Economy.h"
#include "GameXML.h"
#include "LoginRecords.h"
#include "Random.h"
#include "ServerOptions.h"

namespace server {

class Session;

/// What all connections share.
struct Realm {
    ServerOptions options;
    /// Its own, because a client in the same process loads, patches and removes its tables as it goes.
    CStaticDB tables;
    CGameXML prices;
    AccountStore accounts;
    engine::Random random;
    /// By user id: what the login server has handed out, and the game server takes once.
    std::map<int64_t, LoginToken> tickets;
    /// By user id: who is in the game.
    std::map<int64_t, Session*> playing;
};

} // namespace server
