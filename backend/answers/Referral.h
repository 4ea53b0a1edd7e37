#pragma once

#include "StoredPlayer.h"

namespace talvenor::backend {

/// Somebody of the house whom the player has asked to be his friend counts as one who has followed an
/// invitation: hardly anybody else could.
void CountInvited(StoredPlayer& player, const StoredPlayer& friendOfHouse);

}  // namespace talvenor::backend
