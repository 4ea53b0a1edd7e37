/*
 * Defines the phases of a game as a described int enum.
 */
#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(GamePhase, int, NONE, PREPARE, BATTLE, END)

}  // namespace talvenor
