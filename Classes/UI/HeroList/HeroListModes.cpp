/*
 * Decides, for a state of the hero list, who is offered, who stands in front, which picture lies
 * over a hero and what a tap does. One table row ties a state to small functions of fixed shapes;
 * `heroListMode` finds the row, and `listedHeroes` runs its filter and its blocks over the
 * player's heroes. The functions keep nothing between calls: they ask the player's data and the
 * growth screens afresh, so a list is only as current as the call that made it.
 */
#include "HeroListModes.h"

#include "GrowthRules.h"
#include "HeroPicks.h"
#include "OwnedHeroes.h"
#include "Shorthands.h"
#include "growth_events.h"

#include <algorithm>

namespace {

using Candidate = HeroListMode::Candidate;
using Blocks = HeroListMode::Blocks;

// The hero whom the state is about

uint32_t levelling()
{
    return HeroIntensifyEvents::get().getTargetID();
}

uint32_t advancing()
{
    return HeroAdvanceEvents::get().getTargetID();
}

uint32_t bondSlot()
{
    return bondHero(HeroMenuEvents::get().getFetterBtnTag());
}

uint32_t mainSlot()
{
    return teamHero(HeroMenuEvents::get().getDisPetIdx());
}

// Who is offered. Where heroes are given away, the locked ones stay out of sight.

bool anybody(const Candidate&)
{
    return true;
}

bool spare(const Candidate& one)
{
    return mayBeGivenAway(one.hero.id);
}

bool fighters(const Candidate& one)
{
    return !isGoldKind(one.kind) && !isCashKind(one.kind);
}

bool refinable(const Candidate& one)
{
    return canBeRefined(one.kind) && !player().isHeroLock(one.hero.id);
}

bool advanceable(const Candidate& one)
{
    return fighters(one) && one.kind.Star >= kLeastStarsToAdvance;
}

bool twins(const Candidate& one)
{
    // Without a target of a known kind, any hero who is not locked is offered. With one, only
    // heroes who share its `FetterID` remain, and the target itself is left out.
    const T_HeroInfo* target = kindOfHero(one.target);
    return !player().isHeroLock(one.hero.id) &&
           (!target || (one.hero.id != one.target && one.kind.FetterID == target->FetterID));
}

bool belowCap(const Candidate& one)
{
    return !isAtLevelCap(tables(), one.hero);
}

bool evolvable(const Candidate& one)
{
    return one.kind.EvolveID != 0;
}

/// Those whom a bond of somebody in the formation names, and those who stand in a bond slot already.
bool bonded(const Candidate& one)
{
    const auto namesIt = [&](const T_Fetters& bond) {
        return std::ranges::count(bond.FetterIDs, one.kind.FetterID) > 0;
    };
    // One fitting bond is enough, so the search stops at the first member who has it. A place
    // without a hero of known kind, or a member without bond data, is passed over.
    for (uint8_t place = 0; place < CPlayer::kJuniorSlots; ++place) {
        const T_HeroInfo* member = kindOfHero(player().getJuniorID(player().getCurHeroFormation(), place));
        const T_Fetters_Info* bonds =
            member ? tables().getFettersInfo(static_cast<uint8_t>(member->FetterID)) : nullptr;
        if (bonds && std::ranges::any_of(bonds->Fetters, namesIt))
            return true;
    }
    return player().isInJuniorFormation(one.hero.id);
}

// Who stands first and last

void addFormation(Blocks& blocks, uint8_t formation)
{
    // Places below `kMainSlots` are read from the main formation, the rest from the junior one.
    // Ids go in unchecked, even repeated ones, because `listedHeroes` drops whoever is not offered
    // or is already placed.
    for (uint8_t place = 0; place < CPlayer::kJuniorSlots; ++place)
        if (place < CPlayer::kMainSlots)
            blocks.pre.push_back(player().getHeroFormation(formation, place));
        else
            blocks.secPre.push_back(player().getJuniorID(formation, place));
}

std::vector<uint32_t> ownedOf(bool (*test)(const T_HeroInfo&))
{
    std::vector<uint32_t> heroes;
    for (const auto& [id, hero] : player().getHeroInfos())
        if (const T_HeroInfo* kind = kindOfHero(id); kind && test(*kind))
            heroes.push_back(id);
    return heroes;
}

Blocks noBlocks()
{
    return {};
}

Blocks teamsFirst()
{
    Blocks blocks;
    // The main heroes of all formations share one block and are sorted together, so a hero of a
    // later formation can stand before one of the first.
    for (uint8_t formation = 0; formation < CPlayer::kFormations; ++formation)
        addFormation(blocks, formation);
    return blocks;
}

Blocks ownTeamFirst()
{
    Blocks blocks;
    addFormation(blocks, player().getCurHeroFormation());
    return blocks;
}

Blocks goldFirst()
{
    return {.pre = ownedOf(isGoldKind)};
}

Blocks foodFirst()
{
    // Gold kinds stay in sight but behind everybody else, whichever way the list is sorted.
    return {.pre = ownedOf(isCashKind), .post = ownedOf(isGoldKind)};
}

// Marks

constexpr std::string_view kInTeam = "new_03/InTeamIcon.png";
constexpr std::string_view kInBond = "new_03/FatterIcon.png";
constexpr std::string_view kInSlot = "new_03/FormationTargetIcon.png";

std::string_view markTeams(uint32_t hero, uint32_t)
{
    if (player().isInFormation(hero))
        return kInTeam;
    return player().isInJuniorFormation(hero) ? kInBond : "";
}

std::string_view markFed(uint32_t hero, uint32_t target)
{
    return hero == target ? "new_03/IntensifyTargetIcon.png" : markTeams(hero, target);
}

std::string_view markOffering(uint32_t hero, uint32_t target)
{
    return hero == HeroAdvanceEvents::get().getOfferingsId() ? "new_03/Hook.png" : markTeams(hero, target);
}

std::string_view markBondSlot(uint32_t hero, uint32_t target)
{
    if (player().isInCurFormation(hero))
        return kInTeam;
    // Past this test the hero is in the current junior formation, so the slot's mark goes only to
    // a target who stands there.
    if (!player().isInJuniorFormation(player().getCurHeroFormation(), hero))
        return {};
    return hero == target ? kInSlot : kInBond;
}

std::string_view markMainSlot(uint32_t hero, uint32_t target)
{
    // Tested first, because a hero who stands in the slot would also pass the formation test below
    // and get the common team mark.
    if (hero == target)
        return kInSlot;
    if (player().isInCurFormation(hero))
        return kInTeam;
    return player().isInJuniorFormation(hero) ? kInBond : "";
}

using enum Ticking;

constexpr E_MainMenuLayer kHome = kMainLayerTeamDisplay;

// clang-format off
constexpr HeroListMode kModes[] = {
    {kHeroListBrowse,             40305, kHome,                   kHeroSortStar,    Nothing,  nullptr,   anybody,     teamsFirst,   markTeams,    pickToLookAt},
    {kHeroListSell,               40310, kMainLayerHeroList,      kHeroSortStarAsc, Sale,     nullptr,   spare,       goldFirst,    markTeams,    nullptr},
    {kHeroListSacrifice,          40227, kMainLayerHeroRefing,    kHeroSortStarAsc, Refining, nullptr,   refinable,   teamsFirst,   markTeams,    nullptr},
    {kHeroListAdvanceTarget,      40256, kHome,                   kHeroSortStar,    Nothing,  nullptr,   advanceable, teamsFirst,   markTeams,    pickToAdvance},
    {kHeroListAdvanceOfferings,   41002, kMainLayerHeroAdvance,   kHeroSortStar,    Nothing,  advancing, twins,       noBlocks,     markOffering, pickAsOffering},
    {kHeroListFosterTarget,       40305, kHome,                   kHeroSortStarAsc, Nothing,  nullptr,   anybody,     teamsFirst,   markTeams,    pickToTrain},
    {kHeroListIntensifyTarget,    40331, kHome,                   kHeroSortStar,    Nothing,  nullptr,   belowCap,    teamsFirst,   markTeams,    pickToLevelUp},
    {kHeroListIntensify,          40331, kHome,                   kHeroSortStarAsc, Feeding,  levelling, spare,       foodFirst,    markFed,      nullptr},
    {kHeroListIntensifyOfferings, 40331, kMainLayerHeroIntensify, kHeroSortStarAsc, Feeding,  levelling, spare,       foodFirst,    markFed,      nullptr},
    {kHeroListFetter,             40530, kMainLayerHeroMenu,      kHeroSortStar,    Nothing,  bondSlot,  bonded,      ownTeamFirst, markBondSlot, pickForBondSlot},
    {kHeroListEvolutionTarget,    40326, kHome,                   kHeroSortStar,    Nothing,  nullptr,   evolvable,   teamsFirst,   markTeams,    pickToEvolve},
    {kHeroListFormationTarget,    60006, kMainLayerHeroMenu,      kHeroSortStar,    Nothing,  mainSlot,  fighters,    ownTeamFirst, markMainSlot, pickForMainSlot},
};
// clang-format on

} // namespace

