#pragma once

#include "PveBattle.h"

#include <array>
#include <optional>

namespace engine {
class Node;
class Sprite;
} // namespace engine
class CZRButton;

/// A fallen hero lies on the field as a button, which offers to bring it back.
class HeroRevival {
public:
    explicit HeroRevival(engine::Node& layer);

    void setHeroReviveBtnIcon(uint8_t slot, uint16_t heroBaseId, float scale);
    void showHeroReviveBtn(uint8_t slot);
    void hideHeroReviveBtn(uint8_t slot);

    /// Names the price, or says that the limit is reached. Nothing happens while that hero can't be revived.
    void offerRevive(uint8_t slot);
    /// Whether the player has yet to answer an offer, or the server the player's request.
    bool isUndecided() const;
    /// The player has agreed to the offer.
    void sendHeroReviveMsg();
    void callHeroReviveSuccessClue(uint8_t slot, int price, bool forGold);

private:
    std::array<CZRButton*, kHeroSlots> m_Buttons = {};
    std::array<engine::Sprite*, kHeroSlots> m_ReviveIcon = {};
    std::optional<ReviveOffer> m_Offer;
};
