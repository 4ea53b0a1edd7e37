#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// What a player is used to spend: others are offered other packs. The numbers are those of the dungeon's
/// own.
ENUM(SpenderTier, int, free = 1, dolphin, whale)

constexpr SpenderTier SpenderTierOf(int dollars) {
    return dollars < 5 ? SpenderTier::free : dollars <= 50 ? SpenderTier::dolphin : SpenderTier::whale;
}

}  // namespace talvenor
