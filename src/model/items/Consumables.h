#pragma once

#include "model/items/ItemConsumableType.h"

namespace talvenor {

constexpr int kSoulstonesOfAHero = 60;
constexpr bool IsSoulstone(ItemConsumableType type) {
    return type >= ItemConsumableType::RARE_SOULSTONE && type <= ItemConsumableType::LEGENDARY_SOULSTONE;
}

}  // namespace talvenor
