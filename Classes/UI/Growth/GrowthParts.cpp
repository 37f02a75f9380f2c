/*
 * Helpers that the growth screens share for checking and drawing prices and for leaving a screen.
 * The check and the drawing of a material both go through hasMaterial, so a slot is greyed exactly
 * when hasMaterials would fail on it.
 */
#include "GrowthParts.h"

#include "Fittings.h"
#include "HeroList.h"
#include "MainMenu.h"
#include "Player.h"
#include "Shell.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextMissing = 40560;

} // namespace

CHeroList& heroList()
{
    return *mainMenu()->getHeroList();
}

bool hasMaterial(const GrowthPrice::Material& material)
{
    return CPlayer::Instance()->getItemNums(material.item) >= material.count;
}

bool hasMaterials(const GrowthPrice& price)
{
    // A price without materials passes, since all_of is true for an empty list.
    return std::ranges::all_of(price.materials, hasMaterial);
}

Placed<CZRButton> addMaterialSlot(const Page& page, Vec2 at, const GrowthPrice::Material& material)
{
    const bool enough = hasMaterial(material);
    const auto counts = fmt::format("{}/{}", CPlayer::Instance()->getItemNums(material.item), material.count);

    const auto slot = page.button(at, "new_ui/HeroIconFrame_1.png").scale(0.76f).noEffect();
    slot.icon({0, 2}, Icon::Item, material.item).color(enough ? kWhite : kGrey);
    slot.text({0, -46}, 43, counts).color(enough ? kWhite : kCoral).fit(100);
    slot.text({0, 46}, 39, textOf(kTextMissing)).color(kCoral).fit(96).shown(!enough);
    return slot;
}

void addPrice(const Page& page, Vec2 at, Reward currency, int32_t price, int32_t owned)
{
    // Owning exactly the price counts as enough, as it does for materials in hasMaterial.
    page.amount(at, currency).color(priceColor(owned >= price))->setNumber(price);
}

void turnBackFrom(uint32_t hero, E_HeroListState picker)
{
    // The choice rests on the layer shown before, so the hero matters just for the second way and
    // the picker for the first.
    if (mainMenu()->getLayerBefore() == kMainLayerHeroList)
        turnToHeroList(picker);
    else
        turnToHeroPage(hero);
}
