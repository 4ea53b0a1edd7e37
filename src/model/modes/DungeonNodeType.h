#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(DungeonNodeType, int, NONE = -1, EMPTY = 0, NORMAL_BATTLE, ELITE_BATTLE, RECRUIT, STORE, HEAL,
     RESURRECTION, MYSTERY, BOSS, CHEST, RUNE, DOOR, MYSTERY_BOSS)

}  // namespace talvenor
