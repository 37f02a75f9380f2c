// The formation in use.

#include "OwnedHeroes.h"
#include "Vocabulary.h"

#include <fmt/format.h>

namespace rehearsal {

namespace {

// The function for the slots is a parameter, so the team and the bond slots share this code.
std::string kindsIn(uint32_t (*heroIn)(int slot), int slots)
{
    std::vector<int> kinds;
    for (int slot = 0; slot < slots; ++slot) {
        // An empty slot gives 0 instead of being left out, so the position in the list remains the
        // slot: in 122,0,35 the hero 35 is in slot 2.
        const T_HeroInfo* kind = kindOfHero(heroIn(slot));
        kinds.push_back(kind ? kind->ID : 0);
    }
    return fmt::format("{}", fmt::join(kinds, ","));
}

const Value values[] = {
    {"team", "the kinds in the main slots, like 122,32,35,38", [] { return kindsIn(teamHero, CPlayer::kMainSlots); }},
    {"bondslots", "the same for the six bond slots; 0 is nobody", [] { return kindsIn(bondHero, 6); }},
};

} // namespace

} // namespace rehearsal
