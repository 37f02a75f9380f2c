#pragma once

#include "Line.h"
#include "Realm.h"

namespace server {

/// A player who is in the game. A handler changes `account`; what the client must hear of that is worked out here and
/// goes out in front of the reply.
class Session {
public:
    Session(Realm& realm, Line& line, Account account);

    /// The whole account, as the client expects it after entering.
    void sendPlayerData();
    /// Lets time pass: stamina grows, a new day begins.
    void tick();
    void pushChanges();

    template <class... Parts>
    void reply(const Parts&... recordAndRows)
    {
        pushChanges();
        m_Line.send(encode(recordAndRows...));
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
            m_Line.send(encode(record, page));
        } while (!rest.empty());
    }

    /// The client has counted a dropped item as its own already; the next push puts that right if it must.
    void noteClientAdded(uint16_t item, int count) { addItem(m_Known, item, count); }

    Realm& realm;
    const CStaticDB& tables;
    Account account;

    /// The fight that is going on.
    Fight fight;
    MSG_RESP_DUNGEON_INFO field;
    /// Of its living monsters, by object id.
    std::map<uint32_t, int64_t> monsterHealth;

    std::vector<MSG_AID_DB> helpers;
    int64_t helpersGoodUntil = 0;

private:
    void sendBaseData();
    void sendHeroes();
    void sendProgress();
    void sendTasks();
    void sendDailyTasks();
    void pushValues();
    void pushBelongings();
    void pushProgress();

    Line& m_Line;
    /// The account as the client knows it.
    Account m_Known;
    int64_t m_LastTick = 0;
};

} // namespace server