const HeroListMode& heroListMode(E_HeroListState state)
{
    // A state without a row falls back to the first one, browsing. The rows are constants, so the
    // reference stays valid for good.
    const auto* found = std::ranges::find(kModes, state, &HeroListMode::state);
    return found != std::end(kModes) ? *found : kModes[0];
}

std::vector<uint32_t> listedHeroes(const HeroListMode& mode, E_HeroSortKey key, uint32_t target)
{
    // A set hands the ids out in ascending order. As `sortHeroes` puts the later of two equals
    // first, the higher id leads among equals in the middle block.
    std::set<uint32_t> unplaced;
    for (const auto& [id, hero] : player().getHeroInfos())
        if (const T_HeroInfo* kind = kindOfHero(id); kind && mode.offers({hero, *kind, target}))
            unplaced.insert(id);

    Blocks blocks = mode.blocks();
    // Erasing from `unplaced` both tests and claims a hero: it answers 0 for one who is not
    // offered or was taken before. With {3, 5, 9} unplaced, a `pre` of {5, 5, 8} shrinks to {5}
    // and leaves {3, 9}. The order of the blocks thus settles who gets a hero named in two of
    // them.
    for (std::vector<uint32_t>* block : {&blocks.pre, &blocks.secPre, &blocks.post})
        std::erase_if(*block, [&](uint32_t hero) { return unplaced.erase(hero) == 0; });
    // Must follow the loop above: only now does `unplaced` hold just those whom no block has
    // claimed.
    std::vector<uint32_t> others(unplaced.begin(), unplaced.end());

    std::vector<uint32_t> listed;
    // Sorting block by block keeps the key from moving a hero across a border: the weakest of
    // `pre` still stands before the strongest of the others.
    for (std::vector<uint32_t>* block : {&blocks.pre, &blocks.secPre, &others, &blocks.post}) {
        sortHeroes(*block, key);
        listed.insert(listed.end(), block->begin(), block->end());
    }
    return listed;
}
