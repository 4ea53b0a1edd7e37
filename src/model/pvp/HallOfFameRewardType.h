#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// The boards of the hall of fame.
ENUM(HallOfFameRewardType, int, Elf, Undead, Goblin, Human, Beast, Campaign, Tower)

}  // namespace talvenor
