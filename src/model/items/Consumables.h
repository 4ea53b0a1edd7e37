#pragma once

#include <string_view>

#include "model/items/ItemConsumableType.h"

namespace talvenor {

constexpr int kSoulstonesOfAHero = 60;
constexpr bool IsSoulstone(ItemConsumableType type) {
    return type >= ItemConsumableType::RARE_SOULSTONE && type <= ItemConsumableType::LEGENDARY_SOULSTONE;
}

/// Returns the currency that an item turns into when it is used, such as "GO", or an empty text for other
/// items.
std::string_view CurrencyOf(ItemConsumableType type);
/// Returns the number in the item's id: 10 for CHEST_10_GEM, 2 for GOLD_2_HOURS.
int NumberOf(ItemConsumableType type);
/// Returns how much of that currency `count` of these items give a player at a campaign stage.
int GainOf(ItemConsumableType type, int count, int stage);

}  // namespace talvenor
