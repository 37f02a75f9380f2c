#pragma once

#include <string_view>

/// The eight characters that client, packer and server share: the build setting VORNHOLLOW_CIPHER_KEY. Never log it.
std::string_view cipherKey();
