/*
 * Arranges the hero cards on a flattened ring seen from the front, and turns it by finger or on
 * request. The single number m_Turn describes the whole ring: setTurn gives every card its place
 * from it, and placeAt does the sums. Dragging changes it directly, while turnTo glides it to a
 * card and then lets that card sway. Only a turn by finger is reported through m_OnTurned.
 */
#include "HeroRing.h"

#include "AudioManager.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

/// From the front to a side, which is also the way from one card to the next.
constexpr float kQuarter = 220;
constexpr float kRound = HeroRing::kCards * kQuarter;

constexpr float kCenterX = 320;
constexpr float kFrontY = 370, kSideY = 525, kBackY = 600;
constexpr float kFrontScale = 0.9f, kSideScale = 0.56f, kBackScale = 0.405f;
constexpr float kShade = 100;
constexpr float kSettleSeconds = 0.1f;

constexpr Vec2 kFigurePlace{195, 318};
constexpr float kFigureScale = 1.171875f;

int slotOf(int quarters)
{
    // The remainder of a negative number is negative in C++, so a round is added: with four cards,
    // -1 becomes 3.
    return (quarters % HeroRing::kCards + HeroRing::kCards) % HeroRing::kCards;
}

} // namespace

// Turns a distance along the ring into a place. In the front half x equals the distance; in the
// back half it runs back towards the centre. With a round of 880, a way of 110 lies in front at x
// 430 and y 447.5, and 330 lies behind at the same x but at y 562.5. A way of 660 is the same as
// -220, the left side.
HeroRing::Place HeroRing::placeAt(float way)
{
    const float fromFront = std::remainder(way, kRound);
    const bool front = std::abs(fromFront) < kQuarter;
    const float x = front ? fromFront : std::copysign(kRound / 2, fromFront) - fromFront;
    const float side = std::abs(x) / kQuarter;
    return {.position = {kCenterX + x, std::lerp(front ? kFrontY : kBackY, kSideY, side)},
            .scale = std::lerp(front ? kFrontScale : kBackScale, kSideScale, side),
            .light = static_cast<uint8_t>(front ? std::lerp(255.0f, kShade, side) : kShade),
            .inFrontHalf = front};
}

HeroRing* HeroRing::create(std::function<void(int slot)> onTurned)
{
    auto* ring = makeWithInit<HeroRing>();
    ring->m_OnTurned = std::move(onTurned);
    const Page page(ring);
    for (Card& card : ring->m_Cards) {
        const auto holder = page.add({}, make<Node>());
        const auto table = holder.picture({}, "new_ui/TeamDisplayTable.png");
        card = {holder, table, table.picture({195, 190}).scale(kFigureScale), table.picture(kFigurePlace)};
    }
    page.picture({40, 430}, "new_ui/ArrowIcon.png").z(kCards).flipX();
    page.picture({600, 430}, "new_ui/ArrowIcon.png").z(kCards);
    ring->setTurn(0);
    ring->turnTo(0);
    ring->setTouchEnabled(true);
    return ring;
}

void HeroRing::setHero(int slot, uint16_t baseId)
{
    Card& card = m_Cards[slot];
    card.hero = baseId;
    // An arrival may be cut short anywhere on its way, so place and scale are set back as well.
    card.figure->stopAllActions();
    card.figure->setPosition(kFigurePlace);
    card.figure->setScale(kFigureScale);
    dress(card, baseId);
}

// Takes the kind apart from the card, since during an arrival the card shows the former hero while
// card.hero already holds the new one.
void HeroRing::dress(const Card& card, uint16_t baseId)
{
    const T_HeroInfo* kind = CStaticDB::Instance()->getHeroInfo(baseId);
    card.figure->setVisible(kind);
    card.shadow->setVisible(kind);
    if (!kind)
        return;
    SetHeroDisplay(card.figure, baseId);
    card.shadow->setPicture(fmt::format("Pet/PetShader_{}.png", kind->FetterID));
}

void HeroRing::showArrival(int slot, uint16_t former)
{
    const Card& card = m_Cards[slot];
    dress(card, former);
    // The former hero waits 0.4 seconds, then shoots up, drawn thin and tall. Out of sight it is
    // exchanged for the new one, who drops for 0.4 seconds and regains its shape in the last 0.1.
    card.figure->run(
        sequence(delay(0.4f), together(moveTo(0.4f, kFigurePlace + Vec2(0, 1000)), scaleTo(0.1f, 0.3f, 1.5f)),
                 call([&card] { dress(card, card.hero); }),
                 together(moveTo(0.4f, kFigurePlace), sequence(delay(0.3f), scaleTo(0.1f, kFigureScale)))));
}

// Turning

void HeroRing::setTurn(float turn)
{
    m_Turn = turn;
    for (int slot = 0; slot < kCards; ++slot) {
        const Card& card = m_Cards[slot];
        const Place place = placeAt(turn - kQuarter * static_cast<float>(slot));
        card.holder->setPosition(place.position);
        card.holder->setScale(place.scale);
        // The front half covers the rest. Behind it, cards nearer to the sides (y below 562.5)
        // cover those nearer to the back.
        card.holder->setZOrder(place.inFrontHalf ? 2 : place.position.y < (kSideY + kBackY) / 2 ? 1 : 0);
        card.table->setColor({place.light, place.light, place.light});
        card.figure->setColor({place.light, place.light, place.light});
    }
}

/// By the shorter way.
void HeroRing::turnTo(int slot)
{
    m_Front = slot;
    stopBobbing();
    const float to = kQuarter * static_cast<float>(slot);
    // Starts from the equal turn nearest to the goal. From 660 to slot 0 in a round of 880 it
    // begins at -220, which looks the same but saves most of a round.
    const float from = to + std::remainder(m_Turn - to, kRound);
    glide(
        from, to, kSettleSeconds, [this](float turn) { setTurn(turn); },
        [this] {
            // The holder shrinks the table by the front scale, so dividing by it keeps the sway at
            // 13 on the ring.
            m_Cards[m_Front].table->run(sway(2, {0, 13 / kFrontScale}));
        });
}

void HeroRing::stopBobbing()
{
    for (const Card& card : m_Cards) {
        card.table->stopAllActions();
        // A stopped sway can leave the table off its place.
        card.table->setPosition({});
    }
}

bool HeroRing::takesFingerAt(Vec2) const
{
    return !isGuideShown();
}

void HeroRing::follow(float way)
{
    setTurn(m_Turn + way);
}

/// A flick turns by one place however far it went.
void HeroRing::letGo(int flick)
{
    AudioManager::Instance()->PlayAudioEffect(kSoundCarousel);
    // Nothing has moved, so the front card keeps swaying.
    if (flick == 0 && m_Turn == kQuarter * static_cast<float>(m_Front))
        return;

    const int before = m_Front;
    // With four cards, a flick of 1 from slot 3 wraps to 0. Without a flick the nearest card comes
    // forward: a turn of -130 rounds to -1, which is slot 3.
    turnTo(slotOf(flick != 0 ? m_Front + flick : static_cast<int>(std::lround(m_Turn / kQuarter))));
    // A drag that falls back to the same card isn't reported.
    if (m_Front != before)
        m_OnTurned(m_Front);
}
