/*
 * Runs the tower: plays and resets for diamonds, sweeps through floors below the highest one won,
 * the ranking, and what a fight does to the tower. Everything turns on the account's `TowerState`.
 * For a fight, `takeTowerPlay` checks the floor and counts the play, while `climbFloor` grants the
 * prizes and moves up without checks of its own. A sweep is just an end time in `sweepEnd`; the
 * floor stays where it is until `endSweep` mails the rewards and moves it. Handlers reply with the
 * result, and `pushTower` tells the client which values have changed.
 */
#include "Clock.h"
#include "DungeonRecords.h"
#include "MadeUpPlayers.h"
#include "Mail.h"
#include "Modes.h"
#include "Topic.h"

#include <fmt/core.h>

namespace server {

namespace {

using Value = MSG_RESP_PLAYER_DATA_HERO_BASE;

const St_GameXML& settingsOf(const Session& session)
{
    return *session.realm.prices.getGameXML();
}

// Bought plays raise the day's limit and don't lower the count. With 1 free play and 1 bought,
// `plays` of 0 or 1 passes and 2 fails.
bool hasTowerPlayLeft(const Session& session)
{
    const TowerState& tower = session.account.modes.tower;
    return tower.plays < settingsOf(session).ClimbTowerPlayTimes + tower.playsBought;
}

/// All that a floor gives besides its gold.
std::vector<T_OnlineReward> prizesOf(const CStaticDB& tables, const T_DungeonInfo& floor)
{
    // `PreID` is the floor's number in the tower. A floor without a row of rewards still gives its
    // soul stones, so the list is never empty.
    const T_TowerRewardInfos* row = tables.getTowerRewardInfo(floor.PreID);
    std::vector<T_OnlineReward> prizes = row ? rewardsFrom(row->Rewards) : std::vector<T_OnlineReward>();
    prizes.push_back({T_OnlineReward::kSoul, static_cast<int32_t>(floor.SoulStone)});
    return prizes;
}

/// The client enters the floor as soon as it hears of the play. Who still has one, as after midnight, pays nothing.
bool buyTowerPlay(Session& session, const MSG_REQUEST_BUY_CLIMBTOWER_TIMES& request)
{
    require(request.times == 1, "plays are bought one by one");
    const T_DungeonInfo* floor = session.tables.getDungeonInfo(request.dungeonId);
    if (!floor || !isFloorToFight(session.account, *floor))
        return false;

    if (!hasTowerPlayLeft(session)) {
        TowerState& tower = session.account.modes.tower;
        // The price follows from the plays bought before this one, so the count goes up only after
        // paying.
        const int32_t price = towerPlayPrice(settingsOf(session).ClimbTowerBuyPlayTimes, tower.playsBought);
        // The count reaches the client as a single byte, so buying stops at 255. That is tested
        // before `pay`, so nothing is charged for a play that can't be counted.
        if (tower.playsBought == UINT8_MAX || !pay(session.account.credit, price))
            return false;
        ++tower.playsBought;
    }
    session.reply(MSG_RESP_BUY_CLIMB_TOWER_TIMES{.result = 1});
    return true;
}

bool resetTower(Session& session, const MSG_REQUEST_RESET_CLIMBTOWER&)
{
    const St_GameXML& settings = settingsOf(session);
    TowerState& tower = session.account.modes.tower;
    // Priced by the resets made so far today; `renewTower` sets them back to 0.
    const int32_t price = towerResetPrice(settings.ClimbTowerReset, settings.ClimbTowerResetFree, tower.resets);
    // There is nothing to reset on floor 1, and a running sweep has to end first because its
    // length and rewards count from `floor`. `pay` stands last, so it is reached only when the
    // reset is otherwise allowed. `highest` is kept, which is what makes a sweep possible
    // afterwards.
    if (tower.floor == 1 || tower.sweepEnd != 0 || tower.resets >= settings.ClimbTowerResetTimes ||
        !pay(session.account.credit, price))
        return false;

    ++tower.resets;
    tower.floor = 1;
    session.reply(MSG_RESP_CLIMB_TOWER{.result = 1});
    return true;
}

// The sweep

int32_t sweepLength(const TowerState& tower)
{
    // The highest floor itself isn't swept. From floor 4 with a highest of 10, six floors take
    // time, 4 to 9, and the player then stands on 10. Just after a new record `floor` is `highest
    // + 1` and this would be negative, which is why `startSweep` tests the floors first.
    return (tower.highest - tower.floor) * kSecondsPerSweptFloor;
}

/// Ends the sweep on that floor. Those below it pay by mail, but diamonds and heroes are only won by fighting.
void endSweep(Session& session, int reached)
{
    TowerState& tower = session.account.modes.tower;
    std::vector<T_OnlineReward> rewards;
    // The floor reached is still to be fought and pays nothing: from 4 to 7, floors 4, 5 and 6
    // pay. When no floor was passed, the list stays empty and no mail goes out.
    for (int number = tower.floor; number < reached; ++number) {
        const T_DungeonInfo* floor = session.tables.getClimbTowerInfos(static_cast<uint16_t>(number));
        if (!floor)
            continue;
        rewards.push_back({T_OnlineReward::kGold, floor->Gold});
        for (const T_OnlineReward& prize : prizesOf(session.tables, *floor))
            if (prize.kind != T_OnlineReward::kCredit && prize.kind != T_OnlineReward::kHero)
                rewards.push_back(prize);
    }
    if (!rewards.empty())
        sendMail(session, "Tower sweep",
                 fmt::format("Your heroes have climbed from floor {} to floor {}, and found this on the way. "
                             "Diamonds and heroes wait for those who fight.",
                             tower.floor, reached),
                 rewards);
    // Must come after the mail, whose text and rewards both start from the old floor.
    tower.floor = reached;
    // Zero stands for no sweep. It lets the player fight, reset or sweep again, and lets
    // `pushTower` send the floor.
    tower.sweepEnd = 0;
}

/// The client's clock may be a little ahead, and the player gets the floor that it shows.
int reachedFloor(const TowerState& tower)
{
    // Taking the grace off the time left counts a floor as swept slightly early.
    return sweptFloor(tower.floor, tower.highest, secondsUntil(tower.sweepEnd) - kSecondsOfGrace);
}

bool startSweep(Session& session, const MSG_REQUEST_RUSH_CLIMBTOWER_DUNGEON&)
{
    TowerState& tower = session.account.modes.tower;
    // A second sweep can't start during the first, and there must be at least one floor between
    // here and the highest.
    if (tower.sweepEnd != 0 || tower.floor >= tower.highest)
        return false;
    // Only the end is stored. How far the sweep has come is worked out from the time left, so
    // nothing has to be updated on the way.
    tower.sweepEnd = engine::Clock::epochSeconds() + sweepLength(tower);
    session.reply(MSG_RESP_RUSH_CLIMBTOWER_DUNGEON{.seconds = sweepLength(tower)});
    return true;
}

bool stopSweep(Session& session, const MSG_REQUEST_STOP_RUSH_TOWER_DUNGEON&)
{
    const TowerState& tower = session.account.modes.tower;
    if (tower.sweepEnd == 0)
        return false;
    endSweep(session, reachedFloor(tower));
    session.reply(MSG_RESP_STOP_RUSH_TOWER_DUNGEON{.result = 1});
    return true;
}

/// Costs a diamond for each floor that is left.
bool finishSweep(Session& session, const MSG_REQUEST_COMPLETE_RUSH_TOWER_DUNGEON&)
{
    const TowerState& tower = session.account.modes.tower;
    // The price covers only the floors that time hasn't swept yet.
    if (tower.sweepEnd == 0 || !pay(session.account.credit, sweepEndPrice(reachedFloor(tower), tower.highest)))
        return false;
    // The mail covers every floor from the start of the sweep, also those already swept by time,
    // as none of them has been paid for yet.
    endSweep(session, tower.highest);
    session.reply(MSG_RESP_COMPLETE_RUSH_TOWER_DUNGEON{.result = 1});
    return true;
}

// Runs at login and then once a second, so a sweep that ran out while the player was away is
// settled when they return.
void runSweep(Session& session)
{
    TowerState& tower = session.account.modes.tower;
    if (tower.sweepEnd == 0)
        return;
    shortenTimer(tower.sweepEnd, sweepLength(tower));
    if (secondsUntil(tower.sweepEnd) == 0)
        endSweep(session, tower.highest);
}

// The ranking

std::vector<le<int64_t>> bestClimbers(const Realm& realm)
{
    std::vector<Profile> profiles = allProfiles(realm);
    // A stable sort keeps players with equal floors in the order of `allProfiles`, so ties don't
    // change places between two pages for no reason.
    std::ranges::stable_sort(profiles, std::greater(), &Profile::towerHighestLevel);
    std::vector<le<int64_t>> climbers;
    // Who has never won a floor isn't ranked.
    for (const Profile& profile : profiles)
        if (profile.towerHighestLevel > 0 && climbers.size() < kTowerRanks)
            climbers.push_back(profile.userId);
    return climbers;
}

bool tellTowerRanks(Session& session, const MSG_REQUEST_TOWER_RANK& request)
{
    constexpr size_t kRows = MSG_RESP_TOWER_RANK::kMostRows;
    const std::vector<le<int64_t>> climbers = bestClimbers(session.realm);
    // The client counts pages from 1 and `pageOf` from 0. Page 0 wraps to 4294967295, which
    // `pageOf` cuts to the end of the list, so it is refused like any page beyond the last. An
    // empty ranking is refused too.
    const auto page = pageOf(climbers, static_cast<uint32_t>(request.page) - 1, kRows);
    if (page.empty())
        return false;

    // Rank 0 tells the client that the player isn't in the ranking; the first climber has rank 1.
    // The number of pages is rounded up: with 10 rows to a page, 21 climbers would need (21 + 9) /
    // 10 = 3.
    const auto own = std::ranges::find_if(climbers, [&](int64_t user) { return user == session.account.userId; });
    session.reply(
        MSG_RESP_TOWER_RANK{.ownRank = static_cast<uint16_t>(own == climbers.end() ? 0 : own - climbers.begin() + 1),
                            .page = static_cast<uint8_t>(request.page),
                            .pages = static_cast<uint8_t>((climbers.size() + kRows - 1) / kRows)},
        page);
    return true;
}

// What the client hears

/// The client knows only the free plays, so one that was bought and is still to be used gives one of those back.
uint8_t playsUsed(const TowerState& tower)
{
    // With 1 free play used and 1 bought, 1 - 1 = 0, and the client sees its free play again. Once
    // that is used too, 2 - 1 = 1, and it sees none left.
    return static_cast<uint8_t>(tower.plays - tower.playsBought);
}

void fillTower(const Session& session, MSG_RESP_PLAYER_DATA_BASE& base)
{
    const TowerState& tower = session.account.modes.tower;
    base.towerPlayTimes = playsUsed(tower);
    base.towerBuyPlayTimes = static_cast<uint8_t>(tower.playsBought);
    base.towerResetTimes = static_cast<uint8_t>(tower.resets);
    base.towerCurrentLevel = static_cast<uint8_t>(tower.floor);
    base.towerHighestLevel = static_cast<uint8_t>(tower.highest);
    // The client gets the seconds that remain, not the time of the end.
    base.towerRushTime = secondsUntil(tower.sweepEnd);
}

/// The floor comes last, and also when it is the same: it makes the client draw the tower anew and end its sweep.
void pushTower(Session& session)
{
    const TowerState& tower = session.account.modes.tower;
    if (tower == session.known.modes.tower)
        return;
    session.pushValue(Value::kTowerResetTimes, tower.resets);
    session.pushValue(Value::kTowerBuyPlayTimes, tower.playsBought);
    session.pushValue(Value::kTowerHighestLevel, tower.highest);
    session.pushValue(Value::kTowerPlayTimes, playsUsed(tower));
    // Starting a sweep also changes the tower and leads here. Sending the floor then would end on
    // the client the sweep that has just begun.
    if (tower.sweepEnd == 0)
        session.pushValue(Value::kTowerCurrentLevel, tower.floor);
}

// Only the day's counts start anew. The floors and a running sweep last beyond midnight.
void renewTower(Session& session, int64_t /*lastDay*/)
{
    TowerState& tower = session.account.modes.tower;
    tower.plays = tower.playsBought = tower.resets = 0;
}

bool prepareTower(Account& account, const CStaticDB& tables, const std::string& word, std::span<const int32_t> numbers)
{
    TowerState& tower = account.modes.tower;
    if (word == "tower-plays" && numbers.size() == 1) {
        tower.plays = numbers[0];
        return true;
    }
    if (word != "tower" || numbers.size() != 2)
        return false;
    tower.floor = numbers[0];
    tower.highest = numbers[1];
    raiseMark(account, Mark::TowerFloor, tower.highest);
    // The floor may be one above the highest, as it is after a new record: floor 6 with highest 5
    // is fine, floor 7 isn't. The values are already written when this is tested, so on false the
    // account isn't fit for use.
    return tower.floor >= 1 && tower.floor <= tower.highest + 1 && tower.highest <= tables.getClimbTowerInfosNum();
}

} // namespace

// Only the very floor on which the player stands can be fought, neither a later one nor one
// already passed, and none while a sweep runs.
bool isFloorToFight(const Account& account, const T_DungeonInfo& floor)
{
    const TowerState& tower = account.modes.tower;
    return floor.FightingType == kFightingTower && floor.PreID == tower.floor && tower.sweepEnd == 0;
}

// Counts the play whatever comes of the fight; on false nothing has changed.
bool takeTowerPlay(Session& session, const T_DungeonInfo& floor)
{
    if (!isFloorToFight(session.account, floor) || !hasTowerPlayLeft(session))
        return false;
    ++session.account.modes.tower.plays;
    return true;
}

// Unlike a sweep, a fight grants diamonds and heroes as well, and straight to the account. The
// floor's gold isn't among these prizes.
void climbFloor(Session& session, const T_DungeonInfo& floor)
{
    Account& account = session.account;
    for (const T_OnlineReward& prize : prizesOf(session.tables, floor))
        grant(account, prize);

    TowerState& tower = account.modes.tower;
    // Has to come before the step up, or a floor not yet won would count as the highest. Winning
    // floor 6 with highest 5 gives highest 6 and floor 7; winning floor 1 after a reset leaves
    // highest 6 and gives floor 2.
    tower.highest = std::max(tower.highest, tower.floor);
    ++tower.floor;
    countDeed(account, session.tables, Deed::ClimbTower);
    raiseMark(account, Mark::TowerFloor, tower.highest);
}

Topic towerTopic()
{
    Topic topic;
    // A refusal is the default record of the same type that the handler sends on success.
    topic.routes = {
        route(buyTowerPlay, MSG_RESP_BUY_CLIMB_TOWER_TIMES{}),
        route(resetTower, MSG_RESP_CLIMB_TOWER{}),
        route(startSweep, MSG_RESP_RUSH_CLIMBTOWER_DUNGEON{}),
        route(stopSweep, MSG_RESP_STOP_RUSH_TOWER_DUNGEON{}),
        route(finishSweep, MSG_RESP_COMPLETE_RUSH_TOWER_DUNGEON{}),
        readOnly(route(tellTowerRanks, MSG_RESP_TOWER_RANK{})),
    };
    topic.beginDay = renewTower;
    topic.passTime = runSweep;
    topic.fillBaseData = fillTower;
    topic.pushChanges = pushTower;
    topic.prepare = prepareTower;
    return topic;
}

} // namespace server
