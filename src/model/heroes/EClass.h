#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// A set of classes, each its own bit.
ENUM(EClass, int16_t, None = 0, Assassin = 1, Demonhunter = 4, Druid = 8, Ranger = 16, Knight = 32, Mage = 64,
     Mech = 128, Shaman = 256, Warlock = 512, Warrior = 1024)
FLAGS(EClass)

}  // namespace talvenor
