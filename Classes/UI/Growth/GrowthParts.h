#pragma once

// What the source files of the growth screens share.

#include "GrowthRules.h"
#include "HeroWays.h"
#include "OwnedHeroes.h"
#include "Page.h"

class CHeroList;

/// The size of a hero's figure where it has a screen to itself, and where it stands on a card.
constexpr float kLargeFigure = 1.171875f;
constexpr float kSmallFigure = 0.8203125f;

/// It keeps the heroes that are chosen as food or to be refined.
CHeroList& heroList();

// Prices

bool hasMaterial(const GrowthPrice::Material& material);
bool hasMaterials(const GrowthPrice& price);
/// An item in a frame of 80 points, with "owned/needed" below it. One that is short is greyed and says so.
Placed<CZRButton> addMaterialSlot(const Page& page, engine::Vec2 at, const GrowthPrice::Material& material);
void addPrice(const Page& page, engine::Vec2 at, Reward currency, int32_t price, int32_t owned);

// Ways to other screens

/// Back to the list in that state if the player has come from the list, else to the hero's page.
void turnBackFrom(uint32_t hero, E_HeroListState picker);
