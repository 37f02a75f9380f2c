/*
 * Finds out what texts or pictures the running scene shows, and where. A walk down the node tree
 * carries along the transform to the screen and the part of it that clipping leaves visible, and
 * notes each node that has a name and some visible area. Parents are noted before their children,
 * and look turns the list round at the end.
 */
#include "Sight.h"

#include "Director.h"
#include "Sprite.h"

#include <fmt/core.h>

#include <algorithm>

using namespace engine;

namespace {

std::string_view nameOf(const Node& node, Seen kind)
{
    if (kind == Seen::Texts)
        return node.opacity() > 0 ? node.shownText() : std::string_view{};
    // A clear picture still marks its button.
    const auto* sprite = dynamic_cast<const Sprite*>(&node);
    return sprite ? sprite->pictureName() : std::string_view{};
}

void collect(const Node& node, const Transform& parentToWorld, Rect visible, Seen kind, std::vector<Sighting>& found)
{
    // Leaves out everything below the node as well.
    if (!node.isVisible())
        return;
    const Transform toWorld = parentToWorld * node.toParent();
    if (node.clipsChildren())
        visible = visible.overlap(toWorld.bounds(node.clipArea()));

    if (const std::string_view name = nameOf(node, kind); !name.empty()) {
        // The middle is that of the visible part, so it can be clicked. A button from -50 to 50 on
        // the x axis shows only 0 to 50 and is reported at 25, not at 0.
        const Rect shown = toWorld.bounds({{}, node.contentSize()}).overlap(visible);
        // A text with a shadow is two labels and one sighting.
        const bool twin =
            !found.empty() && found.back().what == name && found.back().middle.distanceTo(shown.middle()) < 8;
        if (shown.size.width > 0 && shown.size.height > 0 && !twin)
            found.push_back({std::string(name), shown.middle()});
    }
    for (const Node* child : node.children())
        collect(*child, toWorld, visible, kind, found);
}

} // namespace

std::vector<Sighting> look(Seen kind)
{
    std::vector<Sighting> found;
    if (const Scene* scene = director().runningScene())
        collect(*scene, {}, {{}, director().windowSize()}, kind, found);
    std::ranges::reverse(found);
    return found;
}

std::vector<Sighting> lookFor(Seen kind, std::string_view what)
{
    std::vector<Sighting> found = look(kind);
    // Decided once, before anything is erased. With "Level" and "Level 3" on the screen, "Level"
    // finds just the first, while "Lev" equals neither and finds both.
    const bool exact = std::ranges::find(found, what, &Sighting::what) != found.end();
    std::erase_if(found, [&](const Sighting& sighting) {
        return exact ? sighting.what != what : sighting.what.find(what) == std::string::npos;
    });
    return found;
}

std::string describe(const std::vector<Sighting>& sightings)
{
    std::string lines;
    for (const auto& [what, middle] : sightings)
        lines += fmt::format("\n    {:4.0f} {:4.0f}  \"{}\"", middle.x, middle.y, what);
    return lines.empty() ? " none" : lines;
}
