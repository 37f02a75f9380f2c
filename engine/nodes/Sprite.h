#pragma once

#include "Action.h"
#include "Node.h"
#include "Picture.h"
#include "Renderer.h"

#include <string>

namespace engine {

/// A picture that stands with its middle on its position. It fills the content size, which follows the picture unless
/// it is set afterwards.
class Sprite : public Node {
public:
    /// Without a picture and without size.
    static Sprite* create() { return make<Sprite>(); }
    /// From a frame name or a file. What is missing gives a stand-in, an empty name gives null.
    static Sprite* create(std::string_view name);
    static Sprite* create(const Picture& picture);
    Sprite() { setAnchorPoint({0.5f, 0.5f}); }

    const Picture& picture() const { return m_Picture; }
    /// An empty picture clears the sprite.
    void setPicture(const Picture& picture);
    /// A missing name keeps the old picture and answers false.
    bool setPicture(std::string_view name);
    /// The name that the picture was last set by; rehearsals find buttons by it.
    const std::string& pictureName() const { return m_PictureName; }

    /// Mirrors the picture only, never the children.
    void setFlippedX(bool flipped) { m_FlippedX = flipped; }
    void setFlippedY(bool flipped) { m_FlippedY = flipped; }
    void setBlend(Blend blend) { m_Blend = blend; }

protected:
    void setPictureOrStandIn(std::string_view name);
    void draw(Renderer& renderer, const Transform& toWorld, Rgba tint) override;

private:
    Picture m_Picture;
    Blend m_Blend = Blend::Normal;
    bool m_FlippedX = false;
    bool m_FlippedY = false;
    std::string m_PictureName;
};

/// The pictures "<prefix><first>.png" and those that follow; missing ones are left out.
std::vector<Picture> numberedPictures(std::string_view prefix, int first, int count);

/// For a sprite: shows the pictures one after the other. With `restore` it ends on the one that it had before.
Action animate(std::vector<Picture> pictures, float secondsEach, bool restore = false);

} // namespace engine
