#pragma once

#include <string>

// The road between game and host: named events in both directions.

// What the host has said about itself. It outlives a restart of the game. Only "1" means yes.
inline std::string g_strHasLogout = "1";
inline std::string g_strHasManager = "1";
inline std::string g_strHasExitView = "1";

// Device pixels for one point.
inline float g_fWidthPixels = 1;
inline float g_fHeightPixels = 1;

/// Waits for the host's answer; empty when there is none.
std::string SynCallEventMsg(std::string name, std::string first = {}, std::string second = {}, std::string third = {});
void AsynCallEventMsg(std::string name, std::string first = {}, std::string second = {}, std::string third = {});

/// Empty when the host has none.
std::string android_GetMacAddress();

/// An event from the host, on any thread. It is handled on the main thread at the start of the next frame; one with
/// an unknown name is ignored.
void ReEventMsg(std::string name, std::string data);
