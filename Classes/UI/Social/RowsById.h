#pragma once

#include "HubFrame.h"

#include <map>

/// Of the words that say how long ago a gift or mail was sent.
constexpr engine::Color kAgeColor{255, 198, 0};

/// The list of a social screen: a row for each player, gift or mail, and a line of text while there is none. What
/// comes or goes leaves the list scrolled as far as it was.
class RowsById : public engine::Node {
public:
    enum Footer { kWithFooter, kNoFooter };
    /// The middle of the room that a list with a footer leaves below its line.
    static constexpr float kFooter = 172;

    /// It belongs at the origin of an area that keeps to the bottom.
    static RowsById* create(float rowHeight, uint16_t emptyText, Footer footer = kWithFooter);

    /// Empties that row, or appends it, for the owner to fill. The page counts from the row's middle, and handlers in
    /// it must be lambdas.
    Page fill(int64_t id);
    /// Null without such a row.
    engine::Node* find(int64_t id) const;
    std::vector<int64_t> ids() const;

    void remove(int64_t id);
    /// Keeps the rows of these ids, in this order. Those that are new are empty.
    void arrange(const std::vector<int64_t>& ids);
    void clear();
    /// Rows are on their way: until the next change the list doesn't call itself empty.
    void awaitRows() { m_EmptyHint->setVisible(false); }

private:
    unsigned keyOf(int64_t id);
    void show(const std::vector<unsigned>& keys);

    float m_RowHeight = 0;
    CZRTableView* m_List = nullptr;
    engine::Node* m_EmptyHint = nullptr;
    /// The list's keys are too short for ids.
    std::map<int64_t, unsigned> m_Keys;
    unsigned m_LastKey = 0;
};
