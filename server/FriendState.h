#pragma once

#include <cstdint>

namespace server {

/// What is kept of friends and gifts.
struct FriendState {

    static void eachField(auto&, auto) {}
};

} // namespace server
