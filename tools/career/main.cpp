// Plays a new account through the whole story, to see how the game is paced.

#include "Clock.h"
#include "Day.h"
#include "LocalServer.h"
#include "Log.h"
#include "Numbers.h"

namespace {

constexpr const char* kUsage = R"(usage: career [--seed N] [--wins]

Plays an hour a day against the local server, as a sensible person would who never pays, and prints a line a day.
It fails unless the story ends between day 14 and day 30.

  --seed   the same seed gives the same career
  --wins   also the team with which each stage of the story is first won, as `fight --heroes` takes it
)";

constexpr int kEarliestEnd = 14;
constexpr int kLatestEnd = 30;

int playCareer(uint32_t seed, bool tellsWins)
{
    const auto server = server::LocalServer::start({.seed = seed});
    if (!server)
        return 1;

    for (int number = 1;; ++number) {
        // The clock is set before the day is built, so that the day starts with its own date. Day
        // 1 lies one whole day after the start date, not on it.
        engine::Clock::setEpochSeconds(engine::Clock::DefaultStartDate + int64_t{number} * server::kSecondsPerDay);
        Day day(server->realm(), tellsWins);
        day.play();
        fmt::print("day {:2}  {}\n", number, day.summary());

        // No next stage after a day's play means that the story is done. The comparison becomes
        // the exit status: day 13 gives 1, day 14 gives 0.
        if (!day.nextStoryStage()) {
            fmt::print("story finished on day {}{}\n", number, number < kEarliestEnd ? ", which is too soon" : "");
            return number < kEarliestEnd;
        }
        // Tested after the end of the story, so finishing on day 30 itself still passes.
        if (number == kLatestEnd) {
            fmt::print("stuck at stage {} after {} days\n", day.nextStoryStage()->ID, number);
            return 1;
        }
    }
}

} // namespace

int main(int count, char** words)
{
    std::vector<std::string_view> options(words + 1, words + count);
    // Taken out first, wherever it stands, because the next line counts the words that are left.
    const bool tellsWins = std::erase(options, "--wins");
    const bool namesSeed = options.size() == 2 && options[0] == "--seed";
    // No words at all mean seed 1. A word that is no number, a negative one or any other leftover
    // ends below 0, which leads to the usage and status 2.
    const int seed = options.empty() ? 1 : namesSeed ? engine::parseInt(options[1]).value_or(-1) : -1;
    if (seed < 0) {
        fmt::print(stderr, "{}", kUsage);
        return 2;
    }

    engine::setLogListener([](engine::LogLevel level, std::string_view line) {
        if (level == engine::LogLevel::Problem)
            fmt::print(stderr, "career: {}\n", line);
    });
    engine::Clock::useFrameTime();
    CStaticDB::Instance()->loadAll();
    try {
        return playCareer(seed, tellsWins);
    } catch (const server::Malformed& error) {
        fmt::print(stderr, "career: a request was malformed: {}\n", error.reason);
        return 1;
    }
}
