/*
 * Reads XML with TinyXML behind a check of its own. A text loses its preamble, passes Inspection
 * and only then reaches the parser; a failure on the way is logged and gives an empty document.
 * XmlElement wraps a bare pointer into the parsed tree and turns null into empty answers, while
 * XmlDocument owns the tree through a shared pointer.
 */
#include "Xml.h"

#include "Files.h"
#include "Log.h"
#include "Numbers.h"
#include "Utf8.h"

#include <tinyxml.h>

#include <algorithm>
#include <cctype>

namespace engine {

namespace {

constexpr int DeepestNesting = 64;
/// The parser compares each attribute of an element with all before it.
constexpr int MostAttributes = 256;

/// Drops everything up to and including `end`. False when that never comes.
bool skipPast(std::string_view& text, std::string_view end)
{
    // When the end isn't found, the text stays untouched.
    const size_t found = text.find(end);
    if (found == text.npos)
        return false;
    text.remove_prefix(found + end.size());
    return true;
}

/// What follows the byte order mark and the declaration, which have nothing to say: all text is UTF-8.
std::string_view withoutPreamble(std::string_view text)
{
    // Whatever stands before the first "<" is dropped. A declaration that never closes stays, and
    // Inspection then refuses its "?" as the start of a tag.
    if (const size_t start = text.find('<'); start != text.npos)
        text.remove_prefix(start);
    if (text.starts_with("<?"))
        skipPast(text, "?>");
    return text;
}

/// Walks through a document before the parser does, which calls itself for every level and takes a cut-off text for a
/// whole one. Whatever the two might read differently is refused, so that no depth can hide from the count.
class Inspection {
public:
    explicit Inspection(std::string_view text) : m_Rest(text) {}

    /// Null when all is well.
    const char* findFault()
    {
        // The parser gets a C string, which would end at the first zero byte, so the rest would go
        // unread.
        if (m_Rest.find('\0') != m_Rest.npos || !Utf8::isValid(m_Rest))
            return "it is no UTF-8 text";
        if (!hasSoundReferences(m_Rest))
            return "a character reference is damaged";
        while (skipPast(m_Rest, "<")) {
            if (!skipMarkup())
                return "a tag is damaged";
            // The root counts as 1, so 64 levels pass and the 65th is refused.
            if (m_Depth > DeepestNesting)
                return "it is nested too deeply";
        }
        return m_Depth == 0 ? nullptr : "it is cut off";
    }

private:
    /// The parser takes everything from "&#" to the next semicolon for one character, tags included.
    static bool hasSoundReferences(std::string_view text)
    {
        while (skipPast(text, "&#")) {
            const size_t end = text.find_first_not_of("0123456789abcdefABCDEFx");
            if (end == text.npos || text[end] != ';')
                return false;
        }
        return true;
    }

    bool skipMarkup()
    {
        // The first search uses up the dashes of the opening itself, so that "<!-->" doesn't count
        // as a closed comment.
        if (m_Rest.starts_with("!--"))
            return skipPast(m_Rest, "--") && skipPast(m_Rest, "-->");
        if (m_Rest.starts_with("![CDATA["))
            return skipPast(m_Rest, "]]>");
        // A closing tag without an open element takes the depth below zero and fails. Names aren't
        // compared here, only counted.
        if (m_Rest.starts_with('/'))
            return --m_Depth >= 0 && skipPast(m_Rest, ">");
        // Must come after comments and CDATA, which also start with "!" but may contain ">".
        if (m_Rest.starts_with('!'))
            return skipPast(m_Rest, ">");
        return skipOpeningTag();
    }

