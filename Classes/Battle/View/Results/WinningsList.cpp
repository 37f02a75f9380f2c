/*
 * Lays out the won heroes and then the items in a table, and reveals their contents one after the
 * other. `m_Entries` gives each entry its place in the grid as well as its turn in the sequence,
 * so both follow the same order. The panes themselves stand there from the start; only what is in
 * them waits.
 */
#include "WinningsList.h"

#include "Fittings.h"
#include "Fragments.h"
#include "RewardSlot.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "result_screen.h"

namespace {

constexpr int kColumns = 5;
constexpr float kSecondsEach = 0.2f;

/// Fills an entry's empty pane when its time has come.
Page reveal(const Placed<CZRButton>& pane, int index, const std::string& name)
{
    const auto content = pane.group().hidden().scale(1.3f);
    // The entry with index 3 appears after 0.6 seconds, at 1.3 times its size, and then shrinks to
    // normal.
    content.run(sequence(delay(kSecondsEach * static_cast<float>(index)), show(),
                         callWithNode([](Node& node) { playStarBurst(&node, {}); }), scaleTo(0.12f, 1)));
    content.text({0, -57}, 34, name).fit(92);
    return content;
}

} // namespace

WinningsList* WinningsList::create(const Winnings& winnings, std::function<void(uint16_t)> onHero)
{
    auto* list = make<WinningsList>();
    list->m_OnHero = std::move(onHero);
    list->m_GetTable = Page(list).list({60, 183}, {540, 250}, {530, 125});
    list->m_GetTable->setRule(true);

    const CStaticDB& db = *CStaticDB::Instance();
    for (uint16_t hero : winnings.heroes) {
        // Checked before an entry is taken, so an unknown id leaves no gap in the grid and adds
        // nothing to `fillTime`.
        if (db.getHeroInfo(hero))
            list->_addHero(hero);
    }
    for (const Winnings::Pile& pile : winnings.items) {
        if (db.getItemInfo(pile.item))
            list->_addItem(pile);
    }
    return list;
}

float WinningsList::fillTime() const
{
    // With six entries the last has index 5 and starts after 1 second. The lower bound keeps an
    // empty list at 0 instead of a negative delay.
    return kSecondsEach * static_cast<float>(std::max(m_Entries - 1, 0));
}

Placed<CZRButton> WinningsList::_addEntry()
{
    const int index = m_Entries++;
    // Index 7 lands in column 2 of row 1, at x = 260.
    const Vec2 place{60 + 100.f * (index % kColumns), 70};
    return Page(this).cell(m_GetTable, index / kColumns).rowButton(place, "new_ui/ActiveAwardItemBG.png");
}

void WinningsList::_addHero(uint16_t baseId)
{
    const auto pane = _addEntry().on(kLayerEventClick, [this, baseId] { m_OnHero(baseId); });
    // `_addEntry` has already raised the count, so this entry's own index is one less.
    const Page content = reveal(pane, m_Entries - 1, rewardName(Reward::Hero, baseId));
    content.icon({}, Icon::HeroFrame, baseId).scale(0.9f);
    content.icon({}, Icon::HeroHead, baseId).scale(0.9f);
}

void WinningsList::_addItem(const Winnings::Pile& pile)
{
    const auto pane = _addEntry();
    explainOnHold(pane, pile.item);
    const Page content = reveal(pane, m_Entries - 1, rewardName(Reward::Item, pile.item));
    content.icon({}, Icon::ItemFrame, pile.item).scale(0.9f);
    content.picture({}, rewardPicture(Reward::Item, pile.item)).scale(0.9f);
    if (heroOfFragment(pile.item) != 0)
        addFragmentMark(content).scale(0.9f);
    // A single piece carries no number.
    if (pile.count > 1)
        content.text({-12, -28}, 53, std::to_string(pile.count), {100, 30}, Align::Right);
}
