#pragma once

#include <array>
#include <cstdint>
#include <map>

namespace server {

/// What is kept of the growth of heroes, besides the heroes themselves.
struct GrowthState {
    /// By hero: the changes of hp, attack and speed that are paid for, and neither kept nor given up yet.
    std::map<uint32_t, std::array<int8_t, 3>> trainingResults;

    static void eachField(auto& state, auto field) { field("trainingResults", state.trainingResults); }
};

} // namespace server
