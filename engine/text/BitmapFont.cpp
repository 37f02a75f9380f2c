/*
 * Builds a font from a text description and the pictures it names. Loading reads the description
 * line by line, remembers the pages and cuts each glyph out of its page, so a page line has to
 * come before the glyphs on it. Characters not found are borrowed from an outlined text font at
 * the first request and kept in the same map as those read.
 */
#include "BitmapFont.h"

#include "FileCache.h"
#include "Log.h"
#include "Numbers.h"
#include "TextFont.h"

#include <algorithm>

namespace engine {

namespace {

constexpr float kLargestCell = 1024;

/// One line of a description: a kind, then pairs of key=value.
class Fields {
public:
    explicit Fields(std::string_view line) : m_Line(line) {}

    std::string_view kind() const { return m_Line.substr(0, m_Line.find(' ')); }

    std::string_view text(std::string_view key) const
    {
        const std::string marker = fmt::format(" {}=", key);
        const size_t start = m_Line.find(marker);
        if (start == m_Line.npos)
            return {};
        const std::string_view rest = m_Line.substr(start + marker.size());
        // For a quoted letters.png the closing quote is at index 12, so 11 characters are taken.
        return rest.starts_with('"') ? rest.substr(1, rest.find('"', 1) - 1) : rest.substr(0, rest.find(' '));
    }

    int number(std::string_view key) const { return parseInt(text(key)).value_or(0); }
    Vec2 pair(std::string_view x, std::string_view y) const { return {number(x), number(y)}; }

private:
    std::string_view m_Line;
};

std::string_view takeLine(std::string_view& text)
{
    const std::string_view line = text.substr(0, text.find('\n'));
    // The last line may lack its newline; the minimum keeps the cut within the text.
    text.remove_prefix(std::min(line.size() + 1, text.size()));
    return line;
}

uint64_t pairOf(char32_t first, char32_t second)
{
    // The order counts: 65 before 86 and 86 before 65 give different keys.
    return uint64_t{first} << 32 | second;
}

/// Nothing when the line is cut off or its cell doesn't lie on the page.
std::optional<Glyph> readGlyph(const Fields& fields, const Picture& page)
{
    const Rect cell{fields.pair("x", "y"), {fields.number("width"), fields.number("height")}};
    const Rect whole{{}, page.size};
    // Missing numbers read as 0, so a line that was cut off early is told by its absent xadvance.
    if (!page || fields.text("xadvance").empty() || cell.size.width < 0 || cell.size.height < 0 ||
        !whole.contains(cell.origin) || !whole.contains({cell.right(), cell.top()}))
        return {};

    // The file measures yoffset down from the top of the line: with 1 and a height of 35 the lower
    // edge lies at -36.
    const Vec2 offset = fields.pair("xoffset", "yoffset");
    const bool blank = cell.size.width == 0 || cell.size.height == 0;
    return Glyph{blank ? Picture{} : page.part(cell),
                 {{offset.x, -offset.y - cell.size.height}, cell.size},
                 static_cast<float>(fields.number("xadvance"))};
}

} // namespace

std::shared_ptr<BitmapFont> BitmapFont::load(std::string_view fileName)
{
    static FileCache<std::shared_ptr<BitmapFont>> fonts;
    return fonts.get(fileName, [fileName] {
        auto font = std::make_shared<BitmapFont>();
        const auto description = Files::read(fileName);
        if (!description || !font->read(*description, Files::folderOf(fileName)))
            logProblem("The bitmap font {} is {}", fileName, description ? "damaged" : "missing");
        return font;
    });
}

/// Keeps the glyphs up to the first fault.
bool BitmapFont::read(std::string_view description, std::string_view folder)
{
    std::map<int, Picture> pages;
    while (!description.empty()) {
        const Fields fields(takeLine(description));
        if (fields.kind() == "info") {
            // A negative size counts by its amount, and 0 or a missing one becomes 1.
            m_Size = std::clamp(std::abs(static_cast<float>(fields.number("size"))), 1.f, kLargestCell);
        } else if (fields.kind() == "common") {
            m_LineHeight = std::clamp(static_cast<float>(fields.number("lineHeight")), 1.f, kLargestCell);
        } else if (fields.kind() == "page") {
            pages[fields.number("id")] = findPictureQuietly(fmt::format("{}{}", folder, fields.text("file")));
        } else if (fields.kind() == "char") {
            // An unknown page gives an empty picture here, which readGlyph refuses; reading then
            // ends, and later glyphs and kernings are left out.
            const auto glyph = readGlyph(fields, pages[fields.number("page")]);
            if (!glyph)
                return false;
            m_Glyphs[fields.number("id")] = *glyph;
        } else if (fields.kind() == "kerning") {
            m_Kerning[pairOf(fields.number("first"), fields.number("second"))] =
                static_cast<float>(fields.number("amount"));
        }
    }
    return !m_Glyphs.empty();
}

const Glyph& BitmapFont::glyph(char32_t character)
{
    const auto found = m_Glyphs.find(character);
    // References into an unordered_map survive its growth, so glyphs handed out earlier stay
    // valid.
    return found != m_Glyphs.end() ? found->second : m_Glyphs[character] = borrow(character);
}

Glyph BitmapFont::borrow(char32_t character)
{
    const auto lender = TextFont::load({}, m_Size, TextFont::Look::Outlined);
    Glyph glyph = lender->glyph(character);
    // Brings the middles of both lines together: for heights of 37 and 31 the glyph goes down by
    // 3.
    glyph.area.origin.y -= (m_LineHeight - lender->lineHeight()) / 2;
    return glyph;
}

float BitmapFont::kerning(char32_t first, char32_t second)
{
    const auto found = m_Kerning.find(pairOf(first, second));
    return found != m_Kerning.end() ? found->second : 0;
}

} // namespace engine
