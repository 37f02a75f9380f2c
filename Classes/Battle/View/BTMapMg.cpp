/*
 * Scrolls an endless background made of two copies of one picture, stacked without a gap. The way
 * travelled is one screen height for each wave; `init` jumps to it, `generate` glides there from
 * the last way, and both place the copies through `_setTravelled`.
 */
#include "BTMapMg.h"

#include "PveBattle.h"
#include "StaticDB.h"
#include "Toolkit.h"
#include "battle_screen.h"

#include <fmt/core.h>

namespace {

constexpr float kScrollSeconds = 1.6f;

float wayToCurrentWave()
{
    return kDesignSize.height * battle().GetBatch();
}

} // namespace

bool BTMapMg::init()
{
    const T_DungeonInfo* dungeon = CStaticDB::Instance()->getDungeonInfo(battle().GetBaseID());
    const std::string picture = fmt::format("Map/BTMap_{}.jpg", dungeon ? dungeon->MapStyle : 1);
    for (Sprite*& copy : m_Map)
        copy = Page(this).picture({320, 0}, picture).anchor({0.5f, 0});
    _setTravelled(wayToCurrentWave());
    return true;
}

void BTMapMg::generate()
{
    run(tween(kScrollSeconds, [this](Node&) -> Pose {
        return
            [this, from = m_Travelled, to = wayToCurrentWave()](float share) { _setTravelled(mix(from, to, share)); };
    }));
}

void BTMapMg::CallMapShakeAction()
{
    CallShakeAction(kShakeAround, this);
}

void BTMapMg::_setTravelled(float way)
{
    m_Travelled = way;
    // At least a screen high, so that two copies always cover the screen and the remainder below
    // never divides by zero.
    const float height = std::max(m_Map[0]->contentSize().height, kDesignSize.height);
    // With a height of 1400 and a way of 1920, the copies start at -520 and 880.
    const float bottom = -std::round(std::fmod(way, height)); // between two pixels the seam would show
    m_Map[0]->setPositionY(bottom);
    m_Map[1]->setPositionY(bottom + height);
}
