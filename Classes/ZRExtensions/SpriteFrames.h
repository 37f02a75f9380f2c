#pragma once

// Pictures by name. The engine finds files and the frames of sheets alike, so only protected files need a way of their
// own. What is missing is logged, and leaves a sprite as it was.

#include "Sprite.h"

#include <string>

/// The picture in a file that is enciphered from its 100th byte on. Each file is deciphered once.
engine::Picture DecryptImg(std::string_view file);
/// Deciphers such a file and answers the name under which the engine has its picture; empty if there is none.
std::string decryptedName(std::string_view file);

engine::Picture GetSpriteFrame(std::string_view name);
inline constexpr auto GetSpriteFrameWithTexName = GetSpriteFrame;
inline constexpr auto GetSpriteFrameWithEncryptTextName = DecryptImg;

// These take null for a sprite.
void SetSpriteDisplayFrame(engine::Sprite* sprite, std::string_view name);
inline constexpr auto SetSpriteDisplayFrameWithTexName = SetSpriteDisplayFrame;
void SetSpriteDisplayFrameWithEncryptTexName(engine::Sprite* sprite, std::string_view file);

/// Saves what the window shows under `name` in the writable folder.
bool SaveScreen(std::string_view name);
