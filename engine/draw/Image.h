#pragma once

#include "Color.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Pixels in memory, the top row first, not multiplied by their alpha.
struct Image {
    static constexpr int kLongestSide = 4096;

    int width = 0;
    int height = 0;
    std::vector<Rgba> pixels;

    /// PNG, JPEG or WebP, told apart by content. What is damaged or too large gives a log line with `name`.
    static std::optional<Image> decode(std::string_view bytes, std::string_view name);
    bool savePng(const std::string& path) const;

    Rgba at(int x, int y) const { return pixels[static_cast<size_t>(y) * width + x]; }
};

} // namespace engine
