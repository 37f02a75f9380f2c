#pragma once

#include "SwipeLayer.h"

#include <array>
#include <functional>

namespace engine {
class Sprite;
}

/// The four heroes of the team on a ring that is seen from the front, and that a finger turns.
class HeroRing : public SwipeLayer {
public:
    static constexpr int kCards = 4;

    struct Place {
        engine::Vec2 position;
        float scale;
        uint8_t light;
        bool inFrontHalf;
    };

    /// Where a card stands that has come so many points round from the front, rightwards.
    static Place placeAt(float way);

    /// `onTurned` hears which slot a finger has brought to the front.
    static HeroRing* create(std::function<void(int slot)> onTurned);

    /// Kind 0 leaves the card empty.
    void setHero(int slot, uint16_t baseId);
    void turnTo(int slot);
    /// Lets a hero of the former kind leap off the card, and the present one drop onto it.
    void showArrival(int slot, uint16_t former);

private:
    struct Card {
        engine::Node* holder = nullptr;
        engine::Sprite* table = nullptr;
        engine::Sprite* shadow = nullptr;
        engine::Sprite* figure = nullptr;
        uint16_t hero = 0;
    };

    static void dress(const Card& card, uint16_t baseId);
    void setTurn(float turn);
    void stopBobbing();

    bool takesFingerAt(engine::Vec2) const override;
    void follow(float way) override;
    void letGo(int flick) override;

    std::function<void(int slot)> m_OnTurned;
    std::array<Card, kCards> m_Cards;
    int m_Front = 0;
    /// How far slot 0 has come round from the front.
    float m_Turn = 0;
};
