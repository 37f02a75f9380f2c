// The hero list.

#include "HeroList.h"
#include "MainMenu.h"
#include "Shell.h"
#include "Sight.h"
#include "Vocabulary.h"

#include <fmt/ranges.h>

using namespace rehearsal;

namespace {

/// Read from the portraits on the screen, row by row.
std::string listed(Words& words)
{
    constexpr std::string_view kPortrait = "Pet/PetIcon_";

    // The cut below relies on each name beginning with this prefix.
    std::vector<Sighting> portraits = lookFor(Seen::Pictures, kPortrait);
    // The greater y comes first, so the top row leads; within a row it goes from left to right.
    // Portraits are in one row only if their y is exactly the same.
    std::ranges::sort(portraits, {}, [](const Sighting& one) { return std::pair(-one.middle.y, one.middle.x); });
    // A COUNT above the number in sight leaves them all.
    portraits.resize(std::min<size_t>(portraits.size(), words.integer()));

    std::vector<int> kinds;
    // `stoi` stops at the first character that is no digit, so 32.png after the prefix would give
    // 32.
    for (const Sighting& portrait : portraits)
        kinds.push_back(std::stoi(portrait.what.substr(kPortrait.size())));
    return kinds.empty() ? "nobody" : fmt::format("{}", fmt::join(kinds, ","));
}

void openHeroList(Words& words)
{
    CHeroList* list = mainMenu()->getHeroList();
    // The state is set before the refresh, and the list is filled before its layer comes up.
    list->setHeroListState(static_cast<E_HeroListState>(words.integer()));
    list->refresh();
    mainMenu()->setLayerState(kMainLayerHeroList);
}

const Value kValues[] = {
    {"listed COUNT", "the kinds of the first heroes in sight in the hero list, like 32,35; or nobody", listed},
    {"ticks", "how many of them are ticked", [] { return int(lookFor(Seen::Pictures, "Tick_Icon").size()); }},
};

const Opener kOpeners[] = {
    {"herolist STATE", "the hero list; STATE is a number of E_HeroListState", openHeroList},
};

} // namespace
