#pragma once

// How messages lie in the stream of a connection. Client and server share it.

#include "Message.h"

namespace net {

constexpr int kMessageIncomplete = 0;
constexpr int kStreamDamaged = -1;

/// The length of the message that the stream begins with, once all of it is there. After a damaged header nobody can
/// tell where the next message begins.
int firstMessageLength(std::span<const uint8_t> stream);

/// The body of a request is encrypted in whole blocks, unless it belongs to the login. Replies travel as they are.
void encryptRequest(std::span<uint8_t> request);
void decryptRequest(std::span<uint8_t> request);

} // namespace net
