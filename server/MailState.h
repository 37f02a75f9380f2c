#pragma once

#include <cstdint>

namespace server {

/// The mailbox.
struct MailState {

    static void eachField(auto&, auto) {}
};

} // namespace server
