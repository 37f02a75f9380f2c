/*
 * Shows one owned hero on the advance ladder with the bonus so far and the price of the next step,
 * and sends the request to advance. setTatgetID stores the hero and refreshes the parts, which
 * look the hero up again by its ID; setOfferingsInfo stores the relative to be given and redraws
 * the price. A tap on the ring or on the button leads to the same checks in OnSureBtnClicked, and
 * sentAdvanceMsg sends both IDs once they pass.
 */
#include "HeroAdvance.h"

#include "AdvanceRing.h"
#include "CommonTexts.h"
#include "GrowthParts.h"
#include "HeroPortrait.h"
#include "HeroRecords.h"
#include "Player.h"
#include "RewardSlot.h"
#include "StarRow.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextNextStage = 40256;
constexpr uint16_t kTextStep = 40257;
constexpr uint16_t kTextPrice = 40269;
constexpr uint16_t kTextNextStep = 40356;
constexpr uint16_t kTextFullyAdvanced = 40492;
constexpr uint16_t kTextFirstStage = 40695;
constexpr uint16_t kTextMaterials = 40705;
constexpr uint16_t kTextChoose = 40706;
constexpr uint16_t kTextNone = 40707;
constexpr uint16_t kTextNeedsRelative = 40709;
constexpr uint16_t kTextChooseOffering = 40710;
constexpr uint16_t kTextNoSoulStones = 40711;
constexpr uint16_t kTextNoMaterials = 40762;

/// The bonus panel waits beyond the right edge, with only its tab in sight.
constexpr Vec2 kBonusShut{724, 556};
constexpr Vec2 kBonusOpen{516, 556};

// Empty for a hero that isn't owned as well as for one that advancePrice has no price for, so
// callers need a single check.
std::optional<GrowthPrice> priceFor(uint32_t hero)
{
    const auto owned = findOwnedHero(hero);
    return owned ? advancePrice(*CStaticDB::Instance(), owned->record) : std::nullopt;
}

// Compares the table's basic stats with the bare stats at level 1 and the given advance. With the
// level held at 1, what remains is due to advancing.
HeroStats bonusAt(const T_HeroInfo& kind, uint16_t advance)
{
    return difference({kind.Hp, kind.Attack, kind.Speed}, bareStats(kind.ID, 1, advance));
}

/// A step raises one stat.
std::string gainOfNextStep(const T_HeroInfo& kind, uint16_t advance)
{
    // The difference of two bonuses is what the next step adds. The first body stat that grows
    // makes the text, and without one the text is empty.
    const HeroStats gains = difference(bonusAt(kind, advance), bonusAt(kind, nextAdvance(advance)));
    for (Stat stat : kBodyStats)
        if (gains[stat] > 0)
            return statName(stat) + " " + changeText(stat, gains[stat]);
    return {};
}

} // namespace

bool CHeroAdvance::init()
{
    const Page page(this);
    _createShowInfo(page.area(kKeepCenter, {320, 516}));
    _createDemandInfo(page.area(kKeepBottom));
    _createAttUpInfo(page.area());
    page.backButton(&CHeroAdvance::OnBackBtnClicked);
    return true;
}

void CHeroAdvance::_createShowInfo(const Page& page)
{
    // The sky grows with the extra height of the screen: with none the scale is 610 / 490, about
    // 1.24, and with 98 more points about 1.44.
    page.picture({320, 560}, "new_ui/Sky.jpg").scale((610 + GetAdaptiveAddHeight()) / 490);
    m_Ring = page.add({}, AdvanceRing::create([this] { OnSureBtnClicked(); }));
    m_Figure = page.picture({320, 540}).scale(kLargeFigure);
    m_Name = page.text({320, 366}, 39).fit(150);
    m_Stars = page.add({320, 334}, StarRow::create(25, 0.66f));
}

