#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// How much money a player has spent, which decides the packs that he is offered. The values are the numbers
/// of the dungeon's custom packs.
ENUM(SpenderTier, int, free = 1, dolphin, whale)

constexpr SpenderTier SpenderTierOf(int dollars) {
    return dollars < 5 ? SpenderTier::free : dollars <= 50 ? SpenderTier::dolphin : SpenderTier::whale;
}

}  // namespace talvenor
