/*
 * Packs pictures into large shared textures. `Pages::add` asks `findRoom` for a free place, writes
 * the pixels there with a rim round them and answers with the part inside the rim. Each page has a
 * skyline that knows what is taken, and a place once taken is not given back.
 */
#include "Pages.h"

#include "Display.h"

#include <algorithm>

namespace engine {

namespace {

constexpr int kPageSide = 4096;

/// Multiplies by alpha and repeats the outermost pixels once more, so that smoothing never reaches a neighbour.
std::vector<Rgba> withRim(int width, int height, std::span<const Rgba> pixels)
{
    std::vector<Rgba> result(static_cast<size_t>(width + 2) * (height + 2));
    Rgba* out = result.data();
    for (int y = -1; y <= height; ++y, out += width + 2) {
        // Rows -1 and `height` read the nearest real row, so there must be at least one; `add`
        // sees to that.
        const Rgba* row = pixels.data() + static_cast<size_t>(std::clamp(y, 0, height - 1)) * width;
        for (int x = 0; x < width; ++x)
            out[x + 1] = row[x].premultiplied();
        out[0] = out[1];
        out[width + 1] = out[width];
    }
    return result;
}

} // namespace

std::optional<Skyline::Place> Skyline::take(int width, int height)
{
    std::optional<Place> best;
    // A rectangle starts at an edge and lies below the deepest one it spans. Among equal depths
    // the leftmost wins.
    for (auto first = m_Edges.begin(); first != m_Edges.end() && first->x + width <= m_Side; ++first) {
        int y = 0;
        for (auto edge = first; edge != m_Edges.end() && edge->x < first->x + width; ++edge)
            y = std::max(y, edge->y);
        if (y + height <= m_Side && (!best || y < best->y))
            best = Place{first->x, y};
    }
    if (!best)
        return {};

    const int right = best->x + width;
    // All edges from the left side to the right one give way to two. With side 10, taking 4 x 3
    // turns {0,0} into {0,3}, {4,0}; taking 4 x 2 then gives {0,3}, {4,2}, {8,0}. An edge exactly
    // at `right` is replaced too, so no x stands twice.
    const auto first = std::ranges::lower_bound(m_Edges, best->x, {}, &Place::x);
    const auto end = std::ranges::upper_bound(m_Edges, right, {}, &Place::x);
    const Place after{right, std::prev(end)->y};
    m_Edges.insert(m_Edges.erase(first, end), {{best->x, best->y + height}, after});
    return best;
}

Picture Pages::add(int width, int height, std::span<const Rgba> pixels)
{
    if (width <= 0 || height <= 0 || pixels.size() < static_cast<size_t>(width) * height)
        return {};

    const auto [texture, place] = findRoom(width + 2, height + 2);
    texture->write(place.x, place.y, width + 2, height + 2, withRim(width, height, pixels).data());
    // The whole page as a picture, sized in its own pixels, lets `part` count in pixels.
    const Picture page{texture, 0, 0, 1, 1, {texture->width(), texture->height()}};
    return page.part({{place.x + 1, place.y + 1}, {width, height}});
}

std::pair<Texture*, Skyline::Place> Pages::findRoom(int width, int height)
{
    // The newest first: what is loaded together is usually drawn together.
    for (auto page = m_Pages.rbegin(); page != m_Pages.rend(); ++page)
        if (const auto place = page->free.take(width, height))
            return {page->texture.get(), *place};

    const int usual = Display::current() ? std::min(kPageSide, Display::current()->largestTexture()) : kPageSide;
    // The page is never smaller than the request, so the first `take` from its fresh skyline
    // succeeds and can be read unchecked.
    const int side = std::max({usual, width, height});
    Page& page =
        m_Pages.emplace_back(Page{std::make_unique<Texture>(side, side, Texture::Use::Pictures), Skyline(side)});
    return {page.texture.get(), *page.free.take(width, height)};
}

} // namespace engine
