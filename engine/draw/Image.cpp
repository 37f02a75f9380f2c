/*
 * Turns the bytes of picture files into rows of RGBA pixels, and such rows into PNG files. The
 * sides are read from the header by hand and held against the limit before SDL_image decodes
 * anything. Its surface is converted where the format differs and then copied, so no SDL object
 * outlives the call.
 */
#include "Image.h"

#include "Log.h"

#include <SDL_image.h>

#include <memory>

namespace engine {

namespace {

using Decoded = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

struct Sides {
    uint32_t width = 0;
    uint32_t height = 0;
};

/// Bytes beyond the end count as zeros.
uint32_t bigEndian(std::string_view bytes, size_t offset, size_t count)
{
    uint32_t value = 0;
    for (size_t index = offset; index < offset + count; ++index)
        value = value << 8 | (index < bytes.size() ? static_cast<uint8_t>(bytes[index]) : 0);
    return value;
}

// Swaps what was read the other way round: 2A 00 00 00 is first 0x2A000000, then 0x2A.
uint32_t littleEndian(std::string_view bytes, size_t offset)
{
    return SDL_Swap32(bigEndian(bytes, offset, 4));
}

Sides jpegSides(std::string_view bytes)
{
    // The decoder would fill a cut-off picture with grey and call it whole.
    if (bytes.rfind("\xFF\xD9") == bytes.npos)
        return {};
    // The stored length counts itself but not the two bytes before it: a segment at 2 with length
    // 16 puts the next at 20. Zeros beyond the end stop the loop. The frame header holds the
    // height before the width.
    for (size_t segment = 2; bigEndian(bytes, segment, 1) == 0xFF; segment += 2 + bigEndian(bytes, segment + 2, 2))
        if (const uint32_t kind = bigEndian(bytes, segment + 1, 1); kind >= 0xC0 && kind <= 0xC2)
            return {bigEndian(bytes, segment + 7, 2), bigEndian(bytes, segment + 5, 2)};
    return {};
}

Sides webpSides(std::string_view bytes)
{
    const std::string_view kind = bytes.substr(12, 4);
    // Both sides are stored less one in three bytes; the mask drops the fourth byte read.
    if (kind == "VP8X")
        return {(littleEndian(bytes, 24) & 0xFFFFFF) + 1, (littleEndian(bytes, 27) & 0xFFFFFF) + 1};
    // One word holds both sides less one, the width in the lowest 14 bits and the height in the
    // next 14.
    if (kind == "VP8L")
        return {(littleEndian(bytes, 21) & 0x3FFF) + 1, (littleEndian(bytes, 21) >> 14 & 0x3FFF) + 1};
    return {littleEndian(bytes, 26) & 0x3FFF, littleEndian(bytes, 28) & 0x3FFF};
}

/// Read before decoding, because a decoder allocates whatever a file claims. Zero for what is no picture.
Sides announcedSides(std::string_view bytes)
{
    if (bytes.starts_with("\x89PNG"))
        return {bigEndian(bytes, 16, 4), bigEndian(bytes, 20, 4)};
    if (bytes.starts_with("\xFF\xD8"))
        return jpegSides(bytes);
    if (bytes.size() > 16 && bytes.starts_with("RIFF") && bytes.substr(8, 4) == "WEBP")
        return webpSides(bytes);
    return {};
}

} // namespace

std::optional<Image> Image::decode(std::string_view bytes, std::string_view name)
{
    const auto [width, height] = announcedSides(bytes);
    if (width > kLongestSide || height > kLongestSide) {
        logProblem("The picture {} is too large: {} x {}", name, width, height);
        return {};
    }

    Decoded surface(nullptr, SDL_FreeSurface);
    // The last argument makes SDL_image close the stream. Without announced sides the surface
    // stays null and ends in the report below.
    if (width > 0 && height > 0)
        surface.reset(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
    // The new surface is made before `reset` frees the old one; a failed conversion leaves null.
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface) {
        logProblem("The picture {} is damaged", name);
        return {};
    }

    // Rows of four-byte pixels have no padding.
    const auto* first = static_cast<const Rgba*>(surface->pixels);
    return Image{surface->w, surface->h, {first, first + surface->w * surface->h}};
}

bool Image::savePng(const std::string& path) const
{
    // The surface borrows the pixels and frees none of them. The cast is there because SDL takes
    // no pointer to const.
    const Decoded surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Rgba*>(pixels.data()), width, height, 32,
                                                             4 * width, SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    if (surface && IMG_SavePNG(surface.get(), path.c_str()) == 0)
        return true;
    logProblem("The picture {} could not be saved: {}", path, SDL_GetError());
    return false;
}

} // namespace engine
