// The screen. What is done with the chosen heroes stands in HeroList_Selection.cpp.

#include "HeroList.h"

#include "CommonTexts.h"
#include "CountBadge.h"
#include "Fittings.h"
#include "FragmentPage.h"
#include "HeroCell.h"
#include "HeroListModes.h"
#include "HeroWays.h"
#include "LongList.h"
#include "MainMenu.h"
#include "OwnedHeroes.h"
#include "Shell.h"
#include "Shorthands.h"
#include "TabBar.h"
#include "TipActions.h"
#include "Toolkit.h"
#include "growth_events.h"

#include <fmt/core.h>

namespace {

// How far the yield moves right to make room for the coin.
constexpr float kCoinWidth = 40;
// showState derives the number of rows from it and fillRow the place of each cell, so both must
// use the same value.
constexpr size_t kColumns = 5;
constexpr int kGuideLevelUpTarget = 13;
constexpr uint8_t kSortCoolDown = 0;

constexpr uint16_t kTextSalePrice = 40009;
constexpr uint16_t kTextExperience = 40010;
constexpr uint16_t kTextChosen = 40052;
constexpr uint16_t kTextHeroesTab = 40306;
constexpr uint16_t kTextSortedBy = 40307;
constexpr uint16_t kTextTraining = 40335;
constexpr uint16_t kTextFragments = 40460;
/// By `Ticking`: the price, the jade, the experience.
constexpr uint16_t kYieldCaptions[] = {0, kTextSalePrice, kTextJade, kTextExperience};

/// A cell for every slot, and for every hero beyond the slots.
size_t heroCellCount()
{
    // With 50 slots and 53 heroes there are 53 cells, so none of the surplus heroes is hidden.
    return static_cast<size_t>(std::max(player().getHeroGrids(), player().getHeroInfoNums()));
}

void placeBehind(Node* value, const CZRLabelFont* caption)
{
    // Measures the caption's present text, so the caption must be set first. A caption at 30 that
    // is 90 wide puts the value at 128.
    value->setPositionX(caption->position().x + caption->textSize().width + 8);
}

} // namespace

bool CHeroList::init()
{
    const HubFrame frame(this);
    buildBottomBand(frame.bottom);
    buildTopBand(frame.top);
    Page(this).backButton(&CHeroList::OnBackBtnClicked);
    return true;
}

void CHeroList::buildTopBand(const Page& top)
{
    // The order must follow Tab, because the handler casts the index of the tab to it.
    const std::array captions{textOf(kTextHeroesTab), textOf(kTextFragments)};
    m_Tabs = top.add({178, 775}, TabBar::create(captions, {.mutesSelected = true}));
    m_Tabs->setChangeHandler([this](int page) { changeSceneState(Tab(page)); });
    m_PatchNum = Page(this, m_Tabs->tab(kFragments)).add({64, 24}, CountBadge::create());
    // Stands where the other tabs stand. showState shows these while browsing and that one while
    // choosing whom to train, so they never overlap.
    m_TrainingTab = top.add({178, 775}, TabBar::create(std::array{textOf(kTextTraining)}, {.mutesSelected = true}));

    const auto modes = top.group();
    m_ModeButtons = modes;
    modes.button({480, 803}, "new_ui/HeroOperation_Sell.png", &CHeroList::OnSellSelBtnClicked)
        .caption(textOf(kTextSell), 37, {0, -25});
    modes.button({580, 803}, "new_ui/HeroOperation_Refing.png", &CHeroList::OnSacrificeSelBtnClicked)
        .caption(textOf(41003), 37, {2, -25});

    const auto heading = top.group();
    m_Heading = heading;
    // Buttons share places: sorting and confirming both stand at 548, and showState picks one by
    // whether the mode ticks heroes.
    const auto addButton = [&](float x, std::string_view picture, uint16_t caption, const WidgetHandler& onClick) {
        return heading.button({x, 718}, picture, textOf(caption), onClick).scale(0.8f);
    };
    heading.picture({179, 719}, "new_ui/HeroListTitle_BG.png");
    m_TitleLabel = heading.text({30, 719}, 37).leftEnd().fit(130);
    m_SortLabel = heading.text({140, 719}, 37).leftEnd().color(kGold).fit(170);
    m_FetterCancelBtn = addButton(420, "new_ui/btn_5.png", 40532, &CHeroList::_onFetterCancleBtnClicked);
    m_SortBtn = addButton(548, "new_ui/btn_6.png", 40006, &CHeroList::OnSortBtnClicked);
    m_AutoSelBtn = addButton(420, "new_ui/btn_5.png", 40309, &CHeroList::OnAutoSelBtnClicked)
                       .on(kLayerEventLongPress, &CHeroList::OnAutoSelBtnLongPress);
    m_SureBtn = addButton(548, "new_ui/btn_6.png", kTextOk, &CHeroList::OnSureBtnClicked);
}

