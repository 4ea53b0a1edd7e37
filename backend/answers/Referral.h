#pragma once

#include "StoredPlayer.h"

namespace talvenor::backend {

/// Counts another player who has accepted the player's invitation or friend request, but each only once.
void CountInvited(StoredPlayer& player, const StoredPlayer& other);

}  // namespace talvenor::backend
