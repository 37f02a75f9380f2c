/*
 * Turns a font number into a family and a size, and draws the text with either a bitmap label or a
 * shadowed text label. `build` makes exactly one of the two, and the other methods branch on
 * `m_Bitmap` or `m_Shadowed`. The inner node's scale is the product of a fitted scale, which `fit`
 * works out, and the stretch that callers set. Whatever changes the size or the width limit
 * therefore has to go through `fit`.
 */
#include "ZRLabelFont.h"

#include "BitmapLabel.h"
#include "Log.h"
#include "ZRLabelTTF.h"

#include <span>

using namespace engine;

namespace {

// The place in a table decides the font number, so an entry put in between would shift the numbers
// after it. Sizes have to fit into 8 bits.
constexpr uint8_t kTextSizes[] = {1, 18, 20, 22, 24, 25, 26, 28, 30, 32, 34, 36, 38, 40, 42, 160};
constexpr uint8_t kPlainSizes[] = {1, 18, 20, 22, 23, 24, 25, 26, 28, 30, 32, 34, 36, 38, 40, 42};
constexpr uint8_t kFineSizes[] = {1, 18, 20, 21, 22, 23, 24, 25, 26, 28, 30, 32, 34, 36, 38, 40, 42};
constexpr uint8_t kWideSizes[] = {1, 8, 15, 18, 20, 22, 24, 25, 26, 28, 30, 32, 34, 36, 38, 40, 42};

/// Consecutive ids that share a font.
struct FontFamily {
    uint16_t firstId;
    std::string_view font;
    float cellWidth; ///< 0 for the text font
    std::span<const uint8_t> sizes;
};

// Each family has to start where the one before ends: 17 + 16 sizes = 33, and 33 + 17 = 50. A
// changed table length means new first ids for the families below.
constexpr FontFamily kFamilies[] = {
    {1, kRoundedFont, 0, kTextSizes},
    {17, "myfont/gamefont01.fnt", 20, kPlainSizes},
    {33, "myfont/gamefont02.fnt", 32, kFineSizes},
    {50, "myfont/gamefont_num.fnt", 32, kPlainSizes},
    {66, "myfont/gamefont04.fnt", 32, kPlainSizes},
    {82, "myfont/gamefont05.fnt", 64, kPlainSizes},
    {98, "myfont/TypeFont0.fnt", 64, kWideSizes},
    {115, "myfont/TypeFont1.fnt", 64, kWideSizes},
    {132, "myfont/TypeFont2.fnt", 64, kWideSizes},
    {149, "myfont/TypeFont3.fnt", 64, kWideSizes},
    {166, "myfont/TypeFont4.fnt", 64, kWideSizes},
    {183, "myfont/TypeFont5.fnt", 64, kWideSizes},
    {200, "myfont/ColorNum.fnt", 64, kWideSizes},
};

// This has to be a number that `familyOf` finds, or `build` would call itself without end. 37 is
// entry 4 of the family from 33, which is size 22.
constexpr uint16_t kFallbackFont = 37;
/// The text font comes out smaller than a bitmap font of the same size.
constexpr float kTextFontFactor = 1.2f;
constexpr float kShrinkStep = 0.02f;

const FontFamily* familyOf(uint16_t id)
{
    for (const FontFamily& family : kFamilies)
        if (id >= family.firstId && id < family.firstId + family.sizes.size())
            return &family;
    return nullptr;
}

} // namespace

CZRLabelFont* CZRLabelFont::create(uint16_t fontId, std::string_view text)
{
    auto* label = make<CZRLabelFont>();
    label->build(fontId, text);
    return label;
}

CZRLabelFont* CZRLabelFont::create(uint16_t fontId, std::string_view text, Size box, HAlign horizontal,
                                   std::optional<VAlign> vertical)
{
    // The label is built empty, so that box and wrap width are in place before the text comes.
    CZRLabelFont* label = create(fontId);
    label->setBox(box, horizontal, vertical);
    label->setString(text);
    return label;
}

void CZRLabelFont::build(uint16_t fontId, std::string_view text)
{
    const FontFamily* family = familyOf(fontId);
    if (!family) {
        logProblem("There is no font {}", fontId);
        return build(kFallbackFont, text);
    }

    // Size, cell width and `m_Bitmap` have to be set before `fit`, which derives the base scale
    // from them.
    m_Text = text;
    m_FontSize = family->sizes[fontId - family->firstId];
    m_CellWidth = family->cellWidth;
    if (m_CellWidth > 0)
        m_Inner = m_Bitmap = BitmapLabel::create(text, family->font);
    else
        m_Inner = m_Shadowed = CZRLabelTTF::create(text, family->font, m_FontSize * kTextFontFactor);
    addChild(m_Inner);
    fit();
}