void CHeroList::buildBottomBand(const Page& bottom)
{
    const auto fill = [this](Node* row, size_t index) { fillRow(row, index); };
    m_HeroTable = bottom.add({22, 190}, LongList::create({596, 500 + GetAdaptiveAddHeight()}, 125, fill));
    SetscrollviewEnable(m_HeroTable->table());
    // The middle of the table, which starts at 190 and is 500 high plus the added height: 190 +
    // 250 = 440.
    m_EmptyHint = addEmptyHint(bottom, {320, 440 + GetAdaptiveAddHeight() / 2}, kTextNoSuitableHero);
    m_PatchTable = bottom.add({}, FragmentPage::create());

    bottom.picture({320, 170}, "new_ui/HeroListBaseNum_BG.png");
    m_YieldCaption = bottom.text({30, 170}, 37).leftEnd().fit(340);
    m_Yield = bottom.text({170, 170}, 39).leftEnd().color(kGold).fit(190);
    // The x is a placeholder until _refreshHeroNum sets the coin behind the caption.
    m_Coin = bottom.picture({0, 170}, rewardPicture(Reward::Gold)).leftEnd().scale(0.65f);
    bottom.text({500, 170}, 37, textOf(kTextHeroCount)).rightEnd().fit(110);
    m_HeroNum = bottom.text({612, 170}, 39).rightEnd().fit(104);
}

// The state

const HeroListMode& CHeroList::mode() const
{
    return heroListMode(m_HeroListState);
}

uint32_t CHeroList::target() const
{
    // Not every mode has a target; 0 stands for none.
    return mode().target ? mode().target() : 0;
}

uint16_t CHeroList::getTitleID() const
{
    return mode().titleId;
}

void CHeroList::setHeroListState(E_HeroListState state)
{
    // Set before the purpose, because mode() looks up this very state. Nothing is redrawn here;
    // switchInPlace adds the refresh.
    m_HeroListState = state;
    m_PageIndex = kHeroes;
    m_Selection.setPurpose(mode().ticking);
}

void CHeroList::switchInPlace(E_HeroListState state)
{
    PopupScreen::noteChange(); // the arrow stays, and leads further back
    setHeroListState(state);
    refresh();
}

void CHeroList::onShow(unsigned)
{
    // Order and selection are brought up to date even while the list is hidden. The title, the
    // sliding rows and the guide are left to a visible one.
    initListInfo();
    if (!isVisible())
        return;

    mainMenu()->_setTitle();
    m_HeroTable->slideRowsIn();
    if (m_HeroListState == kHeroListIntensifyTarget)
        popups()->openGuide(kGuideLevelUpTarget);
}

void CHeroList::onHide()
{
    m_PageIndex = kHeroes;
}

void CHeroList::changeSceneState(Tab page)
{
    // The exchange stores the new page and compares the old one, so a second tap on the same tab
    // ends here. Outside browsing the first test already decides, and the page stays untouched.
    if (m_HeroListState != kHeroListBrowse || std::exchange(m_PageIndex, page) == page)
        return;
    showState();
    if (page == kHeroes)
        m_HeroTable->slideRowsIn();
}

void CHeroList::initListInfo()
{
    // Food and heroes to refine are chosen on two screens, and stay so on the way between them.
    if (m_Selection.purpose() == Ticking::Sale)
        m_Selection.clear();
    refreshHeroListInfo();
    // Checks the selection against the list just built, so refreshHeroListInfo has to run before.
    // showState follows last, to draw the ticks that are left.
    if (m_Selection.keepOnly(m_DisplayIDs, target()))
        handOverSelection();
    showState();
}

