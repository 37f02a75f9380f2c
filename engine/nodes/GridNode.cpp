/*
 * Bends everything a node draws by lending the renderer a warp function while the node is visited.
 * shakeGrid() gives each grid corner a random offset, and bend() moves a point by a mix of the
 * four corners around it. Without offsets there is no grid, and the node is drawn as usual.
 */
#include "GridNode.h"

#include "Director.h"
#include "Random.h"
#include "Renderer.h"

#include <algorithm>

namespace engine {

void GridNode::shakeGrid(int cells, float range)
{
    static Random chance;
    m_Cells = std::max(cells, 1);
    // Four cells in a row have five corners, so 4 by 4 cells need 25 offsets, stored row by row.
    m_Offsets.resize(static_cast<size_t>(m_Cells + 1) * (m_Cells + 1));
    for (Vec2& offset : m_Offsets)
        offset = {chance.between(-range, range), chance.between(-range, range)};
}

void GridNode::visit(Renderer& renderer, const Transform& parentToWorld, Rgba inherited)
{
    if (m_Offsets.empty())
        return Node::visit(renderer, parentToWorld, inherited);

    Renderer::Warp outer = renderer.setWarp([this](Vec2 point) { return bend(point); });
    Node::visit(renderer, parentToWorld, inherited);
    // The earlier warp is put back, so that nodes drawn later aren't bent by this grid.
    renderer.setWarp(std::move(outer));
}

Vec2 GridNode::bend(Vec2 point) const
{
    const Size window = director().windowSize();
    // Staying below 1 keeps the column at most m_Cells - 1, so the corner after it exists. Points
    // outside the window take the offsets of its edge.
    const auto inCells = [this](float share) { return std::fmin(std::fmax(share, 0.f), 0.999f) * m_Cells; };
    const Vec2 place{inCells(point.x / window.width), inCells(point.y / window.height)};
    const auto column = static_cast<int>(place.x);
    const auto row = static_cast<int>(place.y);

    const auto alongRow = [&](int y) {
        const Vec2* left = &m_Offsets[y * (m_Cells + 1) + column];
        return mix(left[0], left[1], place.x - column);
    };
    return point + mix(alongRow(row), alongRow(row + 1), place.y - row);
}

Action shakyGrid(float seconds, int cells, float range)
{
    return tween(seconds, [cells, range](Node& node) {
        return [grid = dynamic_cast<GridNode*>(&node), cells, range](float share) {
            if (grid)
                share < 1 ? grid->shakeGrid(cells, range) : grid->removeGrid();
        };
    });
}

} // namespace engine
