#pragma once

#include <cstdint>

namespace server {

/// What is kept of elite stages, events, the tower and the world boss.
struct ModeState {

    static void eachField(auto&, auto) {}
};

} // namespace server
