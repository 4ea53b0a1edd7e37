#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(HeroStatus, int, ALIVE, DIED)

}  // namespace talvenor
