#pragma once

#include <string>
#include <string_view>

/// Texts are UTF-8 everywhere. A byte that is no part of a sound character counts as one character, `Replacement`.
namespace engine::Utf8 {

constexpr char32_t Replacement = 0xFFFD;

/// Takes the first character off `text`, which must not be empty.
char32_t take(std::string_view& text);
void append(std::string& text, char32_t character);

std::u32string decode(std::string_view text);
std::string encode(std::u32string_view characters);

bool isValid(std::string_view text);
/// In characters.
size_t length(std::string_view text);
/// The first `count` characters.
std::string_view first(std::string_view text, size_t count);
/// As many whole characters as fit into `bytes`.
std::string_view fitting(std::string_view text, size_t bytes);

} // namespace engine::Utf8
