// Plays fights without a screen: one with an account of all that happens, or many to see how hard stages are.

#include "FightAccount.h"
#include "HeadlessPlayer.h"
#include "Log.h"
#include "PveBattle.h"
#include "StaticDB.h"

#include <charconv>
#include <cstdio>

namespace {

constexpr const char* kUsage = R"(usage: fight STAGE [--heroes ID[:LEVEL],...] [--seed N] [--random | --good] [--runs N]

  STAGE      an id of dungeon.tsv, or FIRST-LAST for all between the two
  --heroes   up to four, and a fifth as the aid hero; without it the first four heroes, as they suit the stage
  --seed     the same seed gives the same fight
  --random   launch anywhere instead of aiming
  --good     try eight angles ahead before each launch
  --runs     in place of the account, one line a stage with the means of N fights
)";

// A firstStage of 0 means that no stage was named, which readOptions() turns down. With runs at 0
// the written account is printed instead of the means.
struct Options {
    uint16_t firstStage = 0;
    uint16_t lastStage = 0;
    std::vector<OfflineHero> heroes;
    uint32_t seed = 1;
    HeadlessPlayer::Aim aim = HeadlessPlayer::Aim::Sensible;
    bool looksAhead = false;
    uint32_t runs = 0;
};

// Accepts only a text that is a number from end to end and fits the type: "12a", an empty text,
// and 70000 for a 16 bit id all fail.
template <class Number>
bool read(std::string_view text, Number& number)
{
    const auto result = std::from_chars(text.data(), text.data() + text.size(), number);
    return result.ec == std::errc() && result.ptr == text.data() + text.size();
}

/// Takes what stands before the separator off the text, and the separator too.
std::string_view takeUntil(std::string_view& text, char separator)
{
    // Without a separator the whole text is taken, and the min below keeps the removal within it.
    // "32:5" split at ':' returns "32" and leaves "5".
    const std::string_view front = text.substr(0, text.find(separator));
    text.remove_prefix(std::min(front.size() + 1, text.size()));
    return front;
}

bool readStages(std::string_view text, Options& options)
{
    const std::string_view first = takeUntil(text, '-');
    // A single id is both ends of the range. An unknown option such as "--foo" lands here too and
    // fails, as nothing stands before its first dash.
    return read(first, options.firstStage) && read(text.empty() ? first : text, options.lastStage);
}

bool readHeroes(std::string_view text, std::vector<OfflineHero>& heroes)
{
    while (!text.empty()) {
        std::string_view entry = takeUntil(text, ',');
        OfflineHero& hero = heroes.emplace_back();
        // "32:5,35" gives hero 32 at level 5 and hero 35 at the level that OfflineHero starts
        // with. The hero is in the list before it is read, so a failure leaves the list half
        // filled; readOptions() then drops all options.
        if (!read(takeUntil(entry, ':'), hero.baseId) || (!entry.empty() && !read(entry, hero.level)))
            return false;
    }
    return !heroes.empty() && heroes.size() <= kHeroSlots + 1;
}

std::optional<Options> readOptions(std::span<char*> words)
{
    Options options;
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i];
        // Moves the loop's own index, so that the value isn't taken for an option next. After the
        // last word it gives an empty text, which each of the readers it goes to rejects.
        const auto value = [&] { return ++i < words.size() ? words[i] : ""; };
        bool understood = true;
        if (word == "--heroes")
            understood = readHeroes(value(), options.heroes);
        else if (word == "--seed")
            understood = read(value(), options.seed);
        else if (word == "--runs")
            understood = read(value(), options.runs);
        else if (word == "--random")
            options.aim = HeadlessPlayer::Aim::Random;
        else if (word == "--good")
            options.looksAhead = true;
        else
            understood = readStages(word, options);
        if (!understood)
            return std::nullopt;
    }
    return options.firstStage != 0 ? std::optional(options) : std::nullopt;
}

std::optional<FightResult> play(PveBattle& battle, uint16_t stage, const Options& options, uint32_t seed)
{
    const std::vector<OfflineHero> team = options.heroes.empty() ? suitedTeam(stage) : options.heroes;
    // Serves the real battle and each trial of looking ahead, so both begin with the same stage,
    // team and seed. It refers to locals of this function, which must outlive the player that
    // keeps it. The comma calls Start() only if the setup succeeded, and makes the result true.
    const auto start = [&](PveBattle& fresh) {
        return setUpOfflineFight(fresh, stage, team, seed) && (fresh.Start(), true);
    };
    if (!start(battle))
        return std::nullopt;
    HeadlessPlayer player(battle, seed, options.aim);
    // lookAhead() returns the player itself, so both branches name one object, and the result is
    // copied out before that object goes.
    return (options.looksAhead ? player.lookAhead(start) : player).playToEnd();
}