void CZRLabelFont::setBox(Size box, HAlign horizontal, std::optional<VAlign> vertical)
{
    if (m_Shadowed) {
        m_Shadowed->setDimensions(box);
        m_Shadowed->setHorizontalAlignment(horizontal);
        m_Shadowed->setVerticalAlignment(vertical.value_or(VAlign::Top));
        return;
    }

    // The text hangs on the edge that it is aligned to, so that it stays there when it is scaled.
    const Vec2 anchor{horizontal == HAlign::Left ? 0 : (horizontal == HAlign::Right ? 1 : 0.5f),
                      vertical == VAlign::Bottom ? 0 : (vertical == VAlign::Top ? 1 : 0.5f)};
    m_BoxWidth = box.width;
    // The wrap width counts before scaling. Size 32 in cells of 64 gives scale 0.5, so a box 200
    // wide wraps at 400.
    m_Bitmap->setWrapWidth(m_BoxWidth / baseScale());
    m_Bitmap->setHorizontalAlignment(horizontal);
    m_Bitmap->setAnchorPoint(anchor);
    // Left in a box of 200 by 40, without a vertical alignment, the anchor is (0, 0.5) and the
    // position (0, 20) - (100, 20) = (-100, 0).
    m_Bitmap->setPosition(Vec2(anchor.x * box.width, anchor.y * box.height) - box.middle());
}

void CZRLabelFont::setString(std::string_view text)
{
    m_Text = text;
    if (m_Bitmap)
        m_Bitmap->setText(m_Text);
    else
        m_Shadowed->setString(m_Text);
    // Without a width limit the scale doesn't depend on the text.
    if (m_MostWidth > 0)
        fit();
}

Size CZRLabelFont::unscaledTextSize() const
{
    return m_Bitmap ? m_Bitmap->textSize() : m_Shadowed->textSize();
}

Size CZRLabelFont::textSize() const
{
    const Size size = unscaledTextSize();
    return {size.width * m_Inner->scaleX(), size.height * m_Inner->scaleY()};
}

void CZRLabelFont::setFontSize(float size)
{
    if (m_Bitmap) {
        // A bitmap font has no size but its scale.
        m_FontSize = size;
        // A new size drops any earlier stretch. The wrap width depends on the base scale and has
        // to follow, except for size 0, which would divide by zero.
        m_Stretch = {1, 1};
        if (m_BoxWidth > 0 && size > 0)
            m_Bitmap->setWrapWidth(m_BoxWidth / baseScale());
    } else {
        m_Shadowed->setFontSize(size);
    }
    fit();
}

void CZRLabelFont::shrinkToFit(float width)
{
    // A width of 0 lifts the limit.
    m_MostWidth = width;
    fit();
}

void CZRLabelFont::setAdaptiveWidth(float width)
{
    if (m_Bitmap)
        shrinkToFit(width);
}

// Starts again from the base scale, so a shorter text grows back. With scale 0.5, width 400 and
// limit 190, it goes from 200 over 192 to 184 and stops at 0.46. It gives up at about 0.02, even
// if the text is still too wide. The stretch isn't counted against the limit.
void CZRLabelFont::fit()
{
    const float width = unscaledTextSize().width;
    m_FittedScale = baseScale();
    while (m_MostWidth > 0 && width * m_FittedScale > m_MostWidth && m_FittedScale > kShrinkStep)
        m_FittedScale -= kShrinkStep;
    m_Inner->setScale(m_FittedScale * m_Stretch.x, m_FittedScale * m_Stretch.y);
}

void CZRLabelFont::setScaleX(float scale)
{
    // The stretch is kept apart from the fitted scale, so that `fit` can apply it again after a
    // change of text.
    m_Stretch.x = scale;
    m_Inner->setScaleX(m_FittedScale * scale);
}

void CZRLabelFont::setScaleY(float scale)
{
    m_Stretch.y = scale;
    m_Inner->setScaleY(m_FittedScale * scale);
}

void CZRLabelFont::setOpacity(uint8_t opacity)
{
    Node::setOpacity(opacity);
    m_Inner->setOpacity(opacity);
}

void CZRLabelFont::setColor(Color color)
{
    Node::setColor(color);
    m_Inner->setColor(color);
}
