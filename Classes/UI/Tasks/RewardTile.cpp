/*
 * Builds a tile once and refills it through `setReward`, which turns the table's reward type into
 * a `Reward` and derives picture, frame and the place of the count from it.
 */
#include "RewardTile.h"

#include "Fittings.h"
#include "Toolkit.h"

namespace {

/// Coins and the like are drawn smaller than heroes and items.
constexpr float kAmountScale = 1.25f;
/// Where a count hides least of a hero or an item.
constexpr float kCountInCorner = 32;

} // namespace

RewardTile* RewardTile::create(Naming naming)
{
    auto* tile = make<RewardTile>();
    const Page page(tile);
    tile->m_Frame = page.picture({});
    tile->m_Icon = addRewardIcon(page, {0, 3});
    tile->m_Count = page.text({0, -33}, 37).fit(88);
    tile->m_Name = page.text({0, -64}, 34).fit(104).shown(naming == kNamed);
    return tile;
}

void RewardTile::setReward(E_Reward_Type source, const T_RewardInfos& reward)
{
    const Reward kind = rewardOf(source, reward.kind);
    m_Name->setString({});
    showReward(m_Icon, m_Name, kind, reward.id);
    // A kind without a picture leaves just the frame and the count.
    m_Icon->setVisible(!rewardPicture(kind, reward.id).empty());
    // For a hero the id picks the frame too; other kinds share one background.
    m_Frame->setPicture(kind == Reward::Hero ? iconName(Icon::HeroFrame, reward.id) : "new_ui/ActiveAwardItemBG.png");
    const bool fillsFrame = kind == Reward::Hero || kind == Reward::Item;
    if (!fillsFrame)
        m_Icon->setScale(kAmountScale);
    m_Count->setPositionX(fillsFrame ? kCountInCorner : 0);
    m_Count->setNumber(reward.count);
}

void RewardTile::greyOut()
{
    constexpr Color kFaded{110, 110, 125};
    m_Icon->setColor(kFaded);
    // `addRewardIcon` put this child under the tag, so the lookup relies on the icon having been
    // made there.
    m_Icon->childByTag(kFragmentMarkTag)->setColor(kFaded);
    m_Count->setColor(kGrey);
    m_Name->setColor(kGrey);
}
