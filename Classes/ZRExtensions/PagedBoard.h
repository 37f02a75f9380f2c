#pragma once

#include "Page.h"

#include <functional>

/// A leaderboard that shows one page at a time: the list of its rows, and below it "2/5" between the buttons that
/// turn the page. Pages and rows count from 0. The owner fetches the pages and fills the rows.
class PagedBoard : public engine::Node {
public:
    /// The defaults are those of a child screen of the main menu, whose list grows with the window.
    struct Style {
        engine::Vec2 listAt{35, 260};
        engine::Size view{586, 440 + GetAdaptiveAddHeight()};
        float rowHeight = 130;
        engine::Vec2 labelAt{320, 225};
        float buttonDistance = 200; ///< from the label, to either side
        std::string_view button = "new_ui/btn_5.png";
        bool hidesSpareButtons = false; ///< at the first and the last page; otherwise they turn grey
    };

    /// `onTurn` is told the page that the player wants. The board stays as it is until `showPage`.
    static PagedBoard* create(const Style& style, std::function<void(int page)> onTurn);

    /// Goes to the top of a page of so many rows. Rows that were there before keep what they show.
    void showPage(int page, int pageCount, size_t rows);
    /// Empties a row of that page, for the owner to fill. Handlers in it must be lambdas.
    Page fillRow(size_t row);
    /// The rank, from 1, that stands in a row of this page.
    int rankIn(size_t row) const;

    int page() const { return m_Page; }
    size_t rowCount() const;

private:
    void offer(CZRButton* button, bool usable) const;

    bool m_HidesSpareButtons = false;
    int m_Page = 0;
    CZRTableView* m_List = nullptr;
    CZRLabelFont* m_Label = nullptr;
    CZRButton* m_Previous = nullptr;
    CZRButton* m_Next = nullptr;
};
