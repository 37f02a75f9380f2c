// What the hero list does with the heroes that were chosen in it.

#include "HeroList.h"

#include "GrowthRules.h"
#include "HeroListModes.h"
#include "HeroRecords.h"
#include "OwnedHeroes.h"
#include "ScreenHelpers.h"
#include "Texts.h"
#include "growth_events.h"
#include "hub_events.h"

#include <algorithm>

namespace {

constexpr uint16_t kTextChangeRefused = 40137;
constexpr uint16_t kTextSellGoodHero = 40210;
constexpr uint16_t kTextSellFoodHero = 40552;
constexpr uint16_t kTextNobodyChosen = 40555;
constexpr uint16_t kTextEmptyBondSlot = 40566;

/// Writes as many heroes as the request has room for, and answers how many that were.
template <size_t Room>
uint8_t writeHeroes(std::array<le<uint32_t>, Room>& slots, std::span<const uint32_t> heroes)
{
    // Heroes beyond `Room` are left out: of 7 heroes for 5 slots the first 5 are written, and the
    // answer is 5.
    const size_t count = std::min(heroes.size(), Room);
    std::copy_n(heroes.begin(), count, slots.begin());
    return static_cast<uint8_t>(count);
}

} // namespace

// Ticking

void CHeroList::tick(uint32_t hero)
{
    // `toggle` answers 0 when the tick was changed, otherwise the id of the text that says why
    // not, with the limit to fill in.
    if (const uint16_t refusal = m_Selection.toggle(hero, target()))
        openTip(formatText(refusal, m_Selection.limit()));
    showState();
}

void CHeroList::delSel()
{
    m_Selection.clear();
    showState();
}

void CHeroList::autoSel(uint8_t state)
{
    // A caller may ask for food while the list serves another purpose. The state is changed first
    // and the list rebuilt, because `autoSelect` picks from `m_DisplayIDs`, which would otherwise
    // still hold the old state's heroes.
    if (state == kHeroListIntensify && m_Selection.purpose() != Ticking::Feeding) {
        setHeroListState(kHeroListIntensify);
        initListInfo();
    }
    m_Selection.autoSelect(m_DisplayIDs, target());
    showState();
}

void CHeroList::ExtrangeGroup()
{
    if (m_Selection.purpose() == Ticking::Refining)
        m_Selection.selectNextGroup(m_DisplayIDs);
    showState();
}

bool CHeroList::isHaveGoodHero() const
{
    return m_Selection.holds(isGoodKind);
}

bool CHeroList::IsHaveGoldHero() const
{
    return m_Selection.holds(isGoldKind);
}

void CHeroList::OnAutoSelBtnClicked()
{
    playClick();
    // `autoSel` adds to what is ticked, so the button clears first and its result does not depend
    // on earlier ticks.
    m_Selection.clear();
    autoSel();
}

void CHeroList::OnAutoSelBtnLongPress()
{
    playClick();
    ShellLink::get().setPopupShow(kPopupSelAuto, true);
}

void CHeroList::OnSureBtnClicked()
{
    playClick();
    m_Selection.purpose() == Ticking::Sale ? OnSellBtnClicked() : leave();
}

void CHeroList::handOverSelection()
{
    if (m_Selection.purpose() == Ticking::Feeding)
        refreshAddOfferingIcon();
    else if (m_Selection.purpose() == Ticking::Refining)
        RefreshAddHeroIcon();
}

// Selling

void CHeroList::OnSellBtnClicked()
{
    // One question at most is asked, and the stars come first: a selection with both a good hero
    // and a cash kind gets the first text. Nothing is sent on these two paths.
    if (isHaveGoodHero())
        openTip(kTextSellGoodHero, kTipSellHero);
    else if (m_Selection.holds(isCashKind))
        openTip(kTextSellFoodHero, kTipSellHero);
    else
        sentSellHeroMsg();
}