    bool skipOpeningTag()
    {
        if (m_Rest.empty() || !(std::isalpha(static_cast<unsigned char>(m_Rest[0])) || m_Rest[0] == '_'))
            return false;
        // Each turn takes one attribute or the end of the tag. The one turn beyond MostAttributes
        // lets a tag with exactly 256 still reach its ">".
        for (int attributes = 0; attributes <= MostAttributes; ++attributes) {
            const size_t stop = m_Rest.find_first_of("=>\"'");
            if (stop == m_Rest.npos)
                return false;
            if (m_Rest[stop] == '>') {
                // "<a/>" opens nothing that needs closing, so the depth stays.
                m_Depth += m_Rest.substr(0, stop).ends_with('/') ? 0 : 1;
                return skipPast(m_Rest, ">");
            }
            // Quoted values are skipped whole, because a ">" inside one doesn't end the tag.
            if (m_Rest[stop] != '=' || !skipPast(m_Rest, "=") || !skipQuotation())
                return false;
        }
        return false;
    }

    bool skipQuotation()
    {
        // With nothing but blanks left, the search gives npos, and the minimum empties the text
        // instead; the quote is then empty and refused.
        m_Rest.remove_prefix(std::min(m_Rest.find_first_not_of(" \t\r\n"), m_Rest.size()));
        const std::string_view quote = m_Rest.substr(0, 1);
        return (quote == "\"" || quote == "'") && skipPast(m_Rest, quote) && skipPast(m_Rest, quote);
    }

    std::string_view m_Rest;
    int m_Depth = 0;
};

} // namespace

std::string_view XmlElement::name() const
{
    return m_Element ? m_Element->Value() : "";
}

std::string_view XmlElement::text() const
{
    // TinyXML gives null when the first child is no text, as in "<a><b/>x</a>", so that counts as
    // empty.
    const char* text = m_Element ? m_Element->GetText() : nullptr;
    return text ? text : "";
}

XmlElement XmlElement::child(const char* name) const
{
    return m_Element ? m_Element->FirstChildElement(name) : nullptr;
}

std::vector<XmlElement> XmlElement::children(const char* name) const
{
    std::vector<XmlElement> found;
    for (auto* one = m_Element ? m_Element->FirstChildElement() : nullptr; one; one = one->NextSiblingElement()) {
        if (!name || one->ValueStr() == name)
            found.emplace_back(one);
    }
    return found;
}

bool XmlElement::has(const char* attribute) const
{
    return m_Element && m_Element->Attribute(attribute);
}

std::string_view XmlElement::getString(const char* attribute, std::string_view fallback) const
{
    const char* value = m_Element ? m_Element->Attribute(attribute) : nullptr;
    // An attribute that is present but empty gives empty text, not the fallback. The view points
    // into the document.
    return value ? value : fallback;
}

int XmlElement::getInt(const char* attribute, int fallback) const
{
    return parseInt(getString(attribute)).value_or(fallback);
}

float XmlElement::getFloat(const char* attribute, float fallback) const
{
    return parseFloat(getString(attribute)).value_or(fallback);
}

bool XmlElement::getBool(const char* attribute, bool fallback) const
{
    return parseBool(getString(attribute)).value_or(fallback);
}

XmlDocument XmlDocument::load(std::string_view fileName)
{
    if (const auto text = Files::read(fileName))
        return parse(*text, fileName);
    logProblem("{} is missing", fileName);
    return {};
}

XmlDocument XmlDocument::parse(std::string_view text, std::string_view origin)
{
    text = withoutPreamble(text);
    if (const char* fault = Inspection(text).findFault()) {
        logProblem("{} is refused: {}", origin, fault);
        return {};
    }

    // A setting for all of TinyXML, made before parsing; otherwise runs of blanks in texts would
    // shrink to one.
    TiXmlBase::SetCondenseWhiteSpace(false);
    const auto parsed = std::make_shared<TiXmlDocument>();
    // The copy adds the closing zero that Parse needs and a view doesn't promise.
    parsed->Parse(std::string(text).c_str(), nullptr, TIXML_ENCODING_UTF8);
    if (parsed->Error() || !parsed->RootElement()) {
        logProblem("{} is damaged: {}", origin, parsed->Error() ? parsed->ErrorDesc() : "it has no element");
        return {};
    }
    XmlDocument document;
    document.m_Document = parsed;
    return document;
}

XmlElement XmlDocument::root() const&
{
    // The element doesn't share ownership of the tree, so the document has to outlive it.
    return m_Document ? m_Document->RootElement() : nullptr;
}

} // namespace engine