void CHeroList::resetConnect()
{
    m_Selection.forgetGroups();
    m_Selection.clear();
    initListInfo();
    // Hands over the emptied selection whatever keepOnly answered, so the screens that show it
    // don't keep the old heroes.
    handOverSelection();
}

void CHeroList::refreshHeroListInfo()
{
    m_DisplayIDs = listedHeroes(mode(), getSortOfState(), target());
    // The old scroll position means nothing in a new order.
    m_HeroTable->scrollTo(0);
}

E_HeroSortKey CHeroList::getSortOfState() const
{
    // A sort key chosen by the player is remembered for each state; until then the mode's own
    // applies.
    const auto chosen = m_SortIDs.find(m_HeroListState);
    return chosen != m_SortIDs.end() ? chosen->second : mode().sortKey;
}

void CHeroList::setSortID(E_HeroSortKey key)
{
    // Choosing the same key again keeps the scroll position.
    if (key == getSortOfState())
        return;
    m_SortIDs[m_HeroListState] = key;
    refreshHeroListInfo();
    showState();
}

void CHeroList::addGirdsNum()
{
    // The rows are refilled first, so that the scrolling reckons with the added slots.
    showState();
    m_HeroTable->scrollTo(1);
}

// What is shown. A hidden list only keeps its order, for the screens that have heroes ticked automatically.

void CHeroList::showState()
{
    if (!isVisible())
        return;

    const bool browsing = m_HeroListState == kHeroListBrowse;
    const bool ticking = mode().ticking != Ticking::Nothing;
    const bool showsHeroes = m_PageIndex == kHeroes;
    m_Tabs->setVisible(browsing);
    m_Tabs->select(m_PageIndex);
    m_TrainingTab->setVisible(m_HeroListState == kHeroListFosterTarget);
    m_ModeButtons->setVisible(browsing && showsHeroes);

    m_Heading->setVisible(showsHeroes);
    m_TitleLabel->setString(textOf(ticking ? kTextChosen : kTextSortedBy));
    // While ticking, this shows chosen and limit, such as "3/10"; otherwise the name of the sort
    // key.
    m_SortLabel->setString(ticking ? fmt::format("{}/{}", getSelectedNums(), m_Selection.limit())
                                   : sortKeyName(getSortOfState()));
    // Follows both texts, since the position depends on the width of the title.
    placeBehind(m_SortLabel, m_TitleLabel);
    m_SortBtn->setVisible(!ticking);
    m_AutoSelBtn->setVisible(ticking);
    m_SureBtn->setVisible(ticking);
    m_FetterCancelBtn->setVisible(m_HeroListState == kHeroListFetter && target() != 0);

    // The cell that buys slots comes last, and an empty row lifts it off the count bar.
    m_HeroTable->refill(heroCellCount() / kColumns + 2);
    m_HeroTable->setVisible(showsHeroes && !m_DisplayIDs.empty());
    m_EmptyHint->setVisible(showsHeroes && m_DisplayIDs.empty());
    m_PatchTable->setVisible(!showsHeroes);
    // Needed on the heroes' page too, because the badge on the other tab counts what can be
    // composed.
    refreshHeroPatchView();
    _refreshHeroNum();
}

void CHeroList::fillRow(Node* row, size_t index)
{
    // Also the place of the cell that buys slots. With 23 cells showState asks for 23 / 5 + 2 = 6
    // rows: place 23 is the fourth cell of row 4, and row 5 stays empty. With 25 cells the
    // purchase opens row 5, and row 6 is the empty one.
    const size_t heroCells = heroCellCount();
    for (size_t column = 0; column < kColumns; ++column) {
        const size_t place = index * kColumns + column;
        // The tag is the column, so a row that is filled again finds its cells and creates none
        // twice.
        HeroCell* cell = row->childByTag<HeroCell>(static_cast<int>(column));
        if (!cell)
            cell = addCell(row, static_cast<int>(column));

        // Places after the purchase are hidden, yet still reset below.
        cell->setVisible(place <= heroCells);
        // A place beyond the listed heroes, or a hero without a kind, falls through to the other
        // looks. With 12 heroes listed and 50 cells, places 12 to 49 are empty slots and 50 is the
        // purchase.
        if (const uint32_t hero = place < m_DisplayIDs.size() ? m_DisplayIDs[place] : 0; kindOfHero(hero))
            cell->showHero(hero, getSortOfState(), mode().mark(hero, target()), m_Selection.contains(hero));
        else if (place == heroCells)
            cell->showPurchase();
        else
            cell->showEmptySlot();
    }
}

