#pragma once

#include <utility>
#include <vector>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

enum class ItemRewardType : int;
struct GiftPack;

/// Adds what a table grants: a currency by its code, anything else as an item. Currencies need an amount
/// above 0; friend points ("FP") take any.
void AddReward(GiftPack& pack, std::string_view id, int amount);
GiftPack ToGiftPack(const Map<Text, int>& rewards);
/// Adds items. `quantities` has the quantity of each item at the same index.
void AddItems(GiftPack& pack, const List<Text>& ids, const List<int>& quantities);

/// Returns the items that enemies drop during a fight: the hero, if there is one, then the gears.
std::vector<std::pair<ItemRewardType, int>> HeroAndGears(int hero, const List<int>& gears);

}  // namespace talvenor
