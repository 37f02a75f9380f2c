#pragma once

#include "ScrollView.h"
#include "ZRLayer.h"

#include <vector>

enum CZRTableViewSortDirection { kTableSortLeftToRight = 0, kTableSortTopToBottom = 1 };

/// A scrolling row or column of equal cells, one for each key. It makes the cells empty, and the screen fills them.
/// Whenever the number of keys changes, the view goes back to its start. Cells far out of sight are not drawn.
class CZRTableView : public engine::ScrollView {
public:
    using Keys = std::vector<unsigned>;

    static CZRTableView* create(engine::Size viewSize, engine::Size cellSize, const Keys& keys,
                                engine::ScrollDirection direction, CZRTableViewSortDirection layout);
    /// The keys `first`, `first + 1` and so on.
    static Keys countedKeys(size_t count, unsigned first = 0);

    const Keys& keys() const { return m_Keys; }
    /// Null for a key that isn't there.
    CZRLayer* getCellContent(unsigned key) const;

    /// Keeps the cells of the keys that stay. Answers the keys whose cells are new and empty.
    Keys updateContent(const Keys& keys);
    // False, and no change, for a new key that is there already or an old one that isn't.
    bool push_back(unsigned key) { return insertAt(m_Keys.size(), key); }
    bool push_front(unsigned key) { return insertAt(0, key); }
    bool insertContent(unsigned after, unsigned key);
    bool deleteContent(unsigned key);
    void clear() { updateContent({}); }

    /// Whether the content comes to rest on a whole cell.
    void setRule(bool snaps) { m_Snaps = snaps; }
    /// The entrance of a column: goes back to the top and lets the rows fly in from the right, the first one first.
    void slideRowsIn();

protected:
    void deaccelerateScrolling(float seconds) override;
    void relocateContainer(bool animated) override;

private:
    bool isRow() const { return m_Layout == kTableSortLeftToRight; }
    /// Reads a point or way along the line of the cells.
    float& along(engine::Vec2& point) const { return isRow() ? point.x : point.y; }
    float cellLength() const { return isRow() ? m_CellSize.width : m_CellSize.height; }
    std::optional<size_t> _findKey(unsigned key) const;
    engine::Vec2 placeOf(size_t index, size_t count) const;
    bool insertAt(size_t index, unsigned key);
    void _updateContentSize();
    void _setRuleContentOffsetInDuration(engine::Vec2 offset);

    Keys m_Keys;
    engine::Size m_CellSize;
    CZRTableViewSortDirection m_Layout = kTableSortTopToBottom;
    bool m_Snaps = true;
};

/// Whether the touch that `widget` is handling lies in the visible part of the list. The engine asks nobody whom a
/// list clips away, so only a widget outside the list needs this as its down filter.
bool IsContentInTableViewRect(const engine::ScrollView* view, const CZRLayer* widget);
/// Lets a list take touches only while the tutorial is hidden, so that what it points at stays in place.
void SetscrollviewEnable(engine::ScrollView* view);
