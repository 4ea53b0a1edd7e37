#pragma once

#include "model/data/ItemInstance.h"

namespace talvenor {

class ClientDataPlayer;

/// Returns the free gears that would make one of the player's heroes stronger.
Items FindBetterGears(const ClientDataPlayer& player, const ItemInstance& hero);

}  // namespace talvenor
