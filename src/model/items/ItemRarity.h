/*
 * Lists rarities from lowest to highest; BountyHunter counts through them by number.
 */
#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(ItemRarity, int, Common, Rare, Epic, Legendary, Immortal, Ultimate)

}  // namespace talvenor
