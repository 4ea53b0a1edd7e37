/*
 * Lists the kinds of gear, with int as the underlying type.
 */
#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(GearType, int, Weapon, Head, Armor, Leg, Artifact)

}  // namespace talvenor
