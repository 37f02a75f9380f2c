#pragma once

#include "FriendRecords.h"
#include "Page.h"

constexpr std::string_view kPlayerRowPicture = "new_ui/btn_7.png";

/// Fills the left two thirds of a row, from its middle: the leading hero with its power, and the player's name and
/// level.
void addPlayerCard(const Page& row, const MSG_RESP_PLAYER_BASEINFO& player);
