// The cipher beside OpenSSL's, loading all tables, and looking up a text.
#include "CipherKey.h"
#include "Log.h"
#include "OpenSslDes.h"
#include "Sol.h"
#include "StaticDB.h"
#include "Texts.h"

#include <benchmark/benchmark.h>

namespace {

void measureCipher(benchmark::State& state, auto encrypt)
{
    // Filled once; the rounds then hand the same string to the cipher again and again.
    std::string data(state.range(), 'x');
    for (auto _ : state) {
        encrypt(data);
        benchmark::DoNotOptimize(data.data());
    }
    state.SetBytesProcessed(state.iterations() * state.range());
}

void ourDes(benchmark::State& state)
{
    measureCipher(state, [](std::string& data) { Sol::Instance()->EncryptData(data); });
}

void openSslDes(benchmark::State& state)
{
    // Made before the loop, so that preparing the key isn't timed.
    OpenSslDes cipher(cipherKey());
    measureCipher(state, [&](std::string& data) { cipher.encrypt(data); });
}

void loadAllTables(benchmark::State& state)
{
    for (auto _ : state) {
        // Makes loadAll start from a new instance in each round; the removal is timed as well.
        CStaticDB::RemoveInstance();
        CStaticDB::Instance()->loadAll();
    }
}

void lookUpText(benchmark::State& state)
{
    CStaticDB::Instance()->loadAll();
    uint16_t step = 0;
    // Jumps about within the ids 40000 to 40767 instead of walking through them: 40331, 40662,
    // then 993 % 768 = 225 gives 40225. When step wraps at 65536, the remainder still keeps the id
    // in range.
    for (auto _ : state)
        benchmark::DoNotOptimize(textOf(40000 + (step += 331) % 768).data());
}

// One block, a request, a table.
BENCHMARK(ourDes)->Arg(8)->Arg(64)->Arg(64 << 10);
BENCHMARK(openSslDes)->Arg(8)->Arg(64)->Arg(64 << 10);
BENCHMARK(loadAllTables)->Unit(benchmark::kMillisecond);
BENCHMARK(lookUpText);

} // namespace

int main(int argc, char** argv)
{
    engine::setLogListener([](engine::LogLevel level, std::string_view line) {
        // Problems go to stderr, apart from the table of results.
        if (level == engine::LogLevel::Problem)
            fmt::print(stderr, "{}\n", line);
    });
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
