/*
 * Draws goods as a framed icon, names them, and joins both into the left part of a shop row. Items
 * go by their id, and `heroOfFragment` decides whether one gets a hero's frame, the mark and a
 * different name.
 */
#include "GoodsIcon.h"

#include "Fittings.h"
#include "Fragments.h"
#include "RewardSlot.h"
#include "StaticDB.h"
#include "Texts.h"

using namespace engine;

namespace {

constexpr uint16_t kTextFragmentsOf = 41507;

} // namespace

Placed<Layer> addGoodsIcon(const Page& page, Vec2 at, Reward reward, uint16_t id)
{
    const auto icon = page.group(at);
    // An item that the tables don't know ends up here too, with a plain background and no picture.
    if (reward != Reward::Item || !CStaticDB::Instance()->getItemInfo(id)) {
        icon.picture({}, "new_ui/ActiveAwardItemBG.png");
        const auto picture = icon.picture({}, reward == Reward::Item ? "" : rewardPicture(reward));
        // Brings the picture to 64 points across, so one of 128 is halved; the lower bound of 1
        // avoids dividing by zero for an empty one.
        picture.scale(64 / std::max(picture->contentSize().width, 1.0f));
        return icon;
    }

    const uint16_t hero = heroOfFragment(id);
    // A fragment takes the frame of its hero, not of the item.
    hero != 0 ? icon.icon({}, Icon::HeroFrame, hero) : icon.icon({}, Icon::ItemFrame, id);
    icon.icon({}, Icon::Item, id);
    icon.picture({}, kIconGloss);
    if (hero != 0)
        addFragmentMark(icon);
    return icon;
}

std::string goodsName(Reward reward, uint16_t id)
{
    const std::string name = rewardName(reward, id);
    return reward == Reward::Item && heroOfFragment(id) != 0 ? formatText(kTextFragmentsOf, name) : name;
}

void addGoodsOnRow(const Page& row, Reward reward, uint16_t id, int count)
{
    const auto slot = row.rowButton({-244, 0}, "new_ui/ActiveAwardItemBG.png").scale(0.85f);
    if (reward == Reward::Item)
        explainOnHold(slot, id);
    addGoodsIcon(slot, {}, reward, id);
    slot.text({48, -34}, 58, std::to_string(count)).rightEnd().fit(96);
    row.text({-184, 22}, 41, goodsName(reward, id)).leftEnd().fit(320);
}
