#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(ChestType, int, WOODEN, GOLD, PLATINUM, CRYSTAL, EPIC, LEGENDARY, IMMORTAL)

}  // namespace talvenor
