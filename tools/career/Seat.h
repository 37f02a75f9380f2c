#pragma once

#include "AllRecords.h"
#include "PlayerLink.h"
#include "PveBattle.h"
#include "SendLink.h"
#include "Session.h"

/// A player's place at the game server, for one sitting. It stands in for the screens: what they would show is read
/// from the account, and the clock goes on by what a person would need.
class Seat : private SendLink, private PlayerLink {
public:
    explicit Seat(server::Realm& realm);

    const server::Account& account() const { return m_Session.account; }
    const CStaticDB& tables() const { return m_Session.tables; }
    const CGameXML& prices() const { return m_Session.realm.prices; }
    int64_t secondsSat() const;
    void wait(int seconds);

    /// Whether the screens would offer this. Asking takes no time and changes nothing.
    bool isOffered(const auto& request) { return wouldBeGranted(encode(request)); }
    /// Makes the request if it is offered.
    bool tryTo(const auto& request) { return isOffered(request) && (ask(encode(request)), true); }

    /// Plays a stage with straight aim, and answers its stars; nothing when the server doesn't let the player in.
    std::optional<int> fight(const T_DungeonInfo& stage);

private:
    bool wouldBeGranted(const MessageBytes& request);
    void ask(const MessageBytes& request);
    bool enterStage(const T_DungeonInfo& stage);
    bool enterBoss(const T_DungeonInfo& stage);
    template <class Reply>
    Reply heard() const;

    bool queue(MessageBytes request) override;
    bool IsFormationHeroByFetterID(uint8_t formation, uint8_t fetterId) const override;
    void getFetterBonus(uint32_t hero, T_Fetter_DB& bonus) const override;
    void reportCombo(int combo) override { m_BestCombo = std::max(m_BestCombo, combo); }

    /// The latest message of each type.
    std::map<uint16_t, MessageBytes> m_Heard;
    server::Session m_Session;
    PveBattle m_Battle;
    int64_t m_Start;
    int m_BestCombo = 0;
};
