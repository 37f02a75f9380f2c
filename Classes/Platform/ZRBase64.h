#pragma once

#include <string>
#include <string_view>

// Keeps stored settings from being read and edited at a glance. It is no cipher.

/// Base64 with an alphabet in our own order.
std::string EncryptBase64Key(std::string_view bytes);
/// Reads up to the first character that is no symbol.
std::string DecryptBase64Key(std::string_view text);

/// The stored form of a value, wrapped in pieces of its key, which should have two characters or more.
std::string EncryptZRBase64Key(std::string_view value, std::string_view key);
/// Empty when the text doesn't check out under this key.
std::string DecryptZRBase64Key(std::string_view stored, std::string_view key);
