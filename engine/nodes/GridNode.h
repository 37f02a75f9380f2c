#pragma once

#include "Action.h"
#include "Node.h"

namespace engine {

/// A node that can draw all that is in it through a shaking mesh.
class GridNode : public Node {
public:
    static GridNode* create() { return make<GridNode>(); }

    /// Lays `cells` by `cells` over the window and moves each corner by chance, up to `range` points.
    void shakeGrid(int cells, float range);
    void removeGrid() { m_Offsets.clear(); }

    void visit(Renderer& renderer, const Transform& parentToWorld, Rgba inherited) override;

private:
    Vec2 bend(Vec2 point) const;

    int m_Cells = 0;
    std::vector<Vec2> m_Offsets;
};

/// For a grid node: shakes it anew in every frame, and removes the grid at the end.
Action shakyGrid(float seconds, int cells, float range);

} // namespace engine
