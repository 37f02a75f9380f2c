/*
 * Shows an owned hero beside its next form and sends the request to evolve it. onShow stores the
 * hero's id, and refreshEvolutionInfo looks the hero up anew and redraws both cards, the button
 * and the price. The button only hints at whether the hero is ready: a tap checks level, materials
 * and gold again before anything is sent.
 */
#include "HeroEvolution.h"

#include "EvolutionEff.h"
#include "FormCard.h"
#include "GrowthParts.h"
#include "HeroRecords.h"
#include "Player.h"
#include "Shell.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextTooLow = 40054;
constexpr uint16_t kTextReachCapFirst = 40146;
constexpr uint16_t kTextNoMaterials = 40180;
constexpr uint16_t kTextEvolution = 40327;
constexpr uint16_t kTextEvolve = 40330;
constexpr uint16_t kTextNeedMoreOf = 40562;
constexpr uint16_t kTextPrice = 40596;

} // namespace

bool CHeroEvolution::init()
{
    HubFrame(this).title(textOf(kTextEvolution));
    const Page page = Page(this).area();
    m_Present = page.add({169, 512}, FormCard::create());
    m_Evolved = page.add({471, 512}, FormCard::create());
    page.picture({320, 624}, "new_ui/ArrowIcon.png").run(sway(0.6f, {6, 0}));

    page.panel({320, 214}, "new_ui/IntensifyInfoBG.png", {592, 122});
    page.text({452, 247}, 35, textOf(kTextPrice)).rightEnd().fit(60);
    m_Price = page.group();
    m_EvolveBtn =
        page.button({530, 190}, "new_ui/btn_6.png", textOf(kTextEvolve), &CHeroEvolution::_onEvolutionBtnClicked);
    Page(this).backButton(&CHeroEvolution::_onBackBtnClicked);
    return true;
}

void CHeroEvolution::onShow(unsigned hero)
{
    // Zero keeps the earlier target and leaves the screen as it was drawn.
    if (hero == 0)
        return;
    m_Target = hero;
    refreshEvolutionInfo();
}

void CHeroEvolution::refreshEvolutionInfo()
{
    const CStaticDB& tables = *CStaticDB::Instance();
    const auto hero = findOwnedHero(m_Target);
    if (!hero)
        return;

    // The answer to an evolution may have been lost, and the hero may be in its last form now.
    const T_HeroInfo* next = tables.getHeroInfo(hero->kind.EvolveID);
    m_Present->setForm(hero->kind, hero->record.level);
    // The next form is shown at the level cap, where evolving becomes possible: level 25 under a
    // cap of 40 shows 40. The larger of the two is taken so that a level above the cap isn't shown
    // lowered. Without a next form the hero's own kind fills the card.
    m_Evolved->setForm(next ? *next : hero->kind, std::max(hero->record.level, levelCapOf(tables, hero->record)));
    m_EvolveBtn->setVisible(next);
    showPrice(evolutionPrice(hero->kind));

    // Below the cap the button changes its look and caption but still takes taps, and the handler
    // then explains what is missing.
    const bool ready = isAtLevelCap(tables, hero->record);
    m_Present->setLevelColor(ready ? kWhite : kCoral);
    m_EvolveBtn->setNormalStateTexName(ready ? "new_ui/btn_6.png" : "new_ui/btn_5.png");
    m_EvolveBtn->caption()->setString(textOf(ready ? kTextEvolve : kTextTooLow));
    m_EvolveBtn->caption()->setColor(ready ? kWhite : kCoral);
}

void CHeroEvolution::showPrice(const GrowthPrice& price)
{
    // The price is rebuilt on each refresh, so the old nodes must go first or they would pile up
    // under the new ones.
    m_Price->removeAllChildren();
    const Page page(this, m_Price);
    addPrice(page, {532, 247}, Reward::Gold, price.gold, CPlayer::Instance()->getGold());

    Vec2 place{80, 215};
    for (const GrowthPrice::Material& material : price.materials) {
        const auto slot = addMaterialSlot(page, place, material);
        // Only a material that falls short answers a tap. The item id is captured by value because
        // the price is a temporary that is gone once the refresh returns.
        if (!hasMaterial(material))
            slot.on(kLayerEventUpInside, [this, item = material.item] { _onItemLackBtnClick(item); });
        place.x += 88;
    }
}

void CHeroEvolution::_onEvolutionBtnClicked()
{
    playClick();
    const auto hero = findOwnedHero(m_Target);
    if (!hero)
        return;
    const GrowthPrice price = evolutionPrice(hero->kind);
    // The checks run from level to materials to gold, and the first that fails ends the tap with
    // its own message.
    if (!isAtLevelCap(*CStaticDB::Instance(), hero->record))
        return openTip(kTextReachCapFirst, kTipEvolveToIntensify);
    if (!hasMaterials(price))
        return openTip(kTextNoMaterials);
    if (!checkFunds(Currency::Gold, price.gold))
        return;

    // The effect gets the new form and the player object gets the hero's id before the request
    // goes out, so both are in place when the answer comes.
    popups()->getEvolutionEff()->refreshEvolutionEftInfo(hero->kind.EvolveID);
    CPlayer::Instance()->setTempEvolutionID(m_Target);
    sendAndWait(MSG_REQUEST_EVOLUTION_HERO{.heroId = m_Target});
}

void CHeroEvolution::_onItemLackBtnClick(uint16_t item)
{
    openTip(formatText(kTextNeedMoreOf, rewardName(Reward::Item, item)), kTipItemLack);
}

void CHeroEvolution::_onBackBtnClicked()
{
    playClick();
    turnBackFrom(m_Target, kHeroListEvolutionTarget);
}
