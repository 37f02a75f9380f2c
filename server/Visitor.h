#pragma once

#include "MessageView.h"
#include "Session.h"

namespace server {

enum class Door { Middle, Login, Game };

/// Somebody who has connected to the middle server, the login server or the game server.
class Visitor {
public:
    Visitor(Realm& realm, Door door, std::unique_ptr<net::CSocket> socket);

    /// Answers the requests that have come in. After too many at once, the rest waits for the next poll.
    void poll();
    void close() { m_Line.close(); }
    bool isOver() const { return m_Line.isOver(); }
    /// 0 unless this is a player in the game.
    int64_t userId() const { return m_Session ? m_Session->account.userId : 0; }

private:
    void handle(MessageView request);
    void logInPublisherAccount(const MSG_REQUEST_MID_LOGIN_HV& request);
    void logInDevice(const MSG_REQUEST_DEVICE_LOGIN& request);
    void enterGame(const MSG_REQUEST_ENTER_GAME& request);
    std::optional<Account> openAccount(int64_t userId);
    bool isToBeRefused(uint16_t type) const { return m_Realm.options.mischief.refused.contains(type); }

    Realm& m_Realm;
    Door m_Door;
    Line m_Line;
    std::optional<Session> m_Session;
};

} // namespace server
