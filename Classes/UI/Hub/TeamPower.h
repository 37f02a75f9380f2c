#pragma once

#include <cstdint>

/// The power of the four heroes who would fight now.
uint32_t powerOfTeam();
