/*
 * Keeps a sprite's picture, name and content size in step, and draws the picture stretched over
 * that size. Pictures set by name go through setPictureOrStandIn, which fills in whatever the
 * lookup gives, while the public overload by name looks first and refuses a missing one. The free
 * functions build frame animations on top: numberedPictures collects the frames and animate swaps
 * them through setPicture as a tween runs.
 */
#include "Sprite.h"

#include <fmt/core.h>

#include <algorithm>

namespace engine {

Sprite* Sprite::create(std::string_view name)
{
    if (name.empty())
        return nullptr;
    Sprite* sprite = create();
    sprite->setPictureOrStandIn(name);
    return sprite;
}

Sprite* Sprite::create(const Picture& picture)
{
    Sprite* sprite = create();
    sprite->setPicture(picture);
    return sprite;
}

void Sprite::setPicture(const Picture& picture)
{
    m_Picture = picture;
    // A picture given directly has no name, so the sprite can't be found by its former one.
    m_PictureName.clear();
    setContentSize(picture.size);
}

bool Sprite::setPicture(std::string_view name)
{
    if (!findPicture(name))
        return false;
    setPictureOrStandIn(name);
    return true;
}

void Sprite::setPictureOrStandIn(std::string_view name)
{
    m_Picture = pictureOrStandIn(name);
    m_PictureName = name;
    setContentSize(m_Picture.size);
}

void Sprite::draw(Renderer& renderer, const Transform& toWorld, Rgba tint)
{
    const Rect area{{}, contentSize()};
    if (m_FlippedX || m_FlippedY)
        renderer.draw(m_Picture.mirrored(m_FlippedX, m_FlippedY), toWorld, area, tint, m_Blend);
    else
        renderer.draw(m_Picture, toWorld, area, tint, m_Blend);
}

std::vector<Picture> numberedPictures(std::string_view prefix, int first, int count)
{
    std::vector<Picture> pictures;
    for (int number = first; number < first + count; ++number)
        if (const Picture picture = findPicture(fmt::format("{}{}.png", prefix, number)))
            pictures.push_back(picture);
    return pictures;
}

Action animate(std::vector<Picture> pictures, float secondsEach, bool restore)
{
    const auto count = static_cast<float>(pictures.size());
    return tween(secondsEach * count, [pictures = std::move(pictures), count, restore](Node& node) -> Pose {
        auto* sprite = dynamic_cast<Sprite*>(&node);
        if (!sprite || pictures.empty())
            return [](float) {};
        // The picture is copied when the run starts, because the first frame overwrites the
        // sprite's own.
        return [sprite, &pictures, count, restore, before = sprite->picture()](float share) {
            // The small addition keeps a share that rounding left just under a frame's start from
            // showing the frame before. With 4 pictures a share of 0.5 gives 2.001 and so index 2;
            // a share of 1 gives 4.001, which is clamped to the last index, 3.
            const auto index = static_cast<size_t>(std::clamp(share * count + 1e-3f, 0.f, count - 1));
            sprite->setPicture(restore && share >= 1 ? before : pictures[index]);
        };
    });
}

} // namespace engine
