#pragma once

#include "Sprite.h"
#include "shell_types.h"

#include <string>

class CZRLabelFont;

/// What a reward is. From `Gold` to `SoulStones` these are the numbers that most sources use.
enum class Reward : uint8_t { Nothing, Gold, Diamonds, Hero, Item, Friendship, Stamina, SoulStones, Experience };

/// The tag of the mark that a reward's icon may carry for a hero's fragment.
constexpr int kFragmentMarkTag = 101;

/// What the number of a kind means when it comes from this source.
Reward rewardOf(E_Reward_Type source, uint8_t kind);
// `id` counts for heroes and items only. Both are empty for nothing and for an id that the tables lack.
std::string rewardPicture(Reward reward, uint16_t id = 0);
std::string rewardName(Reward reward, uint16_t id = 0);

/// Fills an icon and, unless it is null, the label for the name. Heroes and marked fragments are drawn a little
/// smaller.
void showReward(engine::Sprite* icon, CZRLabelFont* label, Reward reward, uint16_t id, bool marksFragments = true);
void SetRewardIconInfo(E_Reward_Type source, engine::Sprite* icon, CZRLabelFont* label, uint8_t kind, uint16_t id);
