#pragma once

#include "Geometry.h"

#include <string>
#include <vector>

/// A text or a named picture that is on the screen, though perhaps covered.
struct Sighting {
    std::string what;
    engine::Vec2 middle;
};

enum class Seen { Texts, Pictures };

/// The one drawn in front comes first.
std::vector<Sighting> look(Seen kind);
/// Those that are `what`; when there are none, those that contain it.
std::vector<Sighting> lookFor(Seen kind, std::string_view what);
/// A line for each.
std::string describe(const std::vector<Sighting>& sightings);
