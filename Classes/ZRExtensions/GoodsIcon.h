#pragma once

#include "Page.h"

/// Goods of any kind, 100 points square. An item has the frame of its quality, and a fragment its mark.
Placed<engine::Layer> addGoodsIcon(const Page& page, engine::Vec2 at, Reward reward, uint16_t id = 0);

/// Unlike `rewardName`, it tells fragments from their hero.
std::string goodsName(Reward reward, uint16_t id);

/// The left of a shop's row, whose middle is at the page's origin: the goods, how many of them, and their name. An item
/// explains itself while it is held.
void addGoodsOnRow(const Page& row, Reward reward, uint16_t id, int count);
