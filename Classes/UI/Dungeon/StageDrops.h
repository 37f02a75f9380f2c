#pragma once

#include "RewardIcons.h"

#include <vector>

struct T_DungeonInfo;

/// An item or a hero that a monster may leave.
struct StageDrop {
    Reward kind;
    uint16_t id;

    bool operator==(const StageDrop&) const = default;
};

/// What the monsters of a stage can drop: each thing once, in the order in which they are met, and ten at the most.
std::vector<StageDrop> dropsOf(const T_DungeonInfo& stage);
