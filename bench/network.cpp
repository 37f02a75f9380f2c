// Messages through the whole client (framing, dispatch, player model) over a loopback connection, beside plain
// sockets. Only the client's side is timed.

#include "AllRecords.h"
#include "Log.h"
#include "NetWorker.h"
#include "Player.h"
#include "StaticDB.h"
#include "TestPeer.h"

#include <benchmark/benchmark.h>

namespace {

constexpr int kMessagesAFrame = 10;
constexpr int kPushesABurst = 2000;

void append(MessageBytes& stream, const MessageBytes& message)
{
    stream.insert(stream.end(), message.begin(), message.end());
}

/// What a server sends most in play: a changed value, a changed item, a changed hero.
MessageBytes pushes()
{
    MessageBytes stream;
    // Of four messages in a row, the first changes a hero, the second an item, and the other two
    // carry values of kinds 2 and 3. Ids repeat after 100 for heroes and 20 for items, so later
    // pushes change rows that are already there.
    for (int i = 0; i < kPushesABurst; ++i) {
        if (i % 4 == 0)
            append(stream, encode(MSG_RESP_UPDATE_HERO{.hero = {.id = 1 + i % 100, .level = 1, .baseId = 32}}));
        else if (i % 4 == 1)
            append(stream, encode(MSG_RESP_UPDATE_ITEM{.item = {2001 + i % 20, i}}));
        else
            append(stream, encode(MSG_RESP_PLAYER_DATA_HERO_BASE{.kind = uint8_t(i % 4), .value = i}));
    }
    return stream;
}

/// 400 rows: 160 heroes, 120 items and 120 cleared dungeons.
std::vector<MessageBytes> loginSeries()
{
    std::vector<MSG_HERO_DB> heroes;
    std::vector<MSG_ITEM_DB> items;
    std::vector<MSG_DUNGEON_DB> dungeons;
    // Sent below as two messages of 80, of which the second is marked as the last page.
    for (int i = 1; i <= 160; ++i)
        heroes.push_back({.id = i, .level = 10, .baseId = 1 + i % 120});
    for (int i = 1; i <= 120; ++i) {
        items.push_back({2000 + i, 3});
        dungeons.push_back({.id = 100 + i, .score = 3});
    }
    return {
        encode(
            MSG_RESP_PLAYER_DATA_BASE{.level = 20, .name = "Ann", .guideProgress = -1, .formations = {{{1, 2, 3, 4}}}}),
        encode(MSG_RESP_PLAYER_DATA_HERO{}, std::span(heroes).first(80)),
        encode(MSG_RESP_PLAYER_DATA_HERO{.lastPage = 1}, std::span(heroes).last(80)),
        encode(MSG_RESP_PLAYER_DATA_ITEM{}, items),
        encode(MSG_RESP_PLAYER_DATA_DUNGEON{}, dungeons),
        encode(MSG_RESP_PLAYER_DATA_FLAG{.flag = 1}),
    };
}

// The worker is one shared instance, so each case connects it again, to a server of its own.
// Tables and message functions are set up before the connection, so they are in place when the
// first message arrives.
NetWorker& connectedWorker(TestPeer& server)
{
    NetWorker& worker = *NetWorker::Instance();
    engine::setLogListener([](engine::LogLevel, std::string_view) {});
    CStaticDB::Instance()->loadAll();
    worker._init_Msg_Function();
    // Without a connection the waiting loops of the cases would have nothing to wait for, so the
    // process ends here.
    if (!worker.Connect(TestPeer::kHost, server.port()) || !server.accept())
        std::abort();
    return worker;
}

void pushesThroughTheClient(benchmark::State& state)
{
    TestPeer server;
    NetWorker& worker = connectedWorker(server);
    const MessageBytes stream = pushes();
    for (auto _ : state) {
        state.PauseTiming();
        // Otherwise exp would still hold 1999 from the round before, and the loop below would end
        // before reading anything.
        CPlayer::Instance()->setExp(0);
        server.say(stream);
        state.ResumeTiming();
        // The last push has i = 1999, and 1999 % 4 = 3 makes it a value of kind 3 that carries
        // 1999. Messages are handled in order, so once exp shows that number the whole burst is
        // through.
        while (CPlayer::Instance()->getExp() != kPushesABurst - 1)
            worker.Progress(kMessagesAFrame);
    }
    // Counts pushes, not rounds, in both cases, so that their rates can be compared directly.
    state.SetItemsProcessed(state.iterations() * kPushesABurst);
}
BENCHMARK(pushesThroughTheClient);

/// The same bytes, read and thrown away. The argument is how many are asked for at a time: about one message, or all.
void pushesThroughPlainSockets(benchmark::State& state)
{
    TestPeer server;
    const int client = socket(AF_INET, SOCK_STREAM, 0);
    const sockaddr_in address{AF_INET, htons(server.port()), {htonl(INADDR_LOOPBACK)}};
    if (connect(client, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0 || !server.accept())
        std::abort();

    const MessageBytes stream = pushes();
    MessageBytes buffer(state.range(0));
    for (auto _ : state) {
        state.PauseTiming();
        server.say(stream);
        state.ResumeTiming();
        // A call to recv may bring fewer bytes than asked for, so the loop counts what arrived and
        // ends when the round's stream has been read in full.
        for (ssize_t left = ssize_t(stream.size()); left > 0;)
            left -= recv(client, buffer.data(), buffer.size(), 0);
    }
    state.SetItemsProcessed(state.iterations() * kPushesABurst);
    close(client);
}
BENCHMARK(pushesThroughPlainSockets)->Arg(13)->Arg(102'400);

void loginBurstOf400Rows(benchmark::State& state)
{
    TestPeer server;
    NetWorker& worker = connectedWorker(server);
    MessageBytes stream;
    for (const MessageBytes& message : loginSeries())
        append(stream, message);

    for (auto _ : state) {
        state.PauseTiming();
        server.say(stream);
        state.ResumeTiming();
        // Clears the score that the loop below waits for. It runs with the clock on, so its cost
        // is part of the result.
        CPlayer::Instance()->forgetLoginData();
        // Dungeon 220 = 100 + 120 is the last row of the dungeon message and has the score 3, so
        // heroes and items, sent earlier, have been handled too.
        while (CPlayer::Instance()->getDungeonScore(220) == 0)
            worker.Progress(kMessagesAFrame);
    }
}
BENCHMARK(loginBurstOf400Rows)->Unit(benchmark::kMicrosecond);

} // namespace

BENCHMARK_MAIN();
