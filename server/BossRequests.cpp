// The world boss. It is always there, and whole again at each try.

#include "Clock.h"
#include "DungeonRecords.h"
#include "FriendRules.h"
#include "MadeUpPlayers.h"
#include "Mail.h"
#include "Modes.h"
#include "Topic.h"

#include <fmt/core.h>

#include <cmath>

namespace server {

namespace {

using Value = MSG_RESP_PLAYER_DATA_HERO_BASE;

constexpr int32_t kSecondsPerBossTry = 60 * 60;
constexpr int32_t kDamagePerGold = 20;

// The rivals

constexpr int kRivals = 250;
/// In a week a rival deals so many times the damage of a best try.
constexpr int kRivalTriesPerWeek = 20;

/// The best try of the rival who has that number, from 1.
int32_t damageOfRival(int rival)
{
    // Damage falls steadily as the number grows, and rankOf relies on that to stop at the first
    // rival who is not ahead. Rival 1 deals 600,000, rival 2 about 395,850 and rival 10 about
    // 150,700.
    return static_cast<int32_t>(600'000 / std::pow(rival, 0.6));
}

/// 0 without damage.
uint32_t rankOf(int32_t damage, int triesOfRivals = 1)
{
    // Steps past each rival who deals strictly more, so a tie goes to the player. With 400,000
    // damage only rival 1 stays ahead and the rank is 2. Damage below that of the last rival ends
    // at kRivals + 1, which is 251.
    int rank = 1;
    while (rank <= kRivals && damageOfRival(rank) * triesOfRivals > damage)
        ++rank;
    return damage > 0 ? rank : 0;
}

T_WorldBossRank_DB standingOf(const BossState& boss)
{
    return {.damage = static_cast<uint32_t>(boss.damage),
            .rank = rankOf(boss.damage),
            .totalDamage = static_cast<uint32_t>(boss.total),
            .totalRank = rankOf(boss.total, kRivalTriesPerWeek)};
}

MSG_RESP_BOSS_RANKING_DATA ranksOf(const BossState& boss)
{
    const T_WorldBossRank_DB standing = standingOf(boss);
    return {.valid = 1, .rank = standing.rank, .totalRank = standing.totalRank};
}

// Requests

/// Days count from a Thursday.
constexpr int64_t kDaysFromMondayToEpoch = 3;

int64_t weekOf(int64_t day)
{
    // The 3 makes weeks turn on Monday: day 3, a Sunday, gives 6 / 7 = 0, and day 4, a Monday,
    // gives 7 / 7 = 1.
    return (day + kDaysFromMondayToEpoch) / 7;
}

// The weekday sent along is tomorrow's: on day 0, a Thursday, (0 + 1 + 3) % 7 + 1 gives 5 for
// Friday.
bool tellBoss(Session& session, const MSG_REQUEST_WORLDBOSS_INFO&)
{
    const T_DungeonInfo* stage = session.tables.getDungeonInfo(kWorldBossStage);
    if (!stage)
        return false;

    T_WorldBossDungeon_DB boss{
        .bossId = kWorldBossId, .dungeonId = stage->ID, .standing = standingOf(session.account.modes.boss)};
    boss.positions[0].monsterId = stage->Monsters[0][0].MonsterID;
    // A second later, so that the client asks again when the new day has begun. Monday is 1.
    const T_NextWorldBossDB next{.seconds = static_cast<uint32_t>(secondsToMidnight() + 1),
                                 .weekday = static_cast<uint8_t>((today() + 1 + kDaysFromMondayToEpoch) % 7 + 1)};
    session.reply(MSG_RESP_WORLDBOSS_INFO{.state = MSG_RESP_WORLDBOSS_INFO::kOpen, .next = next, .buildView = 1},
                  std::vector{boss});
    return true;
}

void tellOwnRanks(Session& session, const MSG_REQUEST_WORLDBOSS_MYRANK_INFO&)
{
    session.reply(ranksOf(session.account.modes.boss));
}

/// The made-up players are the first of the rivals; a player who has beaten one of them stands among them.
bool tellDamageRanks(Session& session, const MSG_REQUEST_DAMAGE_RANK& request)
{
    std::vector<DamageRankRow> rows;
    for (const MadeUpPlayer& rival : madeUpPlayers())
        rows.push_back({rival.userId(), static_cast<uint32_t>(damageOfRival(static_cast<int>(rows.size()) + 1))});
    const T_WorldBossRank_DB own = standingOf(session.account.modes.boss);
    // Rank 2 goes in at index 1 and moves the second made-up player down. A rank beyond the list,
    // or 0 for no damage, leaves the player out.
    if (own.rank != 0 && own.rank <= rows.size())
        rows.insert(rows.begin() + (own.rank - 1), {session.account.userId, own.damage});

    const auto page = pageOf(rows, request.page, kRanksPerPage);
    if (request.bossId != kWorldBossId || page.empty())
        return false;
    session.reply(MSG_RESP_REQUEST_DAMAGE_RANK{.bossId = kWorldBossId,
                                               .page = static_cast<uint8_t>(request.page),
                                               .lastPage = static_cast<uint8_t>((rows.size() - 1) / kRanksPerPage)},
                  page);
    return true;
}

// Tries

/// The clock of the next try runs for as long as one is missing.
void setTries(BossState& boss, int32_t tries)
{
    // A nextTry of 0 means that no clock runs. A running clock is left alone, so spending a second
    // try does not start the hour anew.
    boss.tries = tries;
    if (tries >= kMostBossTries)
        boss.nextTry = 0;
    else if (boss.nextTry == 0)
        boss.nextTry = engine::Clock::epochSeconds() + kSecondsPerBossTry;
}

void recoverTries(Session& session)
{
    BossState& boss = session.account.modes.boss;
    shortenTimer(boss.nextTry, kSecondsPerBossTry);
    // Makes up for all the hours missed: with a try due at 10:00 and the time now 12:30, three are
    // added if there is room, and the next is due at 13:00. The due time must move before
    // setTries, which puts it back to 0 once the tries are full. The check on the tries ends the
    // loop then, because a due time of 0 always counts as come.
    while (boss.tries < kMostBossTries && secondsUntil(boss.nextTry) == 0) {
        boss.nextTry += kSecondsPerBossTry;
        setTries(boss, boss.tries + 1);
    }
}

bool buyBossTry(Session& session, const MSG_REQUEST_INCREASE_WORLDBOSS_TIMES&)
{
    BossState& boss = session.account.modes.boss;
    // The limit is checked before pay, so that a player with full tries is not charged.
    if (boss.tries >= kMostBossTries ||
        !pay(session.account.credit, session.realm.prices.getGameXML()->WorldBossBuyPlayTimes))
        return false;
    setTries(boss, boss.tries + 1);
    session.reply(MSG_RESP_BOSS_DARE_TIME{.result = 1});
    return true;
}

// Rewards

void mailRankReward(Session& session, std::span<const T_HarmAwardRank> table, uint32_t rank, std::string_view title,
                    std::string_view deed)
{
    const auto row = std::ranges::find_if(table, [rank](const T_HarmAwardRank& ranks) {
        // A row whose RankMax lies below its RankMin has no lower end: with 101 and 0 it covers
        // rank 251 too.
        return rank >= ranks.RankMin && (rank <= ranks.RankMax || ranks.RankMax < ranks.RankMin);
    });
    if (rank != 0 && row != table.end())
        sendMail(session, title, fmt::format("{} has earned you rank {}.", deed, rank), rewardsFrom(row->Rewards));
}

void payRanks(Session& session, int64_t lastDay)
{
    BossState& boss = session.account.modes.boss;
    // Both ranks are taken before anything is set to 0, since they are worked out from the damage
    // and not stored. The account's day must already be the new one here, or the weeks below would
    // not differ.
    const T_WorldBossRank_DB standing = standingOf(boss);
    mailRankReward(session, session.tables.getBossAddRankVct(), standing.rank, "World boss: best try",
                   fmt::format("The day's best try, with {} damage,", boss.damage));
    boss.damage = 0;

    // Within the same week the total lives on. From Sunday, day 3, to Monday, day 4, the week goes
    // from 0 to 1 and the total is paid as well.
    if (weekOf(session.account.day) == weekOf(lastDay))
        return;
    mailRankReward(session, session.tables.getBossMaxRankVct(), standing.totalRank, "World boss: weekly total",
                   fmt::format("The week's total damage of {}", boss.total));
    boss.total = 0;
}

// What the client hears

void fillTries(const Session& session, MSG_RESP_PLAYER_DATA_BASE& base)
{
    base.worldBossTimes = session.account.modes.boss.tries;
    base.worldBossRecoverTime = secondsUntil(session.account.modes.boss.nextTry);
}

void pushBoss(Session& session)
{
    const BossState& boss = session.account.modes.boss;
    const BossState& known = session.known.modes.boss;
    // Compares the due moment and not the seconds left, which change by themselves and would cause
    // a push each second.
    if (boss.tries != known.tries || boss.nextTry != known.nextTry) {
        session.pushValue(Value::kWorldBossTimes, boss.tries);
        session.pushValue(Value::kWorldBossRecoverTime, secondsUntil(boss.nextTry));
    }
    if (boss.damage != known.damage || boss.total != known.total) {
        session.send(MSG_RESP_BOSS_RANK_DATA{.damage = static_cast<uint32_t>(boss.damage),
                                             .totalDamage = static_cast<uint32_t>(boss.total)});
        session.send(ranksOf(boss));
    }
}

bool prepareBoss(Account& account, const CStaticDB&, const std::string& word, std::span<const int32_t> numbers)
{
    BossState& boss = account.modes.boss;
    // Goes through setTries so that the clock fits the new count.
    if (word == "boss-tries" && numbers.size() == 1 && numbers[0] <= kMostBossTries)
        setTries(boss, numbers[0]);
    else if (word == "boss-damage" && numbers.size() == 2)
        std::tie(boss.damage, boss.total) = std::pair(numbers[0], numbers[1]);
    else
        return false;
    return true;
}

} // namespace

bool takeBossTry(Account& account)
{
    BossState& boss = account.modes.boss;
    if (boss.tries == 0)
        return false;
    // The first try taken from a full set starts the clock through setTries.
    setTries(boss, boss.tries - 1);
    return true;
}

/// A try can't deal more than the boss has.
void countBossDamage(Session& session, int64_t damage)
{
    // Damage gathers in unbooked over the whole try until endBossTry books it. If the boss has
    // 1,000,000 points, 900,000 so far and a hit of 200,000 leave 1,000,000. Without a row for the
    // monster nothing counts.
    int32_t& unbooked = session.account.modes.boss.unbooked;
    earn(unbooked, damage);
    const T_MonsterInfo* boss = session.tables.getMonsterInfo(session.field.monsters[0][0].baseId);
    unbooked = static_cast<int32_t>(std::min<int64_t>(unbooked, boss ? boss->Hp : 0));
}

int32_t endBossTry(Session& session)
{
    Account& account = session.account;
    BossState& boss = account.modes.boss;
    // Emptying unbooked at once means that a second call finds 0 and books nothing twice. A try
    // without damage also counts for no task.
    const int32_t damage = std::exchange(boss.unbooked, 0);
    if (damage == 0)
        return 0;

    const int32_t totalBefore = boss.total;
    boss.damage = std::max(boss.damage, damage);
    earn(boss.total, damage);
    // A target is paid only by the try that crosses it. Going from 90,000 to 110,000 pays the one
    // at 100,000, and the next try starts above it. One try may cross several, and after the
    // weekly reset they can be reached again.
    for (const T_AccumulativeHarmRank& target : session.tables.getBossSumRankVct())
        if (totalBefore < target.Harm && target.Harm <= boss.total)
            sendMail(session, "World boss: target reached",
                     fmt::format("Your total damage this week has reached {}.", target.Harm),
                     rewardsFrom(target.Rewards));

    countDeed(account, session.tables, Deed::StrikeBoss);
    addToMark(account, Mark::BossDamage, damage);
    earn(account.gold, damage / kDamagePerGold);
    // This gold is already in the purse, so the result is for telling only. The division drops the
    // rest: 1,999 damage brings 99.
    return damage / kDamagePerGold;
}

Topic bossTopic()
{
    Topic topic;
    // Only buying a try changes the account, so it alone is not marked readOnly.
    topic.routes = {
        readOnly(route(tellBoss, MSG_RESP_WORLDBOSS_INFO{.state = MSG_RESP_WORLDBOSS_INFO::kUnknown})),
        readOnly(route(tellOwnRanks)),
        readOnly(route(tellDamageRanks, MSG_RESP_REQUEST_DAMAGE_RANK{})),
        route(buyBossTry, MSG_RESP_BOSS_DARE_TIME{}),
    };
    topic.beginDay = payRanks;
    topic.passTime = recoverTries;
    topic.fillBaseData = fillTries;
    topic.pushChanges = pushBoss;
    topic.prepare = prepareBoss;
    return topic;
}

} // namespace server
