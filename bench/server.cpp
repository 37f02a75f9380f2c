// A request that saves the account, to a file as in play.

#include "BuildSettings.h"
#include "HeroRecords.h"
#include "LocalServer.h"
#include "PreparedAccount.h"
#include "Session.h"

#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include <filesystem>

namespace {

/// The argument is the number of heroes.
void savingRequest(benchmark::State& state)
{
    const std::string file = engine::BuildSettings::buildFolder() + std::string("bench_accounts.db");
    std::filesystem::remove(file);
    const auto server = server::LocalServer::start({.accountFile = file});
    const std::string lines = fmt::format("tutorial done;stages 101 1108 3;hero 32 1 {}", state.range(0));
    server::Session session(server->realm(), *server::prepareAccount(lines, server->realm().tables), [](auto) {});

    const MessageBytes request = encode(MSG_REQUEST_FORMATION_HERO{.heroes = {4, 3, 2, 1}});
    for (auto _ : state)
        session.handle(request);
}
BENCHMARK(savingRequest)->Arg(4)->Arg(200)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
