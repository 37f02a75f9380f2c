/*
 * Builds the bond view of the formation screen and fills it from the player's heroes. The page is
 * laid out once on creation, with six slot buttons that report their number through the given
 * callback. After that, refresh reads the bond slots and the main slots anew, so it has to run
 * whenever either may have changed.
 */
#include "FetterPage.h"

#include "HeroPortrait.h"
#include "HeroValues.h"
#include "NineSlice.h"
#include "OwnedHeroes.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextTeamBonds = 40512;

void addHeading(const Page& cell, const std::string& hero)
{
    cell.picture({45, 30}, "new_03/FetterNameSlip.png");
    cell.picture({315, 30}, "new_03/FetterNameSlip.png").flipX();
    cell.text({180, 30}, 40, hero).fit(175).color(kGold);
}

void addBond(const Page& cell, const Bond& bond)
{
    // A complete bond is green in both its name and its text, an incomplete one white.
    const Color color = bond.complete ? kCompleteBond : kWhite;
    cell.panel({180, 39}, "new_ui/btn_17.png", {360, 74});
    cell.picture({180, 62}, "new_ui/TitleInfo_BG.png").scale(1.2f, 0.75f);
    cell.text({180, 62}, 35, bond.name).fit(330).color(color);
    cell.text({180, 26}, 34, bond.resume, {350, 46}, Align::MiddleCenter).color(color);
}

} // namespace

FetterPage* FetterPage::create(const std::function<void(int slot)>& onSlot)
{
    auto* page = makeWithInit<FetterPage>();
    const float extra = GetAdaptiveAddHeight();
    const HubFrame frame(page);
    frame.title(textOf(kTextTeamBonds));
    frame.bottom.panel({320, 448 + extra / 2}, "new_ui/PlayerInfoLvBG.png", {388, 596 + extra});
    // The list grows by all of the extra height, as does the panel behind it, whose centre rises
    // by only half, so its lower edge stays put.
    page->m_FetterView = frame.bottom.list({140, 162}, {360, 538 + extra}, {360, 78});
    frame.top.picture({320, 720}, "new_ui/TitleFloor_BG.png").picture({172, 16}, "new_ui/Fetter_InfoTitle.png");

    for (int slot = 0; slot < std::ssize(page->m_Slots); ++slot) {
        // Slots 0 to 2 run down the left side and 3 to 5 down the right. Without extra height,
        // slot 4 lands at 571, 490.
        const Vec2 at(slot < 3 ? 69 : 571, 680 - (190 + extra / 2) * static_cast<float>(slot % 3));
        const Page button = frame.top.button(at, "new_ui/AddHero_BG.png", [onSlot, slot] { onSlot(slot); }).range(1.2f);
        page->m_Slots[slot] = {button.add({}, HeroPortrait::create(0, {})), button.text({0, -68}, 35).fit(108)};
    }
    return page;
}

void FetterPage::refresh()
{
    _refreshFetterBtnIcon();
    _refreshFetterView();
}

void FetterPage::_refreshFetterBtnIcon()
{
    for (int slot = 0; slot < std::ssize(m_Slots); ++slot) {
        const T_HeroInfo* kind = kindOfHero(bondHero(slot));
        // An empty slot has no kind: its portrait is hidden and its name falls back to text 0.
        m_Slots[slot].portrait->setVisible(kind);
        m_Slots[slot].portrait->setHero(kind ? kind->ID : 0);
        m_Slots[slot].name->setString(textOf(kind ? kind->NameID : 0));
    }
}

void FetterPage::_refreshFetterView()
{
    m_FetterView->clear();
    for (int slot = 0; slot < CPlayer::kMainSlots; ++slot) {
        const T_HeroInfo* kind = kindOfHero(teamHero(slot));
        const std::vector<Bond> bonds = kind ? bondsOf(*kind) : std::vector<Bond>{};
        // An empty slot, or a hero without bonds, adds no heading either.
        if (bonds.empty())
            continue;
        addHeading(Page(this).newCell(m_FetterView),
                   textOf(CStaticDB::Instance()->getHeroNameByFetterID(kind->FetterID)));
        for (const Bond& bond : bonds)
            addBond(Page(this).newCell(m_FetterView), bond);
    }
}
