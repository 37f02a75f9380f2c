#pragma once

#include "Node.h"
#include "TextLayout.h"

#include <memory>
#include <string>

namespace engine {

/// A text in some font; `BitmapLabel` and `TextLabel` make one. It stands with its middle on its position. The glyphs
/// are quads, not nodes, so setting the text every frame is cheap. All lengths are the label's own, before its scale.
class Label : public Node {
public:
    const std::string& text() const { return m_Text; }
    void setText(std::string_view text);
    std::string_view shownText() const override { return m_Text; }

    /// Lines wrap at this width, 0 for never; the content size stays that of the text.
    void setWrapWidth(float width);
    /// Lines wrap at the box's width and are aligned in the box, which becomes the content size. Its height cuts
    /// nothing off. 0 leaves a direction free.
    void setBox(Size box);
    void setHorizontalAlignment(HAlign alignment);
    void setVerticalAlignment(VAlign alignment);

    /// The longest line and all lines, whatever the box. An empty text has no size.
    Size textSize() const { return m_Layout.textSize(); }
    int lineCount() const { return m_Layout.lineCount(); }
    int characterCount() const { return static_cast<int>(m_Layout.characters().size()); }

    /// The character at `index` as a child of its own, to be coloured or moved; null beyond the text. It lasts until
    /// the text or its layout changes.
    class Sprite* characterSprite(int index);

protected:
    Label(std::string_view text, std::shared_ptr<Font> font);

    void setFont(std::shared_ptr<Font> font);
    void draw(Renderer& renderer, const Transform& toWorld, Rgba tint) override;

private:
    void arrange();

    std::shared_ptr<Font> m_Font;
    std::string m_Text;
    TextStyle m_Style;
    TextLayout m_Layout;
    /// By character, once somebody has asked for one.
    std::vector<RefPtr<Node>> m_Sprites;
};

} // namespace engine
