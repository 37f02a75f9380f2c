/*
 * Takes a fallen hero from the button on the field to the request that revives it. A tap on that
 * button, or on the dead hero's icon in the menu, leads to offerRevive(), which stores the offer
 * in m_Offer while a tip asks the player. After a yes, sendHeroReviveMsg() takes the offer out
 * again, checks it and sends the request, or revives the hero on the spot in the offline fight. It
 * does nothing unless an offer has been stored first.
 */
#include "HeroRevival.h"

#include "BattleRecords.h"
#include "BattleUI.h"
#include "CommonTexts.h"
#include "CommonTip.h"
#include "HeroRows.h"
#include "PlayerLink.h"
#include "Shell.h"
#include "Toolkit.h"

namespace {

constexpr uint16_t kTextBackForDiamonds = 40544;
constexpr uint16_t kTextTooLittleGold = 40545;
constexpr uint16_t kTextReviveForGold = 40553;
constexpr uint16_t kTextReviveForDiamonds = 40683;
constexpr uint16_t kTextTooFewDiamonds = 40684;
constexpr uint16_t kTextNoMoreGoldRevives = 40745;
constexpr uint16_t kTextNoMoreDiamondRevives = 40746;
constexpr uint16_t kTextBackForGold = 40810;

const std::string& heroName(uint8_t slot)
{
    return textOf(battle().GetHero(slot)->GetInfo()->NameID);
}

/// The player's VIP level sets the limit, and without one there are no revives. The offline fight has no limit.
bool isWithinLimit(const ReviveOffer& offer)
{
    if (ShellLink::get().isBattleTest())
        return true;
    const T_VipInfo* vip = PlayerLink::get().getVipInfo();
    // The comparison is strict because bought counts the revives already made: with goldRevives at
    // 2, offers with 0 and 1 pass, and one with 2 is refused. Gold and diamonds have separate
    // limits.
    return vip && offer.bought < (offer.forGold ? vip->goldRevives : vip->creditRevives);
}

} // namespace

HeroRevival::HeroRevival(Node& layer)
{
    const Page page(&layer);
    for (uint8_t slot = 0; slot < kHeroSlots; ++slot) {
        // Copies the slot, as the loop variable is gone by the time of a tap. It also holds this
        // object, which therefore has to exist as long as the button can be tapped.
        const auto offer = [this, slot] {
            playClick();
            offerRevive(slot);
        };
        m_Buttons[slot] = page.iconButton({}, Icon::HeroCircle, 1, offer).z(kZRevive).rotation(90).hidden();
        m_Buttons[slot]->setHighedEnable(false);
        m_ReviveIcon[slot] = page.picture({}, "HeroReviveIcon.png").z(kZRevive).hidden();
    }
}

void HeroRevival::setHeroReviveBtnIcon(uint8_t slot, uint16_t heroBaseId, float scale)
{
    SetHeroCircleIconBtn(m_Buttons[slot], heroBaseId);
    m_Buttons[slot]->setScale(scale);
    m_Buttons[slot]->setColor(kGrey);
}

void HeroRevival::showHeroReviveBtn(uint8_t slot)
{
    battleUI().getHeroUI(slot)->setVisible(false);
    for (Node* node : std::initializer_list<Node*>{m_Buttons[slot], m_ReviveIcon[slot]}) {
        // The buttons are built without a place of their own, so the hero's position is read from
        // the rules at each showing.
        node->setPosition(toVec(battle().GetHero(slot)->GetPosition()));
        node->setVisible(true);
    }
    // Without this, a repeated call would add a second endless blink to the first.
    m_ReviveIcon[slot]->stopAllActions();
    m_ReviveIcon[slot]->run(forever(blink(0.5f, 1)));
}

void HeroRevival::hideHeroReviveBtn(uint8_t slot)
{
    battleUI().getHeroUI(slot)->setVisible(true);
    m_Buttons[slot]->setVisible(false);
    // The blink never ends by itself, so it is stopped before the icon is hidden.
    m_ReviveIcon[slot]->stopAllActions();
    m_ReviveIcon[slot]->setVisible(false);
}

void HeroRevival::offerRevive(uint8_t slot)
{
    // One accepted revive blocks new offers for all slots, not just for its own.
    if (battle().GetAcceptedRevive())
        return floatTip(kTextOneMoment);
    const std::optional<ReviveOffer> offer = battle().GetReviveOffer(slot);
    if (!offer)
        return;
    if (!isWithinLimit(*offer))
        return floatTip(offer->forGold ? kTextNoMoreGoldRevives : kTextNoMoreDiamondRevives);

    // A newer offer replaces an older one, so the player's answer applies to the latest.
    m_Offer = offer;
    openTip(formatText(offer->forGold ? kTextReviveForGold : kTextReviveForDiamonds, heroName(slot), offer->price,
                       offer->price),
            kTipHeroRevive);
}

bool HeroRevival::isUndecided() const
{
    return popups()->getCommonTip()->asks(kTipHeroRevive) || stateCenter()->isWaitShown();
}

void HeroRevival::sendHeroReviveMsg()
{
    // Emptying m_Offer here means that a second call for the same answer finds nothing to send. It
    // stays empty even if a check below fails, and the player then has to ask for a new offer.
    const std::optional<ReviveOffer> offer = std::exchange(m_Offer, std::nullopt);
    if (!offer)
        return;

    const bool offline = ShellLink::get().isBattleTest();
    if (!offline && !battle().IsHeroCanRevive(*offer))
        return floatTip(offer->forGold ? kTextTooLittleGold : kTextTooFewDiamonds);
    // The rules can still turn the offer down, and then no request goes out.
    if (!battle().AcceptReviveOffer(*offer))
        return;
    // Offline there is no answer to wait for, so the hero is revived at once.
    if (offline)
        return battle().CallHeroRevive();

    // The request carries the same count of earlier revives that the limit was checked against.
    sendAndWait(MSG_REQUEST_RESURGENCE{
        .heroId = battle().GetHero(offer->slot)->GetID(), .withGold = offer->forGold, .revivesBefore = offer->bought});
}

void HeroRevival::callHeroReviveSuccessClue(uint8_t slot, int price, bool forGold)
{
    floatTip(formatText(forGold ? kTextBackForGold : kTextBackForDiamonds, heroName(slot), price));
}
