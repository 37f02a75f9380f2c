/*
 * Lays out one cell per key, and flings and snaps the list along the line of the cells. All
 * changes to the keys go through updateContent(), which compares the old and new keys, reuses,
 * creates, moves or removes cells, and resets the scroll position if the count has changed. After
 * a release, deaccelerateScrolling() runs frame by frame until the list is slow or reaches a
 * limit, and then relocateContainer() pulls it back into bounds or snaps it to a cell. The cells
 * are found by their tag, which is the key.
 */
#include "ZRTableView.h"

#include "Actions.h"
#include "Renderer.h"
#include "ShellLink.h"

#include <numeric>

using namespace engine;

namespace {

/// What is left of a fling's speed after a frame.
constexpr float kFriction = 0.95f;
/// A list of cells this long is flung as fast as the finger moved; larger cells go faster.
constexpr float kFlingCellLength = 200;
constexpr float kSnapSecondsPerCell = 0.45f;

/// A cell that is passed over in drawing while it is far out of sight.
class Cell : public CZRLayer {
public:
    Cell(Size size, bool inRow) : m_InRow(inRow) { setContentSize(size); }

    void visit(Renderer& renderer, const Transform& parentToWorld, Rgba inherited) override
    {
        // What stands in a cell may reach into its neighbours.
        const Rect box = parentToWorld.bounds(boundingBox());
        const Rect& view = renderer.visibleArea();
        // The distance between cell and view along the list, negative while they overlap. A cell
        // 100 high is still drawn 80 beyond the edge, but not at 120.
        const float gap = m_InRow ? std::max(box.left() - view.right(), view.left() - box.right())
                                  : std::max(box.bottom() - view.top(), view.bottom() - box.top());
        if (gap < (m_InRow ? box.size.width : box.size.height))
            CZRLayer::visit(renderer, parentToWorld, inherited);
    }

private:
    bool m_InRow;
};

int tagOf(unsigned key)
{
    return static_cast<int>(key);
}

} // namespace

CZRTableView* CZRTableView::create(Size viewSize, Size cellSize, const Keys& keys, ScrollDirection direction,
                                   CZRTableViewSortDirection layout)
{
    auto* table = make<CZRTableView>();
    if (!table->initWithViewSize(viewSize))
        return nullptr;
    // Size and layout must be set before updateContent(), which makes and places the cells by
    // them. `direction` concerns the scrolling alone, while placing, flinging and snapping follow
    // `layout`.
    table->m_CellSize = cellSize;
    table->m_Layout = layout;
    table->setDirection(direction);
    table->updateContent(keys);
    return table;
}

CZRTableView::Keys CZRTableView::countedKeys(size_t count, unsigned first)
{
    Keys keys(count);
    std::iota(keys.begin(), keys.end(), first);
    return keys;
}

CZRLayer* CZRTableView::getCellContent(unsigned key) const
{
    return container()->childByTag<CZRLayer>(tagOf(key));
}

std::optional<size_t> CZRTableView::_findKey(unsigned key) const
{
    const auto found = std::ranges::find(m_Keys, key);
    return found == m_Keys.end() ? std::nullopt : std::optional<size_t>(found - m_Keys.begin());
}

Vec2 CZRTableView::placeOf(size_t index, size_t count) const
{
    // In a column y grows upwards, so the first key gets the highest place: of three cells 100
    // high, index 0 lies at 200 and index 2 at 0. A new count therefore moves every cell that
    // keeps its index. `index` must be below `count`, or the unsigned subtraction wraps around.
    return (isRow() ? Vec2(index, 0) : Vec2(0, count - 1 - index)) * cellLength();
}

// The keys must differ. A repeated key gets no cell of its own; its one cell ends up at the last
// of its places.
CZRTableView::Keys CZRTableView::updateContent(const Keys& keys)
{
    std::map<unsigned, Vec2> oldPlaces;
    for (size_t index = 0; index < m_Keys.size(); ++index)
        oldPlaces[m_Keys[index]] = placeOf(index, m_Keys.size());
    std::unordered_map<int, Node*> cells;
    for (Node* cell : container()->children())
        cells[cell->tag()] = cell;

    Keys created;
    for (size_t index = 0; index < keys.size(); ++index) {
        const unsigned key = keys[index];
        const Vec2 place = placeOf(index, keys.size());
        // Taking each key that stays out of the map leaves just the vanished ones, whose cells are
        // removed below.
        const auto oldPlace = oldPlaces.extract(key);
        Node*& cell = cells[tagOf(key)];
        if (!cell) {
            container()->addChild(cell = make<Cell>(m_CellSize, isRow()), 0, tagOf(key));
            created.push_back(key);
        } else if (oldPlace && oldPlace.mapped() == place) {
            // A cell that keeps its place is not touched, so a slide that is under way runs on.
            continue;
        }
        cell->stopAllActions(); // it may be sliding in to its old place
        cell->setPosition(place);
    }

    // Compared before m_Keys is replaced, while _updateContentSize() needs the new keys. Swapping
    // keys without changing their number keeps the scroll position.
    const bool resized = keys.size() != m_Keys.size();
    m_Keys = keys;
    for (const auto& [gone, place] : oldPlaces)
        container()->removeChildByTag(tagOf(gone));
    if (resized)
        _updateContentSize();
    return created;
}

