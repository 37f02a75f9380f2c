#pragma once

// Items that only the server knows by number. Those that the screens know too are in `ShopRules.h`.

#include "ShopRules.h"

namespace server {

constexpr uint16_t kCoinPurse = 30003;
constexpr uint16_t kGemPurse = 30004;
constexpr uint16_t kBundleOfLetters = 30007;
constexpr uint16_t kSoulJar = 30008;
/// Pays for a sweep of a stage.
constexpr uint16_t kSwiftFeather = 30010;

} // namespace server
