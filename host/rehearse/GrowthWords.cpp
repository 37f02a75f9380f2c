// The growth screens: whether a hero gets what they have promised.

#include "BattleUI.h"
#include "HeroStats.h"
#include "Player.h"
#include "Sight.h"
#include "Vocabulary.h"

using namespace rehearsal;

namespace {

// Filled by `note-promise` and kept until the next one, so the screen may close between the note
// and the check.
HeroStats promise;

/// The sum of the numbers that follow the stat's name in its line; of several such lines the one in front.
int readLine(Stat stat)
{
    const std::vector<Sighting> names = lookFor(Seen::Texts, statName(stat));
    if (names.empty())
        throw Failure("the screen has no line for " + statName(stat));

    const engine::Vec2 start = names.front().middle;
    std::vector<Sighting> line = look(Seen::Texts);
    // Leaves the texts to the right of the name whose middle is at most 4 points higher or lower,
    // which is what counts as the same line.
    std::erase_if(line,
                  [&](const Sighting& one) { return one.middle.x <= start.x || std::abs(one.middle.y - start.y) > 4; });
    // The sum runs from left to right and stops at the first text that is no number, so the order
    // matters.
    std::ranges::sort(line, {}, [](const Sighting& one) { return one.middle.x; });

    double sum = 0;
    for (const Sighting& one : line) {
        // Anything with other characters ends the sum, such as the name of a second stat in the
        // same line. Texts of 120, +15, Attack and 40 give 135.
        if (one.what.find_first_not_of("+-.0123456789") != std::string::npos)
            break;
        sum += std::atof(one.what.c_str());
    }
    // Speed is noted in hundredths: 1.25 on the screen becomes 125. Rounding is needed because 100
    // * 1.15 comes out just below 115 and would be cut to 114.
    return static_cast<int>(std::lround(stat == kStatSpeed ? 100 * sum : sum));
}

void notePromise(Words&)
{
    for (Stat stat : kBodyStats)
        promise[stat] = readLine(stat);
}

std::string compare(const HeroStats& stats, std::span<const Stat> which)
{
    // Names the first stat that differs and leaves out the others.
    for (Stat stat : which)
        if (stats[stat] != promise[stat])
            return fmt::format("{} {}, not {}", statName(stat), stats[stat], promise[stat]);
    return "kept";
}

std::string promiseToHero(Words& words)
{
    const MSG_HERO_DB* hero = CPlayer::Instance()->getHeroInfo(words.integer());
    return hero ? compare(ownedStats(hero->id, hero->level), kBodyStats) : "no such hero";
}

std::string promiseToFighter(Words& words)
{
    // The slot wraps round at kTeamSize, so that number means slot 0 again.
    const Hero* hero = battle().GetHero(static_cast<uint8_t>(words.integer() % kTeamSize));
    // Only hp and attack are filled in here, so only these two may be compared; speed would be
    // held against a value that nobody set.
    return hero ? compare({hero->GetMaxHp(), hero->GetAttackWithoutBuff()}, std::array{kStatHp, kStatAttack})
                : "no such hero";
}

const Command note("note-promise", "remember hp, attack and speed with the gains that the screen shows", notePromise);

const Value kValues[] = {
    {"promise HERO", "kept if the hero of that unique id has the noted stats", promiseToHero},
    {"fightpromise SLOT", "the same for hp and attack in the fight", promiseToFighter},
};

} // namespace
