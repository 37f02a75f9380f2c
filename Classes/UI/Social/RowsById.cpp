/*
 * Gives each row's 64-bit id a small key for the table view, and keeps m_Keys in step with the
 * keys that the table shows. Adding, removing and reordering each work out a new key list and pass
 * it to show(), which updates the table, restores the scroll and switches the hint.
 */
#include "RowsById.h"

#include "Fittings.h"
#include "Toolkit.h"

namespace {

constexpr float kTop = 744;
constexpr int kRowTag = 0;

} // namespace

RowsById* RowsById::create(float rowHeight, uint16_t emptyText, Footer footer)
{
    const float bottom = footer == kWithFooter ? 204 : 150;
    const Size view{640, kTop - bottom + GetAdaptiveAddHeight()};

    auto* rows = make<RowsById>();
    const Page page(rows);
    rows->m_RowHeight = rowHeight;
    rows->m_List = page.list({0, bottom}, view, {view.width, rowHeight});
    rows->m_EmptyHint = addEmptyHint(page, Vec2(0, bottom) + view.middle(), emptyText);
    page.picture({320, bottom}, "new_ui/BaseLine.png");
    return rows;
}

unsigned RowsById::keyOf(int64_t id)
{
    unsigned& key = m_Keys[id];
    // A new map entry starts at 0, which marks an id without a key, so real keys begin at 1. An id
    // that was removed and comes back gets a fresh number.
    return key != 0 ? key : key = ++m_LastKey;
}

Page RowsById::fill(int64_t id)
{
    if (!m_Keys.contains(id)) {
        std::vector<unsigned> keys = m_List->keys();
        keys.push_back(keyOf(id));
        show(keys);
    }
    Node* cell = m_List->getCellContent(keyOf(id));
    cell->removeAllChildren();
    // The tag lets find() return this group and not the cell round it.
    return Page(this, cell).group({320, m_RowHeight / 2}).tag(kRowTag);
}

Node* RowsById::find(int64_t id) const
{
    return m_Keys.contains(id) ? m_List->getCellContent(m_Keys.at(id))->childByTag(kRowTag) : nullptr;
}

// In ascending order of the ids, which needn't be the order on screen.
std::vector<int64_t> RowsById::ids() const
{
    std::vector<int64_t> ids;
    for (const auto& [id, key] : m_Keys)
        ids.push_back(id);
    return ids;
}

void RowsById::remove(int64_t id)
{
    if (const auto gone = m_Keys.extract(id)) {
        std::vector<unsigned> keys = m_List->keys();
        std::erase(keys, gone.mapped());
        show(keys);
    }
}

void RowsById::arrange(const std::vector<int64_t>& ids)
{
    // Rows that stay keep their key, and with it their cell. An id that is listed twice would put
    // its key into the list twice.
    std::erase_if(m_Keys, [&](const auto& row) { return std::ranges::count(ids, row.first) == 0; });
    std::vector<unsigned> keys;
    for (const int64_t id : ids)
        keys.push_back(keyOf(id));
    show(keys);
}

void RowsById::clear()
{
    arrange({});
}

void RowsById::show(const std::vector<unsigned>& keys)
{
    // The distance from the top is kept, not the raw offset, since the minimum moves with the
    // number of rows. At minimum -400 and offset -300 it is 100; if the minimum becomes -600, the
    // new offset is -500.
    const float scrolled = m_List->contentOffset().y - m_List->minContainerOffset().y;
    m_List->updateContent(keys);
    const float top = m_List->minContainerOffset().y;
    m_List->setContentOffset({0, std::clamp(top + scrolled, top, std::max(top, 0.f))});
    m_EmptyHint->setVisible(keys.empty());
}
