#pragma once

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct GiftPack;

/// Adds what a table grants: a currency by its code, anything else as an item. Currencies need an amount
/// above 0; friend points ("FP") take any.
void AddReward(GiftPack& pack, std::string_view id, int amount);
GiftPack ToGiftPack(const Map<Text, int>& rewards);
/// Items with the amounts at the same places.
void AddItems(GiftPack& pack, const List<Text>& ids, const List<int>& quantities);

}  // namespace talvenor
