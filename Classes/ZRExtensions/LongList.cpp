/*
 * Fills the rows of a table only when they come into view. Each way of moving the table ends in
 * fillRowsInSight, which calls the filler for rows in sight that aren't marked yet. A refill
 * clears the marks.
 */
#include "LongList.h"

#include "Page.h"
#include "ZRTableView.h"

using namespace engine;

LongList* LongList::create(Size view, float rowHeight, Filler fill)
{
    auto* list = make<LongList>();
    list->m_RowHeight = rowHeight;
    list->m_Fill = std::move(fill);
    list->m_Table = Page(list).list({}, view, {view.width, rowHeight});
    list->m_Table->setScrollCallback([list] { list->fillRowsInSight(); });
    return list;
}

void LongList::refill(size_t rows)
{
    // Comes before the filling, which takes the number of rows from the size of m_Filled.
    m_Filled.assign(rows, false);
    m_Table->updateContent(CZRTableView::countedKeys(rows));
    fillRowsInSight();
}

void LongList::scrollTo(float fraction)
{
    m_Table->scrollToFraction(fraction);
    fillRowsInSight();
}

void LongList::slideRowsIn()
{
    m_Table->slideRowsIn();
    fillRowsInSight();
}

void LongList::fillRowsInSight()
{
    // Depths count down from the top of the content. With rows of 50 in a view of 400, a lower
    // edge at 400 gives rows 0 to 8.
    const float toLowerEdge = m_Table->containerSize().height + m_Table->contentOffset().y;
    const auto rowAt = [this](float depth) { return static_cast<size_t>(std::max(depth, 0.f) / m_RowHeight); };
    const size_t end = std::min(rowAt(toLowerEdge) + 1, m_Filled.size());
    for (size_t index = rowAt(toLowerEdge - m_Table->viewSize().height); index < end; ++index) {
        if (m_Filled[index])
            continue;
        // Marked before the call, so a filler that moves the table can't start the same row again.
        m_Filled[index] = true;
        m_Fill(m_Table->getCellContent(static_cast<unsigned>(index)), index);
    }
}
