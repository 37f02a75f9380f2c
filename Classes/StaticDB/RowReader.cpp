/*
 * Cuts a table's text into rows and fields and keeps account of its faults. `next` takes one row
 * at a time off the remaining text and splits it at the tabs; damaged rows are reported and passed
 * over. Fields point back to their reader, so a number that overflows is noted under the present
 * row.
 */
#include "RowReader.h"

#include <fmt/core.h>

#include <algorithm>

namespace {

/// No table holds such a byte; among random ones it is every ninth.
bool isForeign(char byte)
{
    return static_cast<unsigned char>(byte) < ' ' && byte != '\t' && byte != '\n' && byte != '\r';
}

} // namespace

bool isGibberish(std::string_view text)
{
    // A spoiled block or two don't condemn a short table.
    constexpr size_t tolerated = 3;
    const size_t foreign = std::count_if(text.begin(), text.end(), isForeign);
    // A text of 320 bytes may hold 10 foreign bytes; the 11th condemns it.
    return foreign > std::max(tolerated, text.size() / 32);
}

std::vector<Field> Field::split(char separator) const
{
    std::vector<Field> pieces;
    pieces.reserve(std::count(m_Text.begin(), m_Text.end(), separator) + 1);
    // The `<=` yields the empty piece after a final separator, and one piece for an empty text.
    for (size_t start = 0; start <= m_Text.size();) {
        const size_t end = std::min(m_Text.find(separator, start), m_Text.size());
        pieces.emplace_back(m_Text.substr(start, end - start), *m_Reader);
        start = end + 1;
    }
    return pieces;
}

void Field::reportOverflow(int64_t value) const
{
    m_Reader->report(fmt::format("holds the number {}, which doesn't fit its column", value));
}

bool RowReader::next()
{
    while (!m_Rest.empty() && m_Rest != "\n") {
        // Damaged rows count too, so reports give the row's place in the whole text.
        ++m_Row;
        const size_t end = m_Rest.find('\r');
        if (end == std::string_view::npos) {
            report("is cut off");
            break;
        }
        const std::string_view row = m_Rest.substr(0, end);
        m_Rest.remove_prefix(end + 1);
        if (std::none_of(row.begin(), row.end(), isForeign)) {
            m_Fields = Field(row, *this).split('\t');
            return true;
        }
        report("is damaged");
    }
    // Dropping the rest after a cut-off row makes further calls answer false as well.
    m_Rest = {};
    return false;
}

void RowReader::expectColumns(size_t count)
{
    if (columns() != count)
        report(fmt::format("has {} fields instead of {}", columns(), count));
}

void RowReader::report(std::string_view fault)
{
    if (m_FaultCount++ == 0)
        m_FirstFault = fmt::format("row {} {}", m_Row, fault);
}

std::string RowReader::faults() const
{
    return m_FaultCount > 1 ? fmt::format("{} (and {} more)", m_FirstFault, m_FaultCount - 1) : m_FirstFault;
}
