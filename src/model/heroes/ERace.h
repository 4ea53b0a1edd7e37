#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// A set of races, each its own bit. All leaves the orcs out.
ENUM(ERace, int16_t, None = 0, Beast = 1, Demon = 2, Dwarf = 4, Dragon = 8, Element = 16, Elf = 32,
     Goblin = 64, Human = 128, Naga = 256, Ogre = 512, Orc = 1024, Troll = 2048, Undead = 4096, God = 8192,
     All = 15359)
FLAGS(ERace)

}  // namespace talvenor
