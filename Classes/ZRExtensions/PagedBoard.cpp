/*
 * Builds a list with a page label and two turning buttons, and redraws them for whatever page its
 * owner reports. A press only passes the wanted page to `onTurn`; `m_Page` moves when the owner
 * calls `showPage`, which also sizes the list. `rankIn` counts from that same `m_Page`, so ranks
 * are right only after `showPage`.
 */
#include "PagedBoard.h"

#include "FriendRules.h"
#include "Toolkit.h"

PagedBoard* PagedBoard::create(const Style& style, std::function<void(int page)> onTurn)
{
    auto* board = make<PagedBoard>();
    const Page page(board);
    const auto addButton = [&](int step, uint16_t caption) {
        const Vec2 at = style.labelAt + Vec2(step, 0) * style.buttonDistance;
        // The handler holds copies because it outlives this call, and it reads `m_Page` at the
        // press, so the step counts from the page shown then.
        return page.button(at, style.button, textOf(caption), [=] { onTurn(board->m_Page + step); });
    };

    board->m_HidesSpareButtons = style.hidesSpareButtons;
    board->m_List = page.list(style.listAt, style.view, {style.view.width, style.rowHeight});
    board->m_Label = page.text(style.labelAt, 40);
    board->m_Previous = addButton(-1, 40539);
    board->m_Next = addButton(1, 40540);
    board->showPage(0, 1, 0);
    return board;
}

void PagedBoard::showPage(int page, int pageCount, size_t rows)
{
    m_Page = page;
    // Widened before adding, so that the largest int can't overflow.
    m_Label->setString(fmt::format("{}/{}", int64_t{page} + 1, pageCount));
    offer(m_Previous, page > 0);
    offer(m_Next, int64_t{page} + 1 < pageCount);
    m_List->updateContent(CZRTableView::countedKeys(rows));
    m_List->scrollToFraction(0);
}

void PagedBoard::offer(CZRButton* button, bool usable) const
{
    if (m_HidesSpareButtons)
        button->setVisible(usable);
    else
        button->setUsable(usable);
}

Page PagedBoard::fillRow(size_t row)
{
    const Page cell = Page(this).cell(m_List, static_cast<unsigned>(row));
    // Without this, a row filled again would stack its new content on the old.
    cell.node()->removeAllChildren();
    return cell;
}

int PagedBoard::rankIn(size_t row) const
{
    return static_cast<int>(m_Page * kRanksPerPage + row + 1);
}

size_t PagedBoard::rowCount() const
{
    return m_List->keys().size();
}
