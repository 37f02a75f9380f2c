#pragma once

#include "Showcase.h"

#include <string_view>

namespace showcase {

constexpr engine::Size kPageSize{640, 880};
constexpr std::string_view kBitmapFont = "myfont/gamefont02.fnt";

/// Adds `node` to `parent` at `position` and hands it back.
template <class T>
T* put(engine::Node& parent, engine::Vec2 position, T* node)
{
    node->setPosition(position);
    parent.addChild(node);
    return node;
}

/// Cuts a page into equal fields, row by row from the top.
class Shelf {
public:
    Shelf(engine::Node& page, int columns, int rows);

    /// The next field, with its caption. Answers a node in its middle; what leaves the field is cut off.
    engine::Node& next(std::string_view caption);
    engine::Size fieldSize() const { return m_FieldSize; }

private:
    engine::Node& m_Page;
    int m_Columns;
    engine::Size m_FieldSize;
    int m_Used = 0;
};

void buildNodes(engine::Node& page);
void buildActions(engine::Node& page);
void buildText(engine::Node& page);
void buildInput(engine::Node& page);

/// As many as the files of the package need.
std::vector<Showcase::Page> particlePages();
std::vector<Showcase::Page> skeletonPages();

} // namespace showcase
