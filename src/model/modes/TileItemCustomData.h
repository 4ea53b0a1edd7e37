#pragma once

#include <string>

#include "engine/describe/Enum.h"
#include "engine/values/List.h"

namespace talvenor {

ENUM(TileItemUseType, int, USE, COLLECT, DISCARD)

/// What requests about items of the matrix board say of their use, as a text.
struct TileItemCustomData {
    TileItemUseType useType = TileItemUseType::USE;
    List<int> listTargets;       // tiles, or the direction of a cannon
    int fromInventory = 0;       // 1: out of one of the player's slots
    bool isCannon = false;       // it is fired
    int indexItemCombined = -1;  // the tile of what goes into it

    std::string ToJson() const;
};

}  // namespace talvenor
