/*
 * Cuts a picture into three by three parts and draws each into the matching cell of the content
 * size. The same borders are measured off in the picture and in the content, so the corners keep
 * their size while the middle strips stretch.
 */
#include "NineSlice.h"

#include <algorithm>

namespace engine {

namespace {

/// The four edges of three strips along `length`. Borders that don't fit shrink together.
std::array<float, 4> edges(float length, float firstBorder, float lastBorder)
{
    // Borders of 30 and 30 in a length of 40 are scaled by 2/3 to 20 each, and the middle strip is
    // left with nothing.
    const float fit = firstBorder + lastBorder > length ? length / (firstBorder + lastBorder) : 1;
    return {0, firstBorder * fit, length - lastBorder * fit, length};
}

Rect cell(const std::array<float, 4>& xs, const std::array<float, 4>& ys, size_t column, size_t row)
{
    return {{xs[column], ys[row]}, {xs[column + 1] - xs[column], ys[row + 1] - ys[row]}};
}

} // namespace

NineSlice* NineSlice::create(std::string_view name, Size size, std::optional<Insets> insets)
{
    if (name.empty())
        return nullptr;
    auto* slice = make<NineSlice>();
    slice->setPictureOrStandIn(name);
    slice->setContentSize(size);
    slice->m_Insets = insets;
    return slice;
}

void NineSlice::draw(Renderer& renderer, const Transform& toWorld, Rgba tint)
{
    const Size source = picture().size;
    const float third = source.width / 3;
    const Insets insets = m_Insets.value_or(Insets{third, source.height / 3, third, source.height / 3});

    // Pictures count their rows from the top, the scene from the bottom.
    const auto sourceXs = edges(source.width, insets.left, insets.right);
    const auto sourceYs = edges(source.height, insets.top, insets.bottom);
    const auto xs = edges(contentSize().width, insets.left, insets.right);
    const auto ys = edges(contentSize().height, insets.bottom, insets.top);
    // Row 0 is the lowest in the scene and takes row 2 of the picture, its lowest. For the same
    // reason `ys` starts with the bottom border and `sourceYs` with the top one.
    for (size_t row = 0; row < 3; ++row)
        for (size_t column = 0; column < 3; ++column)
            renderer.draw(picture().part(cell(sourceXs, sourceYs, column, 2 - row)), toWorld, cell(xs, ys, column, row),
                          tint);
}

} // namespace engine
