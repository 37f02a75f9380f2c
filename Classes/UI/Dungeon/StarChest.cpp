/*
 * Draws a chest with its reward, its state and the stars it asks for. `create` only lays out the
 * parts, so `setReward` and `setState` both have to be called before the chest shows anything
 * meaningful.
 */
#include "StarChest.h"

#include "Toolkit.h"

StarChest* StarChest::create(std::function<void()> onClaim)
{
    auto* chest = make<StarChest>();
    const Page page(chest);
    chest->m_Frame = page.picture({}, "new_ui/ItemsFrameBG.png").scale(0.7f);
    chest->m_Button = page.button({0, 5}, "new_ui/Icon_Golds.png", std::move(onClaim)).range(1.4f);
    chest->m_Glow = page.picture({}, "new_ui/FrameAnimat_1.png")
                        .run(forever(animate(numberedPictures("new_ui/FrameAnimat_", 1, 16), 0.1f)));
    chest->m_Amount = page.text({0, -22}, 34).fit(64);
    chest->m_ClaimedMark = page.picture({-6, 25}, "new_ui/Receive_Icon.png").scale(0.75f);
    // Has no picture yet; `setState` chooses the full or the empty star.
    chest->m_Star = page.picture({-14, -50}).scale(0.65f);
    chest->m_StarsNeeded = page.text({15, -50}, 35);
    return chest;
}

void StarChest::setReward(Reward reward, int amount, int stars)
{
    m_Button->setNormalStateTexName(rewardPicture(reward));
    m_Amount->setNumber(amount);
    m_StarsNeeded->setNumber(stars);
}

void StarChest::setState(State state)
{
    const bool claimable = state == kClaimable;
    // A claimed chest is as grey and unusable as one out of reach; the claimed mark and the star's
    // picture tell them apart.
    m_Button->setUsable(claimable, {128, 128, 128});
    m_Frame->setColor(claimable ? kWhite : kGrey);
    m_Amount->setColor(claimable ? kWhite : kGrey);
    m_Glow->setVisible(claimable);
    m_ClaimedMark->setVisible(state == kClaimed);
    m_Star->setPicture(state == kOutOfReach ? "new_ui/icon_starEmpty.png" : "new_ui/icon_star.png");
}
