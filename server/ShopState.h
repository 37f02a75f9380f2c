#pragma once

#include <cstdint>
#include <map>

namespace server {

/// What is kept of shops and purchases.
struct ShopState {
    /// By offer.
    std::map<uint16_t, uint8_t> boughtToday;

    static void eachField(auto& state, auto field) { field("today.shopPurchases", state.boughtToday); }
};

} // namespace server
