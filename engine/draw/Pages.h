#pragma once

#include "Picture.h"
#include "Texture.h"

#include <memory>
#include <optional>
#include <vector>

namespace engine {

/// Hands out rectangles of a square, each as near to the top as it fits.
class Skyline {
public:
    struct Place {
        int x, y;
    };

    explicit Skyline(int side) : m_Side(side), m_Edges{{0, 0}} {}
    std::optional<Place> take(int width, int height);

private:
    int m_Side;
    /// From left to right: from this x on, the square is free below this y.
    std::vector<Place> m_Edges;
};

/// The large textures that all pictures share, because a change of texture costs ten times more than drawing.
class Pages {
public:
    Picture add(int width, int height, std::span<const Rgba> pixels);

private:
    struct Page {
        std::unique_ptr<Texture> texture;
        Skyline free;
    };

    std::pair<Texture*, Skyline::Place> findRoom(int width, int height);

    std::vector<Page> m_Pages;
};

} // namespace engine
