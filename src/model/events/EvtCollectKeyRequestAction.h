#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(EvtCollectKeyRequestAction, int, USE_KEY, SELECT_REWARD, INIT, MOVE_NEXT_FLOOR, AUTO_SEARCH)

}  // namespace talvenor
