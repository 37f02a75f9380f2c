#pragma once

// What the lists of prizes and of ranks have in common.

#include "Page.h"
#include "hero_events.h"

class PopupScreen;

/// The way from a pop-up to the page of a hero, and back.
struct HeroPageWay {
    E_Popup popup;
    E_HeroInfoEnter back;
};

/// The large board of a pop-up, with a well for a list from the height `wellBottom` up, and its close button.
Page addListBoard(PopupScreen* popup, float wellBottom = 32);

/// A reward slot in which a hero, or the fragment of one, leads to that hero's page.
Placed<CZRButton> addPrizeSlot(const Page& page, engine::Vec2 at, Reward reward, uint16_t id, HeroPageWay way);
/// Writes how many there are into the corner of a slot.
void addCount(const Page& slot, int32_t count);

/// A medal for the places 1 to 3, and the text for any other.
void addMedalOr(const Page& row, engine::Vec2 at, int place, std::string_view text);
