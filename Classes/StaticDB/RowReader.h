#pragma once

// How the text of a table falls into rows, fields and values. A row ends with a CR; tabs stand between its fields.

#include "Numbers.h"

#include <concepts>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class RowReader;

/// Stands for a column or a part that nothing reads.
inline constexpr struct Skip {
} skip;

/// The text of one column, or a piece of it.
class Field {
public:
    Field(std::string_view text, RowReader& reader) : m_Text(text), m_Reader(&reader) {}

    std::string_view text() const { return m_Text; }
    /// Always at least one piece; empty ones count.
    std::vector<Field> split(char separator) const;

    /// The number that the text begins with, or 0. Of one that is too large the low bits are kept.
    template <std::integral Number>
    Number number() const
    {
        const int64_t value = engine::leadingInteger(m_Text);
        if (!std::in_range<Number>(value))
            reportOverflow(value);
        return static_cast<Number>(value);
    }

    template <std::integral Number>
    void readInto(Number& target) const
    {
        target = number<Number>();
    }

    void readInto(float& target) const { target = static_cast<float>(number<int32_t>()); }
    void readInto(std::string& target) const { target = m_Text; }
    void readInto(Skip) const {}
    /// Anything else is read by a function of its own.
    void readInto(const std::invocable<Field> auto& parse) const { parse(*this); }

    /// Reads "a:b:c" into the targets. Targets without a part stay as they are, parts without a target are dropped.
    void readParts(auto&&... targets) const
    {
        const std::vector<Field> parts = split(':');
        size_t next = 0;
        ((next < parts.size() ? parts[next++].readInto(targets) : void()), ...);
    }

    /// Reads "a:b". A single number goes to both.
    void readPair(auto& first, auto& second) const
    {
        const std::vector<Field> parts = split(':');
        parts[0].readInto(first);
        parts[parts.size() > 1 ? 1 : 0].readInto(second);
    }

private:
    void reportOverflow(int64_t value) const;

    std::string_view m_Text;
    RowReader* m_Reader;
};

/// Walks through the rows of a table. It reads whatever can be read, and remembers what was wrong on the way.
class RowReader {
public:
    explicit RowReader(std::string_view text) : m_Rest(text) {}

    /// Steps to the next row, passing over damaged ones.
    bool next();

    /// Reads the row's columns into the targets, one each. A column "_" leaves its target as it is.
    void operator()(auto&&... targets)
    {
        expectColumns(sizeof...(targets));
        size_t column = 0;
        (readColumn(column++, targets), ...);
    }

    size_t columns() const { return m_Fields.size(); }

    void readColumn(size_t column, auto&& target) const
    {
        if (column < columns() && m_Fields[column].text() != "_")
            m_Fields[column].readInto(target);
    }

    /// Notes a fault of the present row.
    void report(std::string_view fault);
    /// The first fault in a sentence, with the number of the others; empty if there was none.
    std::string faults() const;

private:
    void expectColumns(size_t count);

    std::string_view m_Rest;
    std::vector<Field> m_Fields;
    int m_Row = 0;
    int m_FaultCount = 0;
    std::string m_FirstFault;
};

/// Whether these bytes are what deciphering with a wrong key leaves.
bool isGibberish(std::string_view text);