HeroCell* CHeroList::addCell(Node* row, int column)
{
    // The tap needs this list, while the other two handlers are static and are passed as they are.
    HeroCell* cell = HeroCell::create({.tap = [this](uint32_t hero) { OnHeroBtnPointClicked(hero); },
                                       .longPress = OnHeroBtnLongPress,
                                       .buySlots = OnAddGirdsBtnPointClicked});
    // Centres lie 116 apart, from 66 in the first column to 530 in the fifth.
    return Page(this, row).add(Vec2(66 + 116 * column, 72), cell).tag(column);
}

void CHeroList::_refreshHeroNum()
{
    // Comes before the placing below, which measures this caption.
    m_YieldCaption->setString(textOf(kYieldCaptions[static_cast<size_t>(mode().ticking)]));
    m_Yield->setVisible(mode().ticking != Ticking::Nothing);
    m_Yield->setNumber(m_Selection.yield());
    m_Coin->setVisible(mode().ticking == Ticking::Sale);
    placeBehind(m_Coin, m_YieldCaption);
    placeBehind(m_Yield, m_YieldCaption);
    // Both were set to the same spot, so the yield makes way when the coin shows: with the coin at
    // 128 it moves to 168.
    if (m_Coin->isVisible())
        m_Yield->setPositionX(m_Yield->position().x + kCoinWidth);
    m_HeroNum->setString(fmt::format("{}/{}", m_DisplayIDs.size(), player().getHeroGrids()));
    // Goes by all owned heroes: 50 in 50 slots stay white, 51 turn coral.
    m_HeroNum->setColor(player().getHeroInfoNums() > player().getHeroGrids() ? kCoral : kWhite);
}

void CHeroList::refreshHeroPatchView()
{
    std::vector<HeroFragments> fragments = ownedFragments();
    // Counted before the vector is moved into the page.
    m_PatchNum->setCount(static_cast<int>(std::ranges::count_if(fragments, &HeroFragments::isComposable)));
    // The hidden page is not refilled; changeSceneState calls showState after switching, which
    // brings it up to date.
    if (m_PageIndex == kFragments)
        m_PatchTable->show(std::move(fragments));
}

// Touches

void CHeroList::OnHeroBtnPointClicked(uint32_t hero)
{
    playGuidedClick();
    // Empty or unknown heroes are ignored. A mode with a pick acts on the hero at once, the others
    // tick it.
    if (kindOfHero(hero))
        mode().pick ? mode().pick(hero, target()) : tick(hero);
}

void CHeroList::OnHeroBtnLongPress(uint32_t hero)
{
    // A long press would lead away from the step that the guide is showing.
    if (isGuideShown())
        return;
    playClick();
    turnToHeroPage(hero);
}

void CHeroList::OnAddGirdsBtnPointClicked()
{
    playClick();
    tip_actions::offerHeroSlots();
}

void CHeroList::OnSellSelBtnClicked()
{
    playClick();
    switchInPlace(kHeroListSell);
}

void CHeroList::OnSacrificeSelBtnClicked()
{
    playClick();
    turnTo(kMainLayerHeroRefing); // the hub puts the list into the state for that
    HeroRefingEvents::get().SetEnterState(HeroRefingEvents::kFromHeroList);
}

void CHeroList::OnSortBtnClicked()
{
    playClick();
    if (stateCenter()->isOperating(kSortCoolDown))
        return floatTip(kTextOneMoment);
    // Registered before the menu opens, so a quick second tap gets the tip instead of another
    // menu.
    stateCenter()->registerOperateFre(kSortCoolDown, 1);
    popups()->openPopup(kPopupSortMenu);
}

void CHeroList::OnBackBtnClicked()
{
    playClick();
    leave();
}

void CHeroList::leave()
{
    // Modes entered from the list itself go back to browsing in place, without a handover. The
    // others turn to their screen first and then pass it the selection.
    if (mode().back == kMainLayerHeroList)
        return switchInPlace(kHeroListBrowse);
    turnTo(mode().back);
    handOverSelection();
}
