#pragma once

// Items and heroes that tell the player more when they are touched.

#include "Page.h"
#include "RewardIcons.h"
#include "hero_events.h"

/// Shows the item's bubble for as long as the widget is held.
void explainOnHold(CZRLayer* widget, uint16_t item);

/// Turns the hub to the page of a kind of hero, whose back button also opens the pop-up that `from` names.
void turnToPageOfKind(uint16_t baseId, E_HeroInfoEnter from = kHeroInfoEnterNone);
/// The same for a click in a pop-up, which is closed.
void openHeroPage(uint16_t baseId, E_Popup popup, E_HeroInfoEnter from);

/// A reward in a frame of 100 points with its name below, fit to stand in a list. An item explains itself.
Placed<CZRButton> addRewardSlot(const Page& page, engine::Vec2 at, Reward reward, uint16_t id = 0);
