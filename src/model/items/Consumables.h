#pragma once

#include <string_view>

#include "model/items/ItemConsumableType.h"

namespace talvenor {

constexpr int kSoulstonesOfAHero = 60;
constexpr bool IsSoulstone(ItemConsumableType type) {
    return type >= ItemConsumableType::RARE_SOULSTONE && type <= ItemConsumableType::LEGENDARY_SOULSTONE;
}

/// The currency that an item turns into when it is used, such as "GO"; empty when it brings something else.
std::string_view CurrencyOf(ItemConsumableType type);
/// The number in its id: of gems, or of the hours that the idle heroes of a stage take to earn as much.
int NumberOf(ItemConsumableType type);
/// How much of that currency so many of them bring.
int GainOf(ItemConsumableType type, int count, int stage);

}  // namespace talvenor
