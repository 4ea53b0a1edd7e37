#pragma once

#include <string>

#include "engine/describe/Enum.h"
#include "engine/values/List.h"

namespace talvenor {

ENUM(TileItemUseType, int, USE, COLLECT, DISCARD)

/// How an item of the matrix board is used. Requests carry this as JSON text.
struct TileItemCustomData {
    TileItemUseType useType = TileItemUseType::USE;
    List<int> listTargets;       // tiles, or the direction of a cannon
    int fromInventory = 0;       // may be 0 although the item was in a slot
    bool isCannon = false;       // a cannon is fired
    int indexItemCombined = -1;  // the tile of the item that is combined with it

    std::string ToJson() const;
};

}  // namespace talvenor