void CHeroAdvance::_createDemandInfo(const Page& page)
{
    page.panel({320, 222}, "new_ui/AchievementBG.png", {640, 176});
    m_FullyAdvanced = page.text({320, 226}, 43, textOf(kTextFullyAdvanced)).color(kGold);
    const Page demand = page.group();
    m_Demand = demand.node();
    // The price has its own group within the demand, because showPrice empties it on each redraw
    // while the button beside it must stay.
    m_Price = demand.group();
    m_SureBtn = demand.button({545, 180}, "new_ui/btn_6.png", &CHeroAdvance::OnSureBtnClicked)
                    .caption(textOf(kTextNextStep), 39);
}

void CHeroAdvance::_createAttUpInfo(const Page& page)
{
    // The whole panel is the button, so its tab opens it while shut and a tap anywhere on it shuts
    // it again.
    const auto panel =
        page.button(kBonusShut, "new_ui/AttUpInfoBg.png", &CHeroAdvance::OnAttUpInfoBgClicked).noEffect();
    m_Bonus = panel;
    panel.picture({-101, 0}, "new_ui/TextIcon_14.png");
    m_Arrows = {panel.picture({-102, 64}, "new_ui/MoveArrow.png"), panel.picture({-102, -64}, "new_ui/MoveArrow.png")};
    m_Stage = panel.text({-80, 62}, 37).leftEnd().fit(96);
    m_Step = panel.text({104, 62}, 37).rightEnd().fit(80);
    for (Stat stat : kBodyStats)
        m_BonusLines[stat] = panel.add(Vec2(12, 20 - 40 * stat), StatLine::create(stat, 194));
}

void CHeroAdvance::onShow(unsigned)
{
    m_Ring->setTurning(true);
}

void CHeroAdvance::onHide()
{
    // Hiding stops the spins and shuts the bonus panel, so the next showing begins with the panel
    // at the edge.
    m_Ring->setTurning(false);
    _actionAttInfoBg(false);
}

// What is shown

void CHeroAdvance::setTatgetID(uint32_t hero)
{
    // The target must be stored before the refreshes, as they read m_Target and not the parameter.
    m_Target = hero;
    refreshShowInfo();
    refreshAttUpInfo();
    refreshDemandInfo();
}

void CHeroAdvance::refreshShowInfo()
{
    const auto hero = findOwnedHero(m_Target);
    if (!hero)
        return;
    const uint16_t advance = hero->record.advance;
    setIcon(m_Figure, Icon::HeroDisplay, hero->kind.ID);
    SetHeroNameWithAdvance(m_Name, textOf(hero->kind.NameID), advance);
    m_Stars->setStars(hero->kind.Star);
    m_Ring->setStep(advanceStep(advance), gainOfNextStep(hero->kind, advance));
    // Below the last step the button names the next step; on the last one, with all nine points
    // reached, it names the next stage.
    m_SureBtn->caption()->setString(textOf(advanceStep(advance) < kLastAdvanceStep ? kTextNextStep : kTextNextStage));
}

void CHeroAdvance::refreshAttUpInfo()
{
    const auto hero = findOwnedHero(m_Target);
    if (!hero)
        return;
    const uint16_t advance = hero->record.advance;
    // The names of the stages are consecutive texts: stage 0 is 40695 and stage 2 is 40697.
    m_Stage->setString(textOf(kTextFirstStage + advanceStage(advance)));
    m_Step->setString(formatText(kTextStep, advanceStep(advance)));
    const HeroStats bonus = bonusAt(hero->kind, advance);
    for (Stat stat : kBodyStats)
        m_BonusLines[stat]->setBonus(bonus[stat]);
}

// Hero 0 stands for no offering chosen. The price is worked out for m_Target, so the target has to
// be set first. Either the demand or the note that the hero is fully advanced is visible, never
// both.
void CHeroAdvance::setOfferingsInfo(uint32_t hero)
{
    m_Offering = hero;
    const auto price = priceFor(m_Target);
    m_Demand->setVisible(price.has_value());
    m_FullyAdvanced->setVisible(!price);
    if (price)
        showPrice(*price);
}

