#pragma once

#include "model/data/ItemInstance.h"

namespace talvenor {

class ClientDataPlayer;

/// Returns free gears that would make one of the player's heroes stronger, at most one for each slot.
Items FindBetterGears(const ClientDataPlayer& player, const ItemInstance& hero);

}  // namespace talvenor
