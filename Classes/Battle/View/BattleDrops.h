#pragma once

#include "Geometry.h"
#include "battle_events.h"

#include <map>
#include <vector>

namespace engine {
class Node;
} // namespace engine

/// What the dead leave behind springs out of them and flies to its counter. The server's word of a unit's drops and the
/// picture of its death come in either order; the drops fly with the later of the two.
class BattleDrops : public BattleUIEvents {
public:
    using Vec2 = engine::Vec2;

    explicit BattleDrops(engine::Node& layer) : m_Layer(layer) {}

    /// A monster's death or a prop's removal begins to show: its drops fly now, or as soon as they are known.
    void noticeDeath(uint32_t object);

    uint32_t getMonsterDieID(uint32_t object) override;
    void insertBattleDrop(uint32_t object, const std::vector<T_BattleDrop>& drops) override;
    void callDropAction(const T_BattleDrop& drop) override;

    // One flight; it scatters by about `range` points.
    void callDropGoldAction(Vec2 start, uint16_t range);
    void callDropDiamondAction(Vec2 start, uint16_t range);
    void callDropEggAction(Vec2 start, uint16_t range);
    void callDropItemAction(Vec2 start, uint16_t range);

private:
    void callGlint(Vec2 position);

    engine::Node& m_Layer;
    std::map<uint32_t, std::vector<T_BattleDrop>> m_BattleDrops; ///< of those whose death hasn't shown yet
    std::vector<uint32_t> m_MonsterDieIDs;                       ///< whose drops aren't known yet
};
