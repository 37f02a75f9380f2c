/*
 * Makes reward slots and leads from rewards to more detail: a bubble while an item is held, or the
 * page of a hero. `addRewardSlot` adds a hero's frame or an item's hold handler, then has
 * `showReward` fill the icon and label. `openHeroPage` hides its pop-up before `turnToPageOfKind`
 * switches the menu.
 */
#include "RewardSlot.h"

#include "Fittings.h"
#include "ScreenHelpers.h"
#include "hub_events.h"

using namespace engine;

void explainOnHold(CZRLayer* widget, uint16_t item)
{
    const auto open = [item](CZRLayer* held) {
        playClick();
        const Vec2 finger = held->getTouch()->location;
        ShellLink::get().openItemBubble(item, finger.x, finger.y);
    };
    Placed(widget, widget).onHold(open, [] { ShellLink::get().closeItemBubble(); });
}

void turnToPageOfKind(uint16_t baseId, E_HeroInfoEnter from)
{
    // The page is created before it is sent its entry state and hero, and is turned to only once
    // both are set.
    MainMenuEvents::get().createChildLayer(kMainLayerHeroInfo);
    HeroInfoEvents::get().SetEnterState(from);
    HeroInfoEvents::get().initHeroInfoByBaseId(baseId);
    turnTo(kMainLayerHeroInfo);
}

void openHeroPage(uint16_t baseId, E_Popup popup, E_HeroInfoEnter from)
{
    playClick();
    ShellLink::get().setPopupShow(popup, false);
    turnToPageOfKind(baseId, from);
}

Placed<CZRButton> addRewardSlot(const Page& page, Vec2 at, Reward reward, uint16_t id)
{
    const auto slot = page.rowButton(at, "new_ui/ActiveAwardItemBG.png");
    if (reward == Reward::Hero)
        setIcon(slot, Icon::HeroFrame, id);
    else if (reward == Reward::Item)
        explainOnHold(slot, id);
    const auto icon = addRewardIcon(slot, {});
    showReward(icon, slot.text({0, -58}, 34, {}, {106, 0}, Align::TopCenter).anchor({0.5f, 1}), reward, id);
    return slot;
}
