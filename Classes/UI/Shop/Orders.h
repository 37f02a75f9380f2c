#pragma once

// What is sold for money.

#include "StoreManager.h"

#include <span>

/// The packs of diamonds: those that are to be listed first, the last of them on top, then the others in their order.
std::vector<const T_GoodsInfo*> packsInDisplayOrder(std::span<const T_GoodsInfo> goods);

/// Begins a purchase: the server names an order, the host takes the money, and the server credits its receipt.
void orderGoods(uint16_t id);
