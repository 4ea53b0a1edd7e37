#pragma once

#include <string_view>

#include "model/items/ItemConsumableType.h"

namespace talvenor {

constexpr int kSoulstonesOfAHero = 60;
constexpr bool IsSoulstone(ItemConsumableType type) {
    return type >= ItemConsumableType::RARE_SOULSTONE && type <= ItemConsumableType::LEGENDARY_SOULSTONE;
}

/// Returns the currency that an item turns into when it is used, such as "GO", or an empty text if it brings
/// something else.
std::string_view CurrencyOf(ItemConsumableType type);
/// Returns the number in the item's id: gems, or hours of idle rewards.
int NumberOf(ItemConsumableType type);
/// Returns how much of that currency `count` of these items give a player at a campaign stage.
int GainOf(ItemConsumableType type, int count, int stage);

}  // namespace talvenor
