#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(GameEventType, int, X2_AFK, X2_Bounty, Daily_Dungeon, Lost_Sigil, Treasure_Hunter, Halloween,
     Collect_Key, Black_Friday, Clan_Gift, Lunar, Custom_Bundle, The_Lost_Treasure, Matrix, FortuneWheel,
     WorldBoss)

}  // namespace talvenor
