#pragma once

#include <string_view>

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// What a boss or a chest may drop, and how often.
struct BossItemRate {
    Text itemId;
    int quantity = 0;
    float dropRate = 0;
};
using FriendExploreReward = BossItemRate;

/// Adds an item to the drops that players are shown for a boss. Each item is listed once, and only one epic
/// and one legendary gear.
void AddToDropsShown(List<Text>& shown, std::string_view itemId);

}  // namespace talvenor
