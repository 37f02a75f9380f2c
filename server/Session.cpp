#include "Session.h"

#include "AllRecords.h"
#include "Clock.h"

namespace server {

namespace {

/// A row for each entry of a map.
template <class Map>
auto rowsFrom(const Map& map, auto makeRow)
{
    std::vector<decltype(makeRow(map.begin()->first, map.begin()->second))> rows;
    for (const auto& [key, value] : map)
        rows.push_back(makeRow(key, value));
    return rows;
}

/// Calls `tell(key, value)` for each entry that `known` lacks or has otherwise, byte for byte.
template <class Map>
void eachChange(const Map& now, const Map& known, auto tell)
{
    for (const auto& [key, value] : now)
        if (!known.contains(key) || std::memcmp(&known.at(key), &value, sizeof value) != 0)
            tell(key, value);
}

} // namespace

Session::Session(Realm& realm, Line& line, Account account)
    : realm(realm), tables(realm.tables), account(std::move(account)), m_Line(line)
{
}

void Session::sendPlayerData()
{
    turnDay(account, tables);
    recoverStamina(account, tables);
    m_Known = account;

    sendBaseData();
    sendHeroes();
    sendPages<MSG_RESP_PLAYER_DATA_ITEM>(rowsFrom(account.items, [](uint16_t id, uint16_t count) {
        return MSG_ITEM_DB{id, count};
    }));
    sendProgress();
    sendTasks();
    sendDailyTasks();
    sendPages<MSG_RESP_PLAYER_DATA_PROPS_STORE>(rowsFrom(account.today.shopPurchases, [](uint16_t id, uint8_t bought) {
        return ShopCounterRow{id, bought};
    }));
    reply(MSG_RESP_PLAYER_DATA_FLAG{.flag = 1});
}

void Session::sendBaseData()
{
    MSG_RESP_PLAYER_DATA_BASE base{.userId = account.userId,
                                   .level = static_cast<uint8_t>(account.level),
                                   .name = account.name,
                                   .exp = account.exp,
                                   .gold = account.gold,
                                   .soul = account.soul,
                                   .credit = account.credit,
                                   .chargeCredit = account.chargedCredit,
                                   .friendShip = account.friendship,
                                   .manual = account.stamina,
                                   .guideProgress = static_cast<int32_t>(account.guides),
                                   .heroCashGrid = account.boughtHeroSlots,
                                   .lastsLogin = account.daysInARow,
                                   .sumLogin = account.daysInAll,
                                   .manualRecoverTime = secondsToNextStamina(account, tables),
                                   .currentFormation = account.formationInUse};
    for (size_t formation = 0; formation < kFormationsOnWire; ++formation)
        std::copy_n(account.formations[formation].begin(), kTeamSize, base.formations[formation].begin());
    reply(base);

    // Only this message makes the client work out when stamina will be full.
    reply(MSG_RESP_PLAYER_DATA_HERO_BASE{.kind = MSG_RESP_PLAYER_DATA_HERO_BASE::kManualRecoverTime,
                                         .value = base.manualRecoverTime});
}

void Session::sendHeroes()
{
    sendPages<MSG_RESP_PLAYER_DATA_HERO>(
        rowsFrom(account.heroes, [](uint32_t, const MSG_HERO_DB& hero) { return hero; }));
    sendPages<MSG_RESP_PLAYER_DATA_HEROGRAPH>({account.atlas.begin(), account.atlas.end()});

    MSG_RESP_PLAYER_DATA_JUNIOR_FORMATION places;
    for (size_t formation = 0; formation < kFormationsOnWire; ++formation)
        std::ranges::copy(account.formations[formation], places.formations[formation].begin());
    reply(places);
}

void Session::sendProgress()
{
    sendPages<MSG_RESP_PLAYER_DATA_DUNGEON>(rowsFrom(account.stars, [](uint16_t id, uint8_t stars) {
        return MSG_DUNGEON_DB{.id = id, .score = static_cast<int8_t>(stars)};
    }));

    MSG_RESP_PLAYER_DATA_DUNGEON_STAR_REWARD chests;
    for (const auto& [world, stars] : account.claimedStars) {
        if (chests.count == chests.worlds.size())
            break;
        chests.worlds[chests.count] = world;
        chests.stars[chests.count++] = stars;
    }
    reply(chests);

    sendPages<MSG_RESP_PLAYER_DATA_ACHIEVEMENT>(rowsFrom(account.achievementValues, [](uint16_t mark, int32_t value) {
        return AchievementRow{.mark = mark, .value = value};
    }));

    const Fight& kept = account.keptFight;
    reply(MSG_RESP_PLAYER_DATA_KEEP_DUNGEON{.stage = kept.stage,
                                            .replacedPosition = kept.aidPosition,
                                            .heroes = kept.heroes},
          kept.loot);
}

void Session::sendTasks()
{
    sendPages<MSG_RESP_PLAYER_DATA_TASK>(rowsFrom(account.taskProgress, [](uint16_t id, uint32_t progress) {
        return MSG_TASK_DB{id, progress};
    }));
    sendPages<MSG_RESP_PLAYER_DATA_TASK_FINISHED>({account.tasksDone.begin(), account.tasksDone.end()});
}

void Session::sendDailyTasks()
{
    std::vector<MSG_DAILYTASK_DB> tasks;
    for (const T_TaskInfo& task : tables.getDailyTaskInfos())
        tasks.push_back({task.ID, !isTaskOpen(account, task), progressOf(account, task)});
    reply(MSG_RESP_PLAYER_DATA_DAILY_TASK{}, tasks);
}

void Session::tick()
{
    if (const int64_t now = engine::Clock::epochSeconds(); std::exchange(m_LastTick, now) == now)
        return;

    recoverStamina(account, tables);
    if (turnDay(account, tables))
        sendDailyTasks();
    else if (account.stamina != m_Known.stamina)
        pushChanges();
}

void Session::pushChanges()
{
    pushValues();
    pushBelongings();
    pushProgress();
    m_Known = account;
}

void Session::pushValues()
{
    using Push = MSG_RESP_PLAYER_DATA_HERO_BASE;
    static constexpr std::pair<Push::Kind, int32_t Account::*> kValues[] = {
        {Push::kGold, &Account::gold}, {Push::kCredit, &Account::credit},  {Push::kLevel, &Account::level},
        {Push::kExp, &Account::exp},   {Push::kManual, &Account::stamina}, {Push::kFriendShip, &Account::friendship},
        {Push::kSoul, &Account::soul}};

    for (const auto& [kind, value] : kValues)
        if (account.*value != m_Known.*value)
            m_Line.send(encode(Push{.kind = kind, .value = account.*value}));
    if (account.stamina != m_Known.stamina || account.level != m_Known.level)
        m_Line.send(encode(Push{.kind = Push::kManualRecoverTime, .value = secondsToNextStamina(account, tables)}));
}

void Session::pushBelongings()
{
    eachChange(account.heroes, m_Known.heroes,
               [this](uint32_t, const MSG_HERO_DB& hero) { m_Line.send(encode(MSG_RESP_UPDATE_HERO{.hero = hero})); });
    for (uint16_t kind : account.atlas)
        if (!m_Known.atlas.contains(kind))
            m_Line.send(encode(MSG_RESP_ADD_HERO_GRAPH{.baseId = kind}));

    for (const auto& [id, count] : m_Known.items)
        account.items.try_emplace(id, 0);
    eachChange(account.items, m_Known.items, [this](uint16_t id, uint16_t count) {
        m_Line.send(encode(MSG_RESP_UPDATE_ITEM{.item = {id, count}}));
    });
}

void Session::pushProgress()
{
    const auto pushTask = [this](uint16_t id, uint32_t progress) {
        m_Line.send(encode(MSG_RESP_UPDATE_TASK{.taskId = id, .value = static_cast<int32_t>(progress)}));
    };
    eachChange(account.taskProgress, m_Known.taskProgress, pushTask);
    eachChange(account.today.taskProgress, m_Known.today.taskProgress, pushTask);
    eachChange(account.achievementValues, m_Known.achievementValues, [this](uint16_t mark, int32_t value) {
        m_Line.send(encode(MSG_RESP_ACHIEVEMENT_UPDATE{.mark = mark, .value = value}));
    });
}

} // namespace server
