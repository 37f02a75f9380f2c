#pragma once

#include <memory>
#include <string_view>
#include <vector>

class TiXmlDocument;
class TiXmlElement;

namespace engine {

/// An element of a document, valid for as long as that lives. One that is absent has no name, no children and only
/// fallbacks, so that a path needs no check at every step.
class XmlElement {
public:
    XmlElement(const TiXmlElement* element = nullptr) : m_Element(element) {}
    explicit operator bool() const { return m_Element != nullptr; }

    std::string_view name() const;
    /// What stands between its tags, with its blanks.
    std::string_view text() const;

    XmlElement child(const char* name) const;
    /// The child elements of that name, or all of them.
    std::vector<XmlElement> children(const char* name = nullptr) const;

    // Attributes. One that is missing or not of the kind asked for gives the fallback.
    bool has(const char* attribute) const;
    std::string_view getString(const char* attribute, std::string_view fallback = {}) const;
    int getInt(const char* attribute, int fallback = 0) const;
    float getFloat(const char* attribute, float fallback = 0) const;
    bool getBool(const char* attribute, bool fallback = false) const;

private:
    const TiXmlElement* m_Element;
};

/// A parsed UTF-8 document. What is missing, damaged or nested deeper than 64 gives one log line and a document that
/// is false and whose root is absent.
class XmlDocument {
public:
    static XmlDocument load(std::string_view fileName);
    /// `origin` names the text in the log line.
    static XmlDocument parse(std::string_view text, std::string_view origin);

    explicit operator bool() const { return m_Document != nullptr; }
    XmlElement root() const&;
    XmlElement root() const&& = delete;

private:
    std::shared_ptr<const TiXmlDocument> m_Document;
};

} // namespace engine
