#pragma once

#include "Line.h"
#include "MessageView.h"
#include "PlayerRecords.h"
#include "Realm.h"

#include <functional>

namespace server {

/// All of a player that a request may change, and that is as before when the request comes to nothing. Only the
/// account outlasts the connection.
struct Sitting {
    Account account;

    /// The fight that is going on.
    Fight fight;
    MSG_RESP_DUNGEON_INFO field;
    /// Of its living monsters, by object id.
    std::map<uint32_t, int64_t> monsterHealth;

    /// Whether the client has asked for the events, and so wants to hear of the next day's.
    bool knowsEvents = false;

    std::vector<MSG_AID_DB> helpers;
    int64_t helpersGoodUntil = 0;

    /// The window whose cutting of the peach is going on; 0 for none.
    int64_t peachWindow = 0;

    /// The account as the client knows it.
    Account known;
};

class Transaction;

/// A player who is in the game. A handler changes `account`; what the client must hear of that is worked out here and
/// goes in front of the reply. Nothing leaves before the account is saved.
class Session : public Sitting {
public:
    using Client = std::function<void(MessageBytes)>;

    Session(Realm& realm, Account account, Client client);
    Session(const Session&) = delete;
    Session& operator=(const Session&) = delete;
    ~Session();

    /// Sends the whole account, as the client expects it after entering. False when it can't be saved.
    bool enter();
    /// Lets time pass: stamina grows, a new day begins.
    void tick();
    /// Answers a request, or refuses it. Throws `Malformed`.
    void handle(MessageView request);

    enum class Saving { Always, Never, IfAnythingIsSent };
    /// Does the work wholly or not at all: when it answers false or throws, or what it changed can't be saved, every
    /// player is as before and hears nothing of it.
    bool attempt(const std::function<bool()>& work, Saving saving = Saving::Always);

    // For handlers

    /// Another player, connected or not, whose changes are saved with this one's; null for an unknown id.
    Session* other(int64_t userId);

    /// Tells the client what has changed since it last heard. That is done by itself at the end of a request.
    void pushChanges();

    /// A message that goes out as it is, without pushes in front.
    template <class... Parts>
    void send(const Parts&... recordAndRows)
    {
        m_Outbox.push_back(encode(recordAndRows...));
    }

    template <class... Parts>
    void reply(const Parts&... recordAndRows)
    {
        pushChanges();
        send(recordAndRows...);
    }

    /// A list of any length, in as many messages as it takes. One with a `lastPage` has it set in the last.
    template <class Record>
    void sendPages(const std::vector<typename Record::Row>& rows)
    {
        std::span rest(rows);
        do {
            const auto page = rest.first(std::min(rest.size(), mostRows<Record>()));
            rest = rest.subspan(page.size());
            Record record;
            if constexpr (requires { record.lastPage; })
                record.lastPage = rest.empty();
            send(record, page);
        } while (!rest.empty());
    }

    void pushValue(MSG_RESP_PLAYER_DATA_HERO_BASE::Kind kind, int32_t value)
    {
        send(MSG_RESP_PLAYER_DATA_HERO_BASE{.kind = kind, .value = value});
    }

    /// For a refusal that says why, in place of the route's: `return session.refuse(...)`.
    template <class... Parts>
    bool refuse(const Parts&... recordAndRows)
    {
        m_Refusal = encode(recordAndRows...);
        return false;
    }

    Realm& realm;
    const CStaticDB& tables;

private:
    friend class Transaction;

    /// True when a new day has begun.
    bool passTime();
    void sendBaseData();

    Client m_Client;
    std::vector<MessageBytes> m_Outbox;
    MessageBytes m_Refusal;
    Transaction* m_Transaction = nullptr;
    int64_t m_LastTick = 0;
};

} // namespace server