void CHeroList::sentSellHeroMsg()
{
    MSG_REQUEST_SELL_HERO request;
    request.count = writeHeroes(request.heroes, m_Selection.heroesFor(Ticking::Sale));
    if (request.count == 0)
        openTip(kTextNobodyChosen);
    else if (sendAndWait(request))
        delSel();
}

// Feeding

void CHeroList::openIntensify(uint32_t hero)
{
    MainMenuEvents::get().createChildLayer(kMainLayerHeroIntensify);
    setHeroListState(kHeroListIntensify);
    // Ticks from an earlier feeding serve the same purpose and would survive the change of state,
    // so they are cleared here.
    m_Selection.clear();
    // In this state `target()` asks the level-up screen, so the hero must be set there before
    // `initListInfo` builds the list around it.
    HeroIntensifyEvents::get().setTargetID(hero);
    HeroIntensifyEvents::get().refreshIntensifytargetInfo();
    turnTo(kMainLayerHeroIntensify);
    initListInfo();
}

void CHeroList::refreshAddOfferingIcon()
{
    HeroIntensifyEvents::get().refreshIntensifyOfferingsInfo();
}

void CHeroList::sentIntensifyMsg()
{
    MSG_REQUEST_DEVOUR_HERO request{.heroId = target(), .autoSelected = HeroIntensifyEvents::get().isAutoAdd()};
    request.count = writeHeroes(request.materials, m_Selection.heroesFor(Ticking::Feeding));
    // The price follows from the experience that the selection yields. Funds are checked only if
    // there is something to feed, and the ticks stay after sending.
    if (request.count > 0 && checkFunds(Currency::Gold, feedingPrice(yieldOfSelected())))
        sendAndWait(request);
}

// Refining

void CHeroList::RefreshAddHeroIcon()
{
    HeroRefingEvents::get().refreshSecIcons();
}

void CHeroList::sendRefingMsg()
{
    MSG_REQUEST_SACRIFICE_HERO request;
    request.count = writeHeroes(request.heroes, m_Selection.heroesFor(Ticking::Refining));
    if (request.count == 0 || !sendAndWait(request))
        return;
    // Read before `delSel`, which empties the selection that the yield is counted from.
    m_TemplesStone = static_cast<uint16_t>(m_Selection.yield());
    m_Selection.forgetGroups();
    delSel();
}

// Bond slots

void CHeroList::_onFetterCancleBtnClicked()
{
    openTip(kTextEmptyBondSlot, kTipFetterCancel);
}

void CHeroList::sendFetterFormation(uint32_t hero)
{
    const CPlayer& player = *CPlayer::Instance();
    // The button's tag counts from the first bond slot, while junior places count the main slots
    // too. Tag 2 means place `kMainSlots + 2`, which is index 2 in the request.
    const auto chosen = static_cast<uint8_t>(CPlayer::kMainSlots + HeroMenuEvents::get().getFetterBtnTag());
    MSG_REQUEST_EXTRA_JUNIOR_FORMATION request{.formation = player.getCurHeroFormation()};
    // The request carries all bond slots, so the ones that do not change are filled with their
    // present heroes.
    for (uint8_t place = CPlayer::kMainSlots; place < CPlayer::kJuniorSlots; ++place)
        request.heroes[place - CPlayer::kMainSlots] =
            place == chosen ? hero : player.getJuniorID(request.formation, place);
    // The player's own data stays as it is until the reply; only what `callFetterFormationReply`
    // needs to apply the change is kept.
    if (sendAndWait(request))
        m_FetterChange = {request.formation, chosen, hero};
}

void CHeroList::callFetterFormationReply(bool accepted)
{
    // Taken out whatever the answer is, so a refused change cannot be applied by a later reply.
    const auto change = std::exchange(m_FetterChange, std::nullopt);
    if (!accepted)
        return openTip(kTextChangeRefused);
    if (!change)
        return;
    // Stored first, so that the refresh already finds the new hero in the slot.
    CPlayer::Instance()->setJuniorFormaiton(change->formation, change->place, change->hero);
    HeroMenuEvents::get().refreshFetterInfo();
    turnTo(kMainLayerHeroMenu);
}
