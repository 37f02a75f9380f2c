#pragma once

#include <array>
#include <cassert>
#include <cstddef>

/// A list of at most `Capacity` items that needs no heap: a step of a fight allocates nothing.
template <class Item, size_t Capacity>
class FixedList {
public:
    void push_back(const Item& item)
    {
        assert(m_Size < Capacity);
        m_Items[m_Size++] = item;
    }

    /// The last item takes the place of the one that goes.
    void eraseUnordered(Item* item) { *item = m_Items[--m_Size]; }
    void clear() { m_Size = 0; }

    size_t size() const { return m_Size; }
    bool empty() const { return m_Size == 0; }
    Item& operator[](size_t index) { return m_Items[index]; }
    const Item& operator[](size_t index) const { return m_Items[index]; }
    Item* begin() { return m_Items.data(); }
    Item* end() { return m_Items.data() + m_Size; }
    const Item* begin() const { return m_Items.data(); }
    const Item* end() const { return m_Items.data() + m_Size; }

private:
    std::array<Item, Capacity> m_Items;
    size_t m_Size = 0;
};
