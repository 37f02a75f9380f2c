/*
 * Connects a simulated player directly to a server session. A request is tried out, then handled,
 * and the clock is moved on by hand for the time a person would take. Replies arrive through the
 * callback given to the session and are kept in `m_Heard`, the latest of each type, where `heard`
 * decodes them. `fight` builds on this: it enters the stage, sets up the battle from the replies,
 * has it played to the end and lets the time pass.
 */
#include "Seat.h"

#include "Clock.h"
#include "HeadlessPlayer.h"
#include "Topic.h"

namespace {

constexpr int64_t kUserId = 1;
constexpr int kSecondsPerRequest = 10;
constexpr int kSecondsPerLaunch = 4;
/// The helper takes the turn of the last hero.
constexpr uint8_t kAidPosition = 3;

server::Account openAccount(server::Realm& realm)
{
    server::Account account = realm.accounts.find(kUserId).value_or(server::makeNewAccount(realm.tables));
    account.userId = kUserId;
    return account;
}

} // namespace

// The callback writes to `m_Heard`, which must therefore stay declared before `m_Session`, so that
// it exists before the session can send anything.
Seat::Seat(server::Realm& realm)
    : m_Session(realm, openAccount(realm), [this](MessageBytes bytes) { m_Heard[MessageView(bytes).type()] = bytes; }),
      m_Start(engine::Clock::epochSeconds())
{
    m_Session.enter();
}

int64_t Seat::secondsSat() const
{
    return engine::Clock::epochSeconds() - m_Start;
}

void Seat::wait(int seconds)
{
    // The clock moves first, so that the tick sees the new time.
    engine::Clock::advance(seconds);
    m_Session.tick();
}

bool Seat::wouldBeGranted(const MessageBytes& request)
{
    bool granted = false;
    // Runs the real handler, but the false returned to `attempt` tells it to keep nothing, even if
    // the request was granted. The answer gets out through `granted`.
    m_Session.attempt([&] {
        granted = server::findRoute(MessageView(request).type())->handle(m_Session, request);
        return false;
    });
    return granted;
}

void Seat::ask(const MessageBytes& request)
{
    m_Session.handle(request);
    wait(kSecondsPerRequest);
}

template <class Reply>
Reply Seat::heard() const
{
    // The request that brings this reply must have been handled before: `at` throws when no
    // message of the type has come.
    return MessageView(m_Heard.at(Reply::kType)).template as<Reply>();
}

std::optional<int> Seat::fight(const T_DungeonInfo& stage)
{
    if (!(stage.FightingType == kFightingWorldBoss ? enterBoss(stage) : enterStage(stage)))
        return std::nullopt;

    m_Battle.Start();
    const FightResult result = HeadlessPlayer(m_Battle, m_Battle.GetRandParam()).playToEnd();
    // The best combo is kept for the whole sitting, so a poorer fight reports the earlier record
    // again.
    SendMsg(MSG_REQUEST_ACHIEVEMENT_UPDATE{.mark = uint32_t(server::Mark::BestCombo), .value = m_BestCombo});
    // A fight of 90 seconds with 12 launches takes 90 + 48 + 10 = 148 seconds of the sitting.
    wait(result.seconds + kSecondsPerLaunch * result.launches + kSecondsPerRequest);
    return result.stars;
}

bool Seat::enterStage(const T_DungeonInfo& stage)
{
    MSG_REQUEST_ENTER_DUNGEON request{.dungeonId = stage.ID, .aidPosition = kNoAid};
    if (!isOffered(request))
        return false;
    // Asked for only after the stage itself was found to be on offer, since this request takes
    // time. Without a helper the player goes in alone.
    if (stage.FightingType != kFightingTower && !isTutorialDungeon(stage.ID) && tryTo(MSG_REQUEST_AID_PLAYER{}) &&
        !m_Session.helpers.empty()) {
        request.aidPosition = kAidPosition;
        request.aidUserId = m_Session.helpers.front().userId;
    }
    ask(encode(request));
    SendMsg(MSG_REQUEST_DUNGEON_INFO{.dungeonId = stage.ID});

    // Both replies are taken out by value before the battle is set up from them.
    const auto entry = heard<MSG_RESP_ENTER_DUNGEON>();
    const auto content = heard<MSG_RESP_DUNGEON_INFO>();
    m_Battle.SetAidPos(request.aidPosition);
    m_Battle.InitDungeonData(
        {.dungeonId = stage.ID, .heroes = entry.heroes, .aidHero = entry.aidHero, .randomParam = entry.randomParam});
    m_Battle.InitMonsterData(content);
    m_Battle.InitPropData(content);
    return true;
}

bool Seat::enterBoss(const T_DungeonInfo& stage)
{
    constexpr uint32_t kBoss = 1;
    if (!tryTo(MSG_REQUEST_ENTER_WORLD_DUNGEON{.dungeonId = stage.ID, .bossId = kBoss}))
        return false;
    SendMsg(MSG_REQUEST_WORLD_DUNGEON_INFO{.bossId = kBoss});
    m_Battle.SetAidPos(kNoAid);
    return m_Battle.InitDungeonData(heard<MSG_RESP_ENTER_WORLD_DUNGEON>()) &&
           m_Battle.InitWorldBossData(heard<MSG_RESP_WORLD_DUNGEON_INFO>());
}

/// What the game sends by itself takes none of the player's time.
bool Seat::queue(MessageBytes request)
{
    m_Session.handle(request);
    return true;
}

bool Seat::IsFormationHeroByFetterID(uint8_t formation, uint8_t fetterId) const
{
    // A 0 is an empty place and has to be skipped, as `at` would throw for a hero that the account
    // doesn't have.
    return std::ranges::any_of(account().formations[formation], [&](uint32_t hero) {
        return hero != 0 && tables().getHeroInfo(account().heroes.at(hero).baseId)->FetterID == fetterId;
    });
}

void Seat::getFetterBonus(uint32_t hero, T_Fetter_DB& bonus) const
{
    bonus = tables().getFetterUpgradeValue(account().heroes.at(hero).baseId, account().formationInUse);
}
