/*
 * Turns a particle file into a `ParticleRecipe`. `load` asks a cache that lives as long as the
 * program, and `read` does the parsing. Numbers are held within fixed bounds, and a file that
 * fails the checks gives the default recipe, whose count is 0.
 */
#include "ParticleRecipe.h"

#include "FileCache.h"
#include "Log.h"
#include "Xml.h"

#include <algorithm>
#include <charconv>

namespace engine {

namespace {

float number(XmlElement element, const char* name)
{
    constexpr float kLargest = 1e6f;
    return std::clamp(element.getFloat(name), -kLargest, kLargest);
}

ParticleRecipe::Varied varied(XmlElement element, const std::string& name)
{
    return {number(element, name.c_str()), number(element, (name + "Var").c_str())};
}

/// From "#rrggbbaa"; white for anything else.
Rgba parseColor(std::string_view text)
{
    uint32_t value = 0;
    const char* end = text.data() + text.size();
    // Nine characters are the sign and eight digits; parsing must reach the end, so a single wrong
    // digit rejects the whole text.
    if (text.size() != 9 || text[0] != '#' || std::from_chars(text.data() + 1, end, value, 16).ptr != end)
        return {};
    const auto byte = [value](int shift) { return static_cast<uint8_t>(value >> shift); };
    // The first pair of digits sits in the highest byte: "#ff6a4500" gives ff, 6a, 45 and 00.
    return {byte(24), byte(16), byte(8), byte(0)};
}

ParticleRecipe read(std::string_view fileName)
{
    const XmlDocument document = XmlDocument::load(fileName);
    if (!document)
        return {};
    const XmlElement root = document.root();
    // A missing count becomes -1 and is refused below, whereas 0 passes as a valid recipe.
    const int count = root.getInt("count", -1);
    if (root.name() != "particles" || count < 0 || count > ParticleRecipe::kMostParticles) {
        logProblem("{} describes no particles, or too many", fileName);
        return {};
    }

    return {
        .picture = pictureOrStandIn(fmt::format("Particle/{}", root.getString("picture"))),
        .blend = root.getString("blend") == "add" ? Blend::Add : Blend::Normal,
        .follow = root.getString("follow") == "attached" ? ParticleFollow::Attached : ParticleFollow::Free,
        .count = count,
        .duration = number(root, "duration"),
        .life = varied(root, "life"),
        .x = varied(root, "x"),
        .y = varied(root, "y"),
        .angle = varied(root, "angle"),
        .speed = varied(root, "speed"),
        .gravity = {number(root, "gravityX"), number(root, "gravityY")},
        .size = varied(root, "size"),
        .endSize = varied(root, "endSize"),
        .spin = varied(root, "spin"),
        .color = parseColor(root.getString("color")),
        .endColor = parseColor(root.getString("endColor")),
    };
}

} // namespace

ParticleRecipe ParticleRecipe::load(std::string_view fileName)
{
    static FileCache<ParticleRecipe> recipes;
    // The lambda holds `fileName` as a mere view, so it may run only while the caller's text
    // exists.
    return recipes.get(fileName, [fileName] { return read(fileName); });
}

} // namespace engine
