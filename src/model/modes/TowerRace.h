#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// The towers: one for all heroes, and one for each of five races.
ENUM(TowerRace, int, Normal, Beast, Elf, Goblin, Human, Undead)

}  // namespace talvenor