// `index` may be at most the number of keys, which appends.
bool CZRTableView::insertAt(size_t index, unsigned key)
{
    if (_findKey(key))
        return false;
    Keys keys = m_Keys;
    keys.insert(keys.begin() + static_cast<ptrdiff_t>(index), key);
    updateContent(keys);
    return true;
}

bool CZRTableView::insertContent(unsigned after, unsigned key)
{
    const auto index = _findKey(after);
    return index && insertAt(*index + 1, key);
}

bool CZRTableView::deleteContent(unsigned key)
{
    Keys keys = m_Keys;
    if (std::erase(keys, key) == 0)
        return false;
    updateContent(keys);
    return true;
}

void CZRTableView::_updateContentSize()
{
    const float length = cellLength() * static_cast<float>(m_Keys.size());
    setContainerSize(isRow() ? Size(length, m_CellSize.height) : Size(m_CellSize.width, length));
    scrollToFraction(0);
}

void CZRTableView::slideRowsIn()
{
    constexpr float kStartX = 500;

    scrollToFraction(0);
    for (size_t index = 0; index < m_Keys.size(); ++index) {
        Node* cell = getCellContent(m_Keys[index]);
        const Vec2 place = placeOf(index, m_Keys.size());
        cell->stopAllActions();
        cell->setPosition(place + Vec2(kStartX, 0));
        // All rows start at once and the later ones take longer: row 0 needs 0.15 seconds, row 10
        // needs 0.45.
        cell->run(moveTo(0.15f + 0.03f * static_cast<float>(index), place));
    }
}

void CZRTableView::deaccelerateScrolling(float)
{
    const bool justReleased = std::exchange(m_JustReleased, false);
    if (isDragging())
        return stopDeaccelerating();
    // Done once per fling, in the first frame after the release: cells 400 long double the speed,
    // cells 100 long halve it.
    if (justReleased)
        along(m_ScrollDistance) *= cellLength() / kFlingCellLength;

    Vec2 offset = contentOffset() + m_ScrollDistance;
    m_ScrollDistance = m_ScrollDistance * kFriction;
    setContentOffset(offset);

    Vec2 least = isBounceable() ? minInset() : minContainerOffset();
    Vec2 most = isBounceable() ? maxInset() : maxContainerOffset();
    // Friction ends every fling: a speed of 40 per frame drops below 1 after 72 frames.
    const bool atRest = std::abs(m_ScrollDistance.x) <= 1 && std::abs(m_ScrollDistance.y) <= 1;
    if (atRest || along(offset) <= along(least) || along(offset) >= along(most)) {
        stopDeaccelerating();
        // Also brings back a list that has bounced past its bounds, since the insets tested above
        // can lie beyond them.
        relocateContainer(true);
    }
}

void CZRTableView::relocateContainer(bool animated)
{
    const Vec2 allowed = withinBounds(contentOffset());
    if (allowed != contentOffset())
        setContentOffset(allowed, animated);
    else if (m_Snaps)
        _setRuleContentOffsetInDuration(allowed);
}

/// Goes on to the next cell in the direction of the last movement once 0.3 of it are covered, and back otherwise.
void CZRTableView::_setRuleContentOffsetInDuration(Vec2 offset)
{
    const float cells = along(offset) / cellLength();
    // Outwards means away from offset 0. At -2.4 cells and moving outwards, (-24 - 7) / 10 is cut
    // to -3, the next cell; at -2.2 it gives -2. Moving back, -2.6 gives (-26 - 3) / 10, cut to
    // -2, while -2.8 returns to -3.
    const bool movingOutwards = (cells > 0) == (along(m_ScrollDistance) > 0);
    const float tenths = movingOutwards ? 7 : 3;

    Vec2 goal = offset;
    along(goal) = std::trunc((10 * cells + (cells > 0 ? tenths : -tenths)) / 10) * cellLength();
    // The end of the list need not fall on a whole cell, and then the bound wins.
    goal = withinBounds(goal);
    // Time grows with the way: 0.6 of a cell takes 0.27 seconds.
    setContentOffsetInDuration(goal, offset.distanceTo(goal) * kSnapSecondsPerCell / cellLength());
}

bool IsContentInTableViewRect(const ScrollView* view, const CZRLayer* widget)
{
    // A widget without a current touch counts as outside. CZRLayer records the touch before it
    // calls the down filter, so the filter can rely on it.
    return view && widget->getTouch() && view->viewContains(widget->getTouch()->location);
}

void SetscrollviewEnable(ScrollView* view)
{
    // Handed over as a function, so that the tutorial's state is looked up when the lock is asked
    // and not fixed now.
    view->setLock([] { return ShellLink::get().isPopupShown(kPopupGuide); });
}
