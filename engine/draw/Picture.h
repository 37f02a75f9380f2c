#pragma once

#include "Color.h"
#include "Geometry.h"

#include <span>
#include <string_view>

namespace engine {

class Texture;

/// A rectangle of a texture: a whole file, a frame of a sheet, a glyph. A small value, good for as long as the program
/// runs, that holds no room on the graphics card. An empty one is false and draws nothing.
struct Picture {
    const Texture* texture = nullptr;
    float left = 0, top = 0, right = 0, bottom = 0; ///< as shares of the texture
    Size size;

    explicit operator bool() const { return texture != nullptr; }
    bool operator==(const Picture&) const = default;

    /// A piece of this picture; `area` counts in points from the UPPER left corner, as picture files do.
    Picture part(const Rect& area) const;
    Picture mirrored(bool leftToRight, bool upsideDown = false) const;
};

/// The frame of a loaded sheet, the added picture or the picture file of this name, decoded the first time it is asked
/// for. When there is none it is empty, and the log says so once.
Picture findPicture(std::string_view name);
/// As `findPicture`, for a name that may well be missing: nothing is logged about that.
Picture findPictureQuietly(std::string_view name);
/// As `findPicture`, with a small stand-in for what is missing.
Picture pictureOrStandIn(std::string_view name);
Picture standInPicture();
/// One plain white spot, for areas of colour.
Picture whitePicture();

/// Small pictures are drawn in any order, so they should all lie on one page. Backdrops would soon crowd them out, and
/// lie apart, like the sheets whose frames are only drawn together.
enum class Company { Mixed, Apart };

/// Makes the frames of a sheet known by their names. Loading one again costs nothing.
///
///     <sheet picture="Skill.png"> <frame name="Laser_1.png" x="2" y="2" w="64" h="64"/> </sheet>
///
/// `picture` is relative to the list's folder; x and y count from its upper left corner.
bool loadSheet(std::string_view listFile, Company company = Company::Mixed);

/// Decodes a picture file that is already in memory and keeps it under `name`.
Picture addPicture(std::string_view name, std::string_view fileContent);
/// Puts rows of pixels, the top one first, among the small pictures. A copy stays for good, so keep the answer.
Picture addPixels(int width, int height, std::span<const Rgba> pixels);

} // namespace engine
