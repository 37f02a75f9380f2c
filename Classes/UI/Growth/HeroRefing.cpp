/*
 * Builds the refining screen and mirrors the hero list's selection on its tables. The screen keeps
 * no selection of its own: refreshSecIcons asks the list again each time and fills the slots in
 * the order of the selection. Whatever changes the selection must therefore be followed by a
 * refresh, as the auto button does itself and onShow does on the way back from the list. init has
 * to come first, since the refresh uses the slots, the yield label and the auto button without
 * checking them.
 */
#include "HeroRefing.h"

#include "CommonTexts.h"
#include "GrowthParts.h"
#include "HeroList.h"
#include "MainMenu.h"
#include "Random.h"
#include "Shell.h"
#include "StarRow.h"
#include "Toolkit.h"
#include "shop_events.h"

namespace {

constexpr uint16_t kTextRefineTreasure = 40688;
constexpr uint16_t kTextRefineGoodHero = 40233;

struct Table {
    Vec2 place;
    float scale;
    /// The big one has 3.
    int z;
};

// The order is the order of filling: the first chosen hero lies on the table at 490, 320. If
// kMostRefinedHeroes grows, a new entry is needed here, or the added table gets scale 0.
constexpr Table kTables[kMostRefinedHeroes] = {
    {{490, 320}, 1, 3}, {{150, 345}, 0.9f, 3}, {{88, 575}, 0.8f, 2}, {{305, 672}, 0.7f, 2}, {{548, 610}, 0.75f, 2}};

/// Each table has a beat of its own.
Action floating()
{
    Random& random = Random::shared();
    const float height = random.between(9, 19);
    return sway(random.between(1.12f, 1.72f), {0, height});
}

} // namespace

bool HeroRefing::init()
{
    const Page page(this);
    page.picture({320, 480}, "new_ui/RefingBuleBg.jpg").keep(kKeepCenter, kKeepCenter);
    _createRefingMatInfo(page.area(kKeepCenter, {320, 470}));

    const HubFrame frame(this);
    m_AutoBtn = frame.bottom.button({112, 170}, "new_ui/RefingAutoSel.png", &HeroRefing::_onAutoAddHeroBtnClicked);
    frame.bottom.button({528, 170}, "new_ui/NormalRefingbtn.png", &HeroRefing::_onNormalRefingBtnClicked);
    frame.top.button({578, 810}, "new_ui/MysteryShop.png", &HeroRefing::_onGotoMysteryShopBtnClicked);
    page.backButton(&HeroRefing::_onBackBtnClicked);
    return true;
}

void HeroRefing::_createRefingMatInfo(const Page& page)
{
    const Page big = page.picture({320, 450}, "new_ui/BigTable.png").z(3).run(floating());
    big.picture({210, 262}, "new_ui/RefingBallSel.png").scale(1.3f);
    big.picture({210, 266}, "new_ui/godjade.png").scale(1.2f);
    m_Yield = big.text({210, 220}, 44).color(kMint);

    for (size_t i = 0; i < m_Slots.size(); ++i) {
        const auto& [place, scale, z] = kTables[i];
        const Page table = page.picture(place, "new_ui/SmallTable.png").scale(scale).z(z).run(floating());
        // Glow, ball and stars hang under the table, so they share its scale and its sway.
        const Page stand = table.group({90, 176});
        // The order must follow the fields of Slot: glow, ball, stars.
        m_Slots[i] = {stand.picture({}, "new_ui/RefingBallSel.png")
                          .run(forever(sequence(scaleTo(0.1f, 1.6f), scaleTo(0.8f, 1.3f)))),
                      stand.button({}, "new_ui/RefingBall.png", &HeroRefing::_onAddHeroBtnClicked).range(1.3f),
                      stand.add({0, -46}, StarRow::create(23, 0.7f))};
    }
}

void HeroRefing::refreshSecIcons()
{
    const auto chosen = heroList().selectedHeroes();
    for (size_t i = 0; i < m_Slots.size(); ++i) {
        // Slots beyond the selection ask for hero 0 and are emptied. With two heroes chosen, slots
        // 0 and 1 are filled and the others go back to the plain ball.
        const auto hero = findOwnedHero(i < chosen.size() ? chosen[i] : 0);
        setSecIcon(m_Slots[i], hero ? &hero->kind : nullptr);
    }
    m_Yield->setString(chosen.empty() ? "" : fmt::format("+{}", heroList().yieldOfSelected()));
    m_AutoBtn->setNormalStateTexName(chosen.empty() ? "new_ui/RefingAutoSel.png" : "new_ui/AutoElse.png");
}

void HeroRefing::setSecIcon(const Slot& slot, const T_HeroInfo* kind)
{
    // The pulsing glow marks a free slot, so it shows when there is no hero.
    slot.glow->setVisible(!kind);
    slot.ball->setNormalStateTexName(kind ? iconName(Icon::HeroCircle, kind->ID) : "new_ui/RefingBall.png");
    slot.stars->setStars(kind ? kind->Star : 0);
}

void HeroRefing::_onAddHeroBtnClicked()
{
    playClick();
    turnToHeroList(kHeroListSacrifice);
}

void HeroRefing::_onAutoAddHeroBtnClicked()
{
    playClick();
    heroList().ExtrangeGroup();
    refreshSecIcons();
    // Asked after the automatic choice, since an empty selection at this point means that it found
    // nobody.
    if (heroList().selectedHeroes().empty())
        openTip(kTextNoSuitableHero);
}

void HeroRefing::_onNormalRefingBtnClicked()
{
    playClick();
    // The first match decides: a selection that meets both conditions gets the treasure tip alone.
    // The request goes out directly when neither applies.
    if (heroList().IsHaveGoldHero())
        openTip(kTextRefineTreasure, kTipRefining);
    else if (heroList().isHaveGoodHero())
        openTip(kTextRefineGoodHero, kTipRefining);
    else
        heroList().sendRefingMsg();
}

void HeroRefing::_onGotoMysteryShopBtnClicked()
{
    playClick();
    mainMenu()->actionMainBtn(MainMenuEvents::kShop);
    ShopMainEvents::get().ChangeShopTitleState(ShopMainEvents::kMysteryShop);
}

void HeroRefing::_onBackBtnClicked()
{
    playClick();
    // Any other enter state leads to the browsing list. The state stays as SetEnterState last left
    // it, so whoever opens this screen has to set it.
    if (m_EnterState != kFromMysteryShop)
        return turnToHeroList(kHeroListBrowse);
    mainMenu()->actionMainBtn(MainMenuEvents::kShop);
    ShopMainEvents::get().setShopType(ShopMainEvents::kMysteryShop);
}
