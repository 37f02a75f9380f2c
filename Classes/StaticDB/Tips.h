#pragma once

// How everything above the text table speaks to the player.

#include "shell_types.h"

#include <cstdint>
#include <string>

/// Opens the common tip, under its usual title unless another is named.
void openTip(const std::string& text, E_Tip_Type kind = kTipInfo, uint16_t titleId = 0);
void openTip(uint16_t textId, E_Tip_Type kind = kTipInfo, uint16_t titleId = 0);
/// Lets a short message float over the screen and fade.
void floatTip(const std::string& text, TipColor color = TipColor::Green);
void floatTip(uint16_t textId, TipColor color = TipColor::Green);
