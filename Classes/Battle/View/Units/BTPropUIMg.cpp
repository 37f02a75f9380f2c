/*
 * Keeps a map from object id to prop view beside the layer that holds the views as children, so an
 * entry has to go whenever its view does.
 */
#include "BTPropUIMg.h"

#include "Actions.h"
#include "BattleRows.h"
#include "Prop.h"
#include "battle_screen.h"

#include <utility>

namespace {

int zOrderOf(uint8_t kind)
{
    return kind == kPropObstacle ? kZObstacle : kind == kPropWallTrap ? kZWallTrap : kZProp;
}

} // namespace

void BTPropUIMg::createPropUI(const Prop& prop, T_Point origin, bool dropIn)
{
    BTPropUI* view = BTPropUI::create(prop, toVec(origin));
    m_Layer.addChild(view, zOrderOf(prop.GetInfo()->Type));
    m_Views[prop.GetID()] = view;

    // It comes down with the ground of the new wave.
    if (dropIn) {
        // The whole view is shifted, while a skill's fly-in moves the inner node, so the two don't
        // clash.
        view->setPosition({0, 960});
        view->run(engine::moveTo(1.6f, {}));
    }
}

BTPropUI* BTPropUIMg::getPropUI(uint32_t id)
{
    const auto found = m_Views.find(id);
    return found == m_Views.end() ? nullptr : found->second;
}

void BTPropUIMg::removePropUI(uint32_t id)
{
    // The entry leaves the map before the view goes, so a lookup during removal finds nothing.
    if (const auto entry = m_Views.extract(id))
        entry.mapped()->remove();
}

void BTPropUIMg::clearWithCleanup(bool cleanup)
{
    const auto views = std::exchange(m_Views, {});
    if (!cleanup)
        return;
    for (const auto& [id, view] : views)
        view->remove();
}
