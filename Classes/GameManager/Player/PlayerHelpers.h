#pragma once

// What the sources of the player model and the reply handlers share.

#include "ShellLink.h"
#include "Texts.h"
#include "Tips.h"

/// The entry of a map, or null.
template <class Map>
auto* findIn(Map& map, const typename Map::key_type& key)
{
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

template <class Map>
typename Map::mapped_type valueIn(const Map& map, const typename Map::key_type& key,
                                  typename Map::mapped_type absent = {})
{
    const auto* found = findIn(map, key);
    return found ? *found : absent;
}
