#pragma once

#include "Node.h"

#include <functional>
#include <vector>

class CZRTableView;

/// A column of many rows, of which only those near the view are filled. Its position is its lower left corner.
class LongList : public engine::Node {
public:
    /// Gets the row as the last call left it: empty the first time.
    using Filler = std::function<void(engine::Node* row, size_t index)>;

    static LongList* create(engine::Size view, float rowHeight, Filler fill);

    /// Has all rows filled anew as they come near. Another count also leads back to the top.
    void refill(size_t rows);
    /// 0 is the top and 1 the end.
    void scrollTo(float fraction);
    void slideRowsIn();
    CZRTableView* table() const { return m_Table; }

private:
    void fillRowsInSight();

    CZRTableView* m_Table = nullptr;
    float m_RowHeight = 0;
    Filler m_Fill;
    std::vector<bool> m_Filled;
};
