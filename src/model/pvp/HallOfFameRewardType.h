#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// The tracks of the hall of fame.
ENUM(HallOfFameRewardType, int, Elf, Undead, Goblin, Human, Beast, Campaign, Tower)

}  // namespace talvenor
