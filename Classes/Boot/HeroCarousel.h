#pragma once

#include "Layer.h"

#include <array>

namespace engine {
class Sprite;
}

/// Three heroes on three cards, in a design area. A swipe anywhere brings a neighbour to the middle.
class HeroCarousel : public engine::Layer {
public:
    static constexpr int kPlaces = 3;
    using Heroes = std::array<uint16_t, kPlaces>;

    /// The second hero begins in the middle.
    static HeroCarousel* create(Heroes heroes, std::function<void()> onTurn);
    using Layer::init;
    bool init(Heroes heroes);

    /// The index of the hero in the middle.
    int selection() const { return m_Selection; }

    bool onTouchBegan(const engine::Touch& touch) override;
    void onTouchMoved(const engine::Touch& touch) override;
    void onTouchEnded(const engine::Touch&) override;

private:
    int heroAt(int place) const { return (m_Selection + place + kPlaces - 1) % kPlaces; }
    void turn(bool toRight);
    void moveHeroes(int formerSelection);
    void flipCards();
    void dressCard(int place);

    /// By place, from the left.
    std::array<engine::Sprite*, kPlaces> m_Cards{};
    /// By the hero's index.
    std::array<engine::Sprite*, kPlaces> m_Figures{};
    std::function<void()> m_OnTurn;
    int m_Selection = 1;
    bool m_Turning = false;

    float m_FingerX = 0;
    /// The finger's last way to the right; only its direction counts.
    float m_LastMove = 0;
};
