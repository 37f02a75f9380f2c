/*
 * Draws the story's worlds as islands on one map and shows which of them are open. init builds an
 * island for each world from the table's position and the placement with the same index. refresh
 * then compares the number of open worlds with the last one, switches the parts of each island and
 * moves the arrow to the newest open world. A click selects the world in the stage list and turns
 * to that layer.
 */
#include "CopyMap_Normal.h"

#include "Dungeon_Normal.h"
#include "MainMenu.h"
#include "Shell.h"
#include "StarRow.h"
#include "StaticDB.h"
#include "StoryProgress.h"
#include "Toolkit.h"

#include <fmt/core.h>

namespace {

/// Paths lie behind the buildings, names and marks in front.
enum MapZ { kPathZ = 0, kNameZ = 10, kMarkZ = 11 };

/// What the table of worlds doesn't say of a world's place on the map.
struct Placement {
    int z; ///< of the building
    float nameY;
    Vec2 arrow; ///< the highest place of its tip, from where it reaches up 52 points and must not touch a name
    Vec2 path;  ///< the one that leads here, seen from the building
};

// clang-format off
constexpr Placement kPlacements[CTipLayerCenter::kCopyMapSkeletons] = {
    {4, 226, {517, 315}, {}},
    {4, 246, {303, 326}, {108, -40}},
    {5, 289, {141, 362}, {82, -48}},
    {2, 428, {131, 485}, {-75, -70}},
    {3, 422, {308, 487}, {-89, 0}},
    {3, 378, {495, 435}, {-96, 14}},
    {2, 500, {505, 598}, {82, -66}},
    {4, 552, {345, 645}, {98, -18}},
    {4, 550, {122, 644}, {100, 2}},
    {1, 672, {236, 758}, {-80, -42}},
    {2, 668, {464, 757}, {-115, 0}},
};
// clang-format on

constexpr Color kNameColor{235, 224, 179};

Action arrowBounce()
{
    // The two moves cancel out, so the arrow ends each round of 1.15 seconds where it began and
    // doesn't drift. It dips 15 points below its place and never rises above it.
    return forever(sequence(moveBy(0.3f, {0, -15}), scaleTo(0.25f, 1, 0.9f), scaleTo(0.25f, 1, 1),
                            moveBy(0.3f, {0, 15}), delay(0.05f)));
}

void showPressed(Node* building, bool pressed)
{
    building->setScale(pressed ? 1.1f : 1);
    building->setColor(pressed ? kGrey : kWhite);
}

} // namespace

bool CopyMap_Normal::init()
{
    const Size view{640, 680 + GetAdaptiveAddHeight()};
    const auto window = Page(this).area(kKeepBottom).add({0, 75}, ScrollView::create(view));
    window->setTouchEnabled(false);
    const auto map = Page(this, window->container()).picture(view.middle(), "new_ui/CopyMap.jpg");
    // The table's positions are meant for the design size. This shift lays the middle of that area
    // on the middle of the map picture, whatever the picture's size.
    const Page worlds = map.group(map.middle() - kDesignSize.middle());

    const CStaticDB& tables = *CStaticDB::Instance();
    // A world without a placement gets no island, so the index stays valid in kPlacements.
    for (uint8_t index = 0; index < std::min<size_t>(tables.getStoryDungeonNums(), std::size(kPlacements)); ++index)
        m_Islands.push_back(buildIsland(worlds, *tables.getWorldInfo(tables.getStoryDungeonID(index)), index));
    return true;
}

CopyMap_Normal::Island CopyMap_Normal::buildIsland(const Page& map, const T_WorldInfo& world, int index)
{
    const Placement& place = kPlacements[index];
    const Vec2 at(world.PosX, world.PosY);
    const Vec2 name{at.x, place.nameY};

    Island island{.world = world.ID};
    // The first world has neither shadow nor path, so the pictures are numbered from 1, which is
    // the index of the second world.
    if (index > 0) {
        island.shadow = map.picture(at, fmt::format("new_ui/CopyMapShadow{}.png", index)).z(place.z - 1);
        island.path = map.picture(at + place.path, fmt::format("new_ui/CopyMapWay{}.png", index)).z(kPathZ);
    }
    // Has to be made before the touch areas, whose hold handlers copy this pointer. Both areas, on
    // the building and on the name, press the same building.
    Node* building = island.building = map.add(at, popups()->getCopyMapSkeleton(index)).z(place.z);
    const auto touchArea = [&](Vec2 middle) {
        return map.button(middle, "new_ui/CopyMapSelBtn.png", [this, id = world.ID] { _onCopyMapSelBtnClicked(id); })
            .onHold([building] { showPressed(building, true); }, [building] { showPressed(building, false); });
    };
    island.button = touchArea(at + Vec2(0, 5)).range(2.2f).z(place.z - 1);
    // A name may lie across the building of another world.
    island.nameButton = touchArea(name).scale(2.2f, 0.6f).z(kNameZ);
    map.text(name, 43, textOf(world.NameID)).scale(0.6f).color(kNameColor).z(kNameZ);
    island.rating = map.add(name - Vec2(0, 20), StarRow::create(22, 0.55f)).z(kMarkZ);
    island.lock = map.picture(name + Vec2(0, 36), "new_ui/CopyMapLock.png").z(kMarkZ);
    // The anchor at the bottom middle makes the position that of the tip, so the squash in the
    // bounce leaves the tip in place.
    island.arrow = map.picture(place.arrow, "new_ui/CopyMapArrow.png").anchor({0.5f, 0}).z(kMarkZ).run(arrowBounce());
    return island;
}

void CopyMap_Normal::Island::setOpen(bool open) const
{
    // The null checks are for the first world, which lacks path and shadow.
    for (Node* part : std::initializer_list<Node*>{button, nameButton, building, path, rating})
        if (part)
            part->setVisible(open);
    for (Node* part : {shadow, lock})
        if (part)
            part->setVisible(!open);
}

void CopyMap_Normal::setUpdate(bool show, unsigned dungeon)
{
    if (show)
        refresh(static_cast<uint16_t>(dungeon));
}

void CopyMap_Normal::refresh(uint16_t dungeon)
{
    // The old count is needed to notice a new world. If a won stage raises it from 3 to 4, the
    // flag is set; with dungeon 0, as when the tab is opened, the count is only brought up to
    // date. The flag stays set until setIsfirstpass clears it.
    const int before = std::exchange(m_OpenWorlds, std::min<int>(countOpenWorlds(), std::ssize(m_Islands)));
    if (dungeon != 0 && m_OpenWorlds > before)
        m_OpenedNewWorld = true;

    for (int index = 0; index < std::ssize(m_Islands); ++index) {
        const Island& island = m_Islands[index];
        const int rating = ratingOf(island.world);
        island.setOpen(index < m_OpenWorlds);
        // With 4 open worlds the arrow stands at index 3; with none, the index -1 matches no
        // island.
        island.arrow->setVisible(index == m_OpenWorlds - 1);
        island.rating->setStars(rating, kStarsPerStage - rating);
    }
}

void CopyMap_Normal::_onCopyMapSelBtnClicked(uint16_t world)
{
    playGuidedClick();
    CDungeon_Normal* stages = mainMenu()->getDungeonNormal();
    // The world is selected before the turn, so that the layer has it when it comes up; the guide
    // follows once the layer has been turned to.
    stages->setSelWouldID(world);
    turnTo(kMainLayerDungeonNormal);
    stages->openRewardGuide();
}
