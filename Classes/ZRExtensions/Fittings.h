#pragma once

// The small things that look the same on every screen.

#include "Page.h"

/// The name of a pop-up, in the header of its board. `board` is the board's picture.
Placed<CZRLabelFont> addPopupTitle(const Page& board, std::string_view text = {});
/// The same for a name that is a picture.
void addPopupTitlePicture(const Page& board, std::string_view picture);
/// Where both stand, for a board that changes its size.
engine::Vec2 popupTitlePlace(const engine::Node* board);
/// The cross in the board's corner.
void addCloseButton(const Page& board, const WidgetHandler& onClick);

/// What a list says in its middle while it has no rows.
Placed<CZRLabelFont> addEmptyHint(const Page& page, engine::Vec2 at, uint16_t textId);

/// Of a price: red when the player has less.
constexpr engine::Color priceColor(bool isAffordable)
{
    return isAffordable ? engine::kWhite : kCoral;
}

/// Tells a fragment from its hero; `at` is the middle of the hero's head.
Placed<engine::Sprite> addFragmentMark(const Page& page, engine::Vec2 at = {});
/// An icon for `showReward` to fill, with the mark that it shows for a fragment.
Placed<engine::Sprite> addRewardIcon(const Page& page, engine::Vec2 at);
