/*
 * Turns three heroes through three fixed places, of which the middle one is the selection. The
 * touch methods remember the finger's last sideways movement, and its end calls turn. That changes
 * m_Selection first, because heroAt derives every place from it, and then moves the figures and
 * flips the cards, which stay where they are. m_Turning refuses another turn until the flip is
 * over.
 */
#include "HeroCarousel.h"

#include "Toolkit.h"

namespace {

struct Place {
    float x;
    float feetY;
    float scale;
    Color light;
};

constexpr int kMiddle = 1;
constexpr Color kShade{100, 100, 100};
constexpr Place kPlaceLooks[] = {{128, 500, 0.8f, kShade}, {320, 420, 1, kWhite}, {512, 500, 0.8f, kShade}};

enum FigureZ { kBehindZ = 1, kLeavingZ, kChosenZ };

constexpr float kMoveSeconds = 0.25f;
constexpr float kHalfFlipSeconds = 0.2f;

} // namespace

HeroCarousel* HeroCarousel::create(Heroes heroes, std::function<void()> onTurn)
{
    auto* carousel = makeWithInit<HeroCarousel>(heroes);
    carousel->m_OnTurn = std::move(onTurn);
    return carousel;
}

bool HeroCarousel::init(Heroes heroes)
{
    const Page page(this);
    for (int place = 0; place < kPlaces; ++place) {
        const Place& look = kPlaceLooks[place];
        m_Cards[place] = page.picture({look.x, 652}).scale(look.scale).z(place == kMiddle ? 0 : -1);
        dressCard(place);
        // Place and hero index agree here because m_Selection begins at 1: heroAt(0) is (1 + 0 +
        // 2) % 3 = 0.
        const auto figure = page.picture({look.x, look.feetY}, fmt::format("new_03/PetSel_{}.png", heroes[place]));
        m_Figures[place] =
            figure.anchor({0.5f, 0}).scale(look.scale).color(look.light).z(place == kMiddle ? kChosenZ : kBehindZ);
    }
    setTouchEnabled(true);
    return true;
}

bool HeroCarousel::onTouchBegan(const Touch& touch)
{
    playClick();
    m_FingerX = touch.location.x;
    m_LastMove = 0;
    return true;
}

void HeroCarousel::onTouchMoved(const Touch& touch)
{
    // A purely vertical move keeps the last direction. From 300 to 280 m_LastMove becomes -20; a
    // tap leaves it at 0 and turns nothing.
    if (touch.location.x != m_FingerX)
        m_LastMove = touch.location.x - std::exchange(m_FingerX, touch.location.x);
}

void HeroCarousel::onTouchEnded(const Touch&)
{
    if (!m_Turning && m_LastMove != 0)
        turn(m_LastMove > 0);
}

void HeroCarousel::turn(bool toRight)
{
    m_Turning = true;
    // A swipe to the right brings in the left neighbour. The exchange is complete before
    // moveHeroes runs, which thus sees the new selection and receives the old one.
    moveHeroes(std::exchange(m_Selection, heroAt(toRight ? kMiddle - 1 : kMiddle + 1)));
    flipCards();
    m_OnTurn();
}

void HeroCarousel::moveHeroes(int formerSelection)
{
    for (int place = 0; place < kPlaces; ++place) {
        const Place& look = kPlaceLooks[place];
        const int hero = heroAt(place);
        Sprite* figure = m_Figures[hero];
        // The new hero passes in front, and the one that leaves the middle still covers the third.
        figure->setZOrder(hero == m_Selection ? kChosenZ : hero == formerSelection ? kLeavingZ : kBehindZ);
        figure->setColor(look.light);
        figure->run(together(scaleTo(kMoveSeconds, look.scale), moveTo(kMoveSeconds, {look.x, look.feetY})));
    }
}

void HeroCarousel::flipCards()
{
    for (int place = 0; place < kPlaces; ++place) {
        const float scale = kPlaceLooks[place].scale;
        // Only the width shrinks to 0, and the picture changes while the card can't be seen.
        m_Cards[place]->run(sequence(scaleTo(kHalfFlipSeconds, 0, scale), call(this, &HeroCarousel::dressCard, place),
                                     delay(0.1f), scaleTo(kHalfFlipSeconds, scale),
                                     call([this] { m_Turning = false; })));
    }
}

void HeroCarousel::dressCard(int place)
{
    m_Cards[place]->setPicture(fmt::format("new_03/SelPetBgColor_{}.png", heroAt(place) + 1));
    m_Cards[place]->setColor(kPlaceLooks[place].light);
}
