#pragma once

#include "Session.h"

#include <list>

namespace server {

/// The players whom one piece of work changes. Unless it is committed, its end puts them all back as they were.
class Transaction {
public:
    explicit Transaction(Session& first);
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;
    ~Transaction();

    /// Takes that player in; null when there is none.
    Session* sessionOf(int64_t userId);
    /// Saves the accounts, and only then lets the messages go.
    bool commit(Session::Saving saving);

private:
    struct Member {
        Session* session;
        Sitting before;
    };

    Session* join(Session& session);
    bool save();

    Realm& m_Realm;
    std::list<Member> m_Members;
    /// Stand in for players who aren't connected: what is sent to them goes nowhere.
    std::list<Session> m_Absent;
    bool m_Committed = false;
};

} // namespace server