void CHeroAdvance::showPrice(const GrowthPrice& price)
{
    const CPlayer& player = *CPlayer::Instance();
    m_Price->removeAllChildren();
    const Page page(this, m_Price);

    page.text({28, 276}, 37, textOf(price.needsOffering ? kTextNeedsRelative : kTextMaterials)).leftEnd().fit(356);
    // The slots stand 90 points apart, and place ends one beyond the last material. With two
    // materials at x = 68 and 158, the offering goes to 248.
    Vec2 place{68, 206};
    for (const GrowthPrice::Material& material : price.materials) {
        explainOnHold(addMaterialSlot(page, place, material), material.item);
        place.x += 90;
    }
    if (price.needsOffering)
        addOfferingSlot(page, place);

    page.text({468, 234}, 35, textOf(kTextPrice)).rightEnd().fit(76);
    // Without a price in soul stones the gold price is shown and the method ends. Otherwise the
    // soul stones take its place, with a second row above for how many the player owns.
    if (price.soul == 0)
        return addPrice(page, {547, 234}, Reward::Gold, price.gold, player.getGold());
    addPrice(page, {547, 234}, Reward::SoulStones, price.soul, player.getSoul());
    page.text({468, 275}, 35, textOf(kTextOwned)).rightEnd().fit(76);
    page.amount({547, 275}, Reward::SoulStones)->setNumber(player.getSoul());
}

void CHeroAdvance::addOfferingSlot(const Page& page, Vec2 at)
{
    const auto slot = page.button(at, "new_ui/AddHero_BG.png", &CHeroAdvance::OnDemandItemBgBtnClicked).scale(0.82f);
    // An offering that can't be found among the owned heroes counts as not chosen, and the slot
    // then says whether there is a relative to choose at all.
    if (const auto offering = findOwnedHero(m_Offering)) {
        slot.add({}, HeroPortrait::create(offering->kind.ID, {})).scale(0.94f);
        return;
    }
    const bool hasRelative = CPlayer::Instance()->getCommonHeroNum(m_Target) > 0;
    slot.text({0, -39}, 41, textOf(hasRelative ? kTextChoose : kTextNone)).color(hasRelative ? kWhite : kCoral).fit(98);
}

void CHeroAdvance::_actionAttInfoBg(bool open)
{
    m_BonusOpen = open;
    // Taps in quick succession would otherwise leave two moves running towards opposite ends.
    m_Bonus->stopAllActions();
    m_Bonus->run(moveTo(0.1f, open ? kBonusOpen : kBonusShut));
    for (Node* arrow : m_Arrows)
        arrow->setRotation(open ? 180 : 0);
}

// The buttons

void CHeroAdvance::OnSureBtnClicked()
{
    playClick();
    // The price is worked out anew at the tap, so the checks don't depend on what was last drawn.
    // They run in a fixed order of gold, soul stones, offering and materials, and the first that
    // fails ends the attempt.
    const auto price = priceFor(m_Target);
    if (!price || !checkFunds(Currency::Gold, price->gold))
        return;
    if (CPlayer::Instance()->getSoul() < price->soul)
        return openTip(kTextNoSoulStones);
    if (price->needsOffering && m_Offering == 0)
        return openTip(kTextChooseOffering);
    if (!hasMaterials(*price))
        return openTip(kTextNoMaterials, kTipItemLack);
    sentAdvanceMsg();
}

void CHeroAdvance::sentAdvanceMsg()
{
    // m_Taps decides whether the request goes out. materialId is 0 as long as no offering is
    // chosen.
    if (m_Taps.passes())
        sendAndWait(MSG_REQUEST_ADVANCE_HERO{.heroId = m_Target, .materialId = m_Offering});
}

void CHeroAdvance::OnDemandItemBgBtnClicked()
{
    // This is the same count that addOfferingSlot words its slot by, so a slot that invites a
    // choice leads to the list and one that says none gives a tip.
    if (CPlayer::Instance()->getCommonHeroNum(m_Target) > 0)
        turnToHeroList(kHeroListAdvanceOfferings);
    else
        floatTip(kTextNoSuitableHero);
}

void CHeroAdvance::OnAttUpInfoBgClicked()
{
    playClick();
    _actionAttInfoBg(!m_BonusOpen);
}

void CHeroAdvance::OnBackBtnClicked()
{
    playClick();
    // A player who came from the hero list gets it back in the state for picking a hero to
    // advance.
    turnBackFrom(m_Target, kHeroListAdvanceTarget);
}