bool printAccount(uint16_t stage, const Options& options)
{
    PveBattle battle;
    // Must exist before the fight starts, because it writes events down as they happen.
    const FightAccount account(battle);
    const std::optional<FightResult> result = play(battle, stage, options, options.seed);
    if (result) {
        // 125 seconds are printed as 2:05.
        fmt::print("{}{} launches, {}:{:02} minutes{}\n", account.text(), result->launches, result->seconds / 60,
                   result->seconds % 60, result->over ? "" : ", and no end in sight");
    }
    return result.has_value();
}

/// Wins are of all fights; the rest is of those that were won.
bool printMeans(uint16_t stage, const Options& options)
{
    PveBattle battle;
    FightResult sum;
    float wins = 0, stars = 0, rounds = 0, health = 0;
    for (uint32_t run = 0; run < options.runs; ++run) {
        // Each run has the next seed: from seed 5, three runs use 5, 6 and 7, so any of them can
        // be asked for again by its own.
        const std::optional<FightResult> result = play(battle, stage, options, options.seed + run);
        if (!result)
            return false;
        // A lost fight stays out of the sums but still lowers the share of wins, which is divided
        // by all runs.
        if (result->stars == 0)
            continue;
        ++wins;
        stars += result->stars;
        rounds += static_cast<float>(battle.GetRound());
        health += battle.GetRealHpPercent();
        sum.bestCombo += result->bestCombo;
        sum.launches += result->launches;
        sum.seconds += result->seconds;
        for (size_t wave = 0; wave < kMaxBatches; ++wave)
            sum.launchesByWave[wave] += result->launchesByWave[wave];
    }

    // Without a win the sums are 0, and dividing by 1 prints zeros rather than the result of 0 /
    // 0.
    const auto mean = [wins](auto total) { return static_cast<float>(total) / std::max(wins, 1.f); };
    fmt::print(
        "{:5}  won {:3.0f} %  stars {:.1f}  health {:3.0f} %  combo {:2.0f}  {:3.0f} s  rounds {:4.1f}  launches",
        stage, 100 * wins / static_cast<float>(options.runs), mean(stars), mean(health), mean(sum.bestCombo),
        mean(sum.seconds), mean(rounds));
    // The maximum is the last index, hence the <=. It is read from the battle as the last run left
    // it.
    for (uint8_t wave = 0; wave <= battle.GetMaxBatch(); ++wave)
        fmt::print(" {:.1f}", mean(sum.launchesByWave[wave]));
    fmt::print(" = {:.1f}\n", mean(sum.launches));
    return true;
}

int fail(std::string_view why)
{
    fmt::print(stderr, "fight: {}\n", why);
    return 1;
}

} // namespace

int main(int count, char** words)
{
    const std::optional<Options> options = readOptions({words + 1, words + count});
    if (!options) {
        fmt::print(stderr, "{}", kUsage);
        return 2;
    }

    // Only the message of fail() is wanted here; its status is dropped and the program goes on.
    engine::setLogListener([](engine::LogLevel level, std::string_view line) {
        if (level == engine::LogLevel::Problem)
            fail(line);
    });
    CStaticDB& tables = *CStaticDB::Instance();
    tables.loadAll();
    // Needs the loaded tables, and comes before the first fight so that a mistyped id stops the
    // program before it prints any stage.
    for (const OfflineHero& hero : options->heroes) {
        if (!tables.getHeroInfo(hero.baseId))
            return fail(fmt::format("there is no hero {}", hero.baseId));
    }

    bool found = false;
    // Goes by the rows of the table, so ids in the range that have no row are passed over; only a
    // range without a single row is an error.
    for (const T_DungeonInfo& dungeon : tables.getDungeonInfos()) {
        if (dungeon.ID < options->firstStage || dungeon.ID > options->lastStage)
            continue;
        found = true;
        // Both functions have the same signature, so the choice yields one pointer to call. The
        // first stage that fails ends the program, after the earlier ones have been printed.
        if (!(options->runs > 0 ? printMeans : printAccount)(dungeon.ID, *options))
            return fail(fmt::format("stage {} names no monster, or one that has no row", dungeon.ID));
    }
    return found ? 0 : fail("there is no such stage");
}
