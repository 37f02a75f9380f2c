/*
 * Shows a list of pages one at a time under a title line. Turning to a page removes all that the
 * scene holds and calls the page's build function again, so a page always starts afresh and keeps
 * no state. Shelf is the helper with which pages lay out captioned fields.
 */
#include "Showcase.h"

#include "BitmapLabel.h"
#include "Engine.h"
#include "ShowcasePages.h"

using namespace engine;
using namespace showcase;

Shelf::Shelf(Node& page, int columns, int rows)
    : m_Page(page), m_Columns(columns), m_FieldSize(kPageSize.width / columns, kPageSize.height / rows)
{
}

Node& Shelf::next(std::string_view caption)
{
    // y grows upwards while rows are filled from the top. With 4 columns and 5 rows a field is 160
    // x 176, so the fifth one (m_Used is 4) is in column 0 of row 1, with its corner at 0, 880 -
    // 176 * 2 = 528.
    const Vec2 corner{m_FieldSize.width * (m_Used % m_Columns),
                      kPageSize.height - m_FieldSize.height * (m_Used / m_Columns + 1)};
    ++m_Used;
    Node* field = put(m_Page, corner + Vec2{2, 2},
                      ColorLayer::create({58, 66, 112}, {m_FieldSize.width - 4, m_FieldSize.height - 4}));
    field->setClipsChildren(true);
    const Vec2 middle = field->contentSize().middle();
    Node* content = put(*field, middle + Vec2{0, 8}, Node::create());
    Node* label = put(*field, {middle.x, 12}, BitmapLabel::create(caption, kBitmapFont));
    // Captions are drawn at half size, or smaller where they would come closer than 6 to the edge
    // of their field.
    label->setScale(std::min(0.5f, (m_FieldSize.width - 12) / label->contentSize().width));
    return *content;
}

bool Showcase::init(int page)
{
    // The list has to be filled before turnTo, which divides by its length.
    m_Pages = {{"Nodes", buildNodes}, {"Actions", buildActions}, {"Text", buildText}, {"Input", buildInput}};
    for (const auto& pages : {particlePages(), skeletonPages()})
        m_Pages.insert(m_Pages.end(), pages.begin(), pages.end());
    setTouchEnabled(true);
    turnTo(page);
    return true;
}

void Showcase::turnTo(int page)
{
    // The remainder of a negative number is negative in C++, hence the second one. With 8 pages,
    // page 0 gives (-1 + 8) % 8 + 1 = 8, and page 9 gives 1.
    m_Page = ((page - 1) % pageCount() + pageCount()) % pageCount() + 1;
    const Page& shown = m_Pages[m_Page - 1];

    removeAllChildren();
    addChild(ColorLayer::create({27, 20, 54}));
    shown.build(*put(*this, {}, Node::create()));
    put(*this, {320, 920},
        BitmapLabel::create(fmt::format("{}  {}/{}", shown.title, m_Page, pageCount()), kBitmapFont));
    put(*this, {40, 920}, BitmapLabel::create("<", kBitmapFont));
    put(*this, {600, 920}, BitmapLabel::create(">", kBitmapFont));
}

bool Showcase::onTouchBegan(const Touch& touch)
{
    const Vec2 point = toNodeSpace(touch.location);
    // The title stands above the page's 880, so touches below that line are left alone here.
    if (point.y < kPageSize.height)
        return false;
    turnTo(m_Page + (point.x < kPageSize.middle().x ? -1 : 1));
    return true;
}
