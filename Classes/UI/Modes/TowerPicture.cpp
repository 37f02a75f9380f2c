/*
 * Draws the tower as one node that sinks as the player climbs, so that the player's floor stays in
 * view. The four floors of the foot are fixed, while six storeys are moved to whichever floors are
 * near. showFloor and climbTo both let arrangeAround place the storeys and mark the current guard
 * before they set the height of the tower. Each guard remembers its floor, so its icons are loaded
 * again only when that changes.
 */
#include "TowerPicture.h"

#include "StaticDB.h"
#include "Toolkit.h"

namespace {

// Floors 1 to 4 in this order. Their number also makes 5 the first storey, and must match the size
// of m_FootGuards.
constexpr Vec2 kFootLedges[] = {{530, 404}, {232, 676}, {530, 918}, {232, 1190}};
constexpr int kFirstStorey = std::size(kFootLedges) + 1;
constexpr float kStoreyHeight = 300;
/// Each floor is guarded by the hero of its number.
constexpr int kLastGuard = 100;
/// Above the walls, whose depth is their floor.
constexpr int kLedgeZ = 1000;

/// How far the tower has sunk when the player stands on that floor.
float depthAt(int floor)
{
    // Steps up to floor 6 sink the tower by 270, later ones by 300: floor 1 gives 0, floor 6 gives
    // 1350 and floor 7 gives 1650.
    constexpr int kFirstEvenStep = 7;
    constexpr float kLowStep = 270;
    return kLowStep * (std::min(floor, kFirstEvenStep - 1) - 1) +
           kStoreyHeight * std::max(floor - kFirstEvenStep + 1, 0);
}

} // namespace

TowerPicture* TowerPicture::create(const std::function<void()>& onFloorTapped)
{
    auto* picture = make<TowerPicture>();
    picture->build(onFloorTapped);
    return picture;
}

void TowerPicture::build(const std::function<void()>& onFloorTapped)
{
    const auto tower = Page(this).group();
    m_Tower = tower;
    tower.picture({380, 660}, "new_ui/TowerBut.png");
    for (size_t i = 0; i < m_FootGuards.size(); ++i) {
        m_FootGuards[i] = addGuard(tower, kFootLedges[i], onFloorTapped);
        m_FootGuards[i].setFloor(static_cast<int>(i) + 1);
    }
    for (Storey& storey : m_Storeys) {
        const auto ledge = tower.picture({}, "new_ui/TowerTable.png").z(kLedgeZ);
        // The guard is a child of the ledge, so moving the ledge takes it along.
        storey = {tower.picture({}, "new_ui/TowerTop.png"), ledge, addGuard(ledge, {56, 104}, onFloorTapped)};
    }
}

TowerPicture::Guard TowerPicture::addGuard(const Page& page, Vec2 at, const std::function<void()>& onTapped)
{
    const auto button = page.button(at, "new_ui/icon_lock.png", onTapped).z(kLedgeZ).range(1.3f);
    return {.button = button,
            .bubble = button.picture({}),
            .arrow = button.picture({0, 90}, "new_ui/ArrowIcon.png").rotation(90).run(sway(0.3f, {0, -15}))};
}

void TowerPicture::Guard::setFloor(int number)
{
    // A new guard has floor 0, so its first real floor always gets past this test.
    if (std::exchange(floor, number) == number)
        return;
    const auto id = static_cast<uint16_t>(number);
    // A floor above the last guard, or one without a record, shows a lock and no bubble.
    const bool guarded = number <= kLastGuard && CStaticDB::Instance()->getClimbTowerInfos(id);
    bubble->setVisible(guarded);
    if (!guarded)
        return button->setNormalStateTexName("new_ui/icon_lock.png");
    setIcon(button, Icon::HeroCircle, id);
    setIcon(bubble, Icon::HeroBubble, id);
}

void TowerPicture::Guard::setCurrent(bool current) const
{
    button->setUsable(current);
    bubble->setColor(current ? kWhite : kGrey);
    arrow->setVisible(current);
}

void TowerPicture::showFloor(int floor)
{
    arrangeAround(floor);
    // A climb that is still running would otherwise go on moving the tower away from the height
    // set next.
    m_Tower->stopAllActions();
    m_Tower->setPositionY(-depthAt(floor));
}

void TowerPicture::climbTo(int floor)
{
    showFloor(floor);
    // The storeys already stand as the new floor needs them; only the height goes back one floor,
    // and the move then sinks the tower to its place.
    m_Tower->setPositionY(-depthAt(floor - 1));
    m_Tower->run(moveTo(1, {0, -depthAt(floor)}));
}

void TowerPicture::arrangeAround(int floor)
{
    const int lowest = std::max(floor - 2, kFirstStorey);
    for (int number = lowest; number < lowest + std::ssize(m_Storeys); ++number) {
        // Six consecutive floors have six different remainders, so each storey is used once. Floor
        // 10 shows 8 to 13; at floor 11 the storey of floor 8 becomes 14 and the other five keep
        // their floors.
        Storey& storey = m_Storeys[number % m_Storeys.size()];
        const float height = kStoreyHeight * (number - kFirstStorey);
        storey.wall->setPosition({380, 1305 + height});
        storey.wall->setZOrder(number);
        // Odd floors are on the right and even ones on the left, which carries on the pattern of
        // the foot.
        storey.ledge->setPosition({number % 2 == 1 ? 540.f : 242.f, 1450 + height});
        storey.guard.setFloor(number);
        storey.guard.setCurrent(number == floor);
    }
    for (const Guard& guard : m_FootGuards)
        guard.setCurrent(guard.floor == floor);
}
