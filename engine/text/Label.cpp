/*
 * Lays out a text with a font and draws it glyph by glyph. Changes of text, style or font end in
 * arrange(), which drops the character sprites, places the characters anew and takes over the
 * content size. draw() paints from that layout and leaves out the characters that have become
 * child sprites.
 */
#include "Label.h"

#include "Sprite.h"

namespace engine {

Label::Label(std::string_view text, std::shared_ptr<Font> font) : m_Font(std::move(font)), m_Text(text)
{
    setAnchorPoint({0.5f, 0.5f});
    arrange();
}

void Label::setText(std::string_view text)
{
    if (text == m_Text)
        return;
    m_Text = text;
    arrange();
}

void Label::setWrapWidth(float width)
{
    m_Style.wrapWidth = width;
    arrange();
}

void Label::setBox(Size box)
{
    m_Style.box = box;
    // The box's width replaces a wrap width that was set before; this call also arranges the text.
    setWrapWidth(box.width);
}

void Label::setHorizontalAlignment(HAlign alignment)
{
    m_Style.horizontal = alignment;
    arrange();
}

void Label::setVerticalAlignment(VAlign alignment)
{
    m_Style.vertical = alignment;
    arrange();
}

void Label::setFont(std::shared_ptr<Font> font)
{
    m_Font = std::move(font);
    // The layout still points at glyphs that the old font handed out, so it must be rebuilt before
    // it is used again.
    arrange();
}

void Label::arrange()
{
    for (Node* sprite : std::exchange(m_Sprites, {}))
        if (sprite)
            sprite->removeFromParent();
    m_Layout.arrange(m_Text, *m_Font, m_Style);
    setContentSize(m_Layout.size());
}

Sprite* Label::characterSprite(int index)
{
    if (index < 0 || index >= characterCount())
        return nullptr;

    // One slot for each character: draw() indexes this list as soon as it isn't empty.
    m_Sprites.resize(characterCount());
    if (!m_Sprites[index]) {
        const TextLayout::Character& character = m_Layout.characters()[index];
        Sprite* sprite = Sprite::create();
        sprite->setPicture(character.glyph->picture);
        sprite->setContentSize(character.area().size);
        sprite->setPosition(character.area().middle());
        addChild(sprite);
        setCascadeColor(true);
        setCascadeOpacity(true);
        m_Sprites[index] = sprite;
    }
    return static_cast<Sprite*>(m_Sprites[index].get());
}

void Label::draw(Renderer& renderer, const Transform& toWorld, Rgba tint)
{
    // Most rows of a long list lie outside its view. Outlines, and lines that overflow the box, reach beyond it.
    const Size size = m_Layout.size();
    // Alignment decides to which side lines overflow, so the excess is added on both. Three lines
    // of 20 in a box 20 high give 40 + 20 = 60, and the ink runs from -60 to 80.
    const Vec2 reach{std::max(textSize().width - size.width, 0.f) + m_Font->lineHeight(),
                     std::max(textSize().height - size.height, 0.f) + m_Font->lineHeight()};
    const Rect ink{-reach, {size.width + 2 * reach.x, size.height + 2 * reach.y}};
    const Size seen = toWorld.bounds(ink).overlap(renderer.visibleArea()).size;
    if (tint.a == 0 || seen.width <= 0 || seen.height <= 0)
        return;

    const auto& characters = m_Layout.characters();
    for (size_t index = 0; index < characters.size(); ++index)
        if (characters[index].glyph->picture && (m_Sprites.empty() || !m_Sprites[index]))
            renderer.draw(characters[index].glyph->picture, toWorld, characters[index].area(), tint);
}

} // namespace engine
