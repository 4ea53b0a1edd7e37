#pragma once

#include "StoredPlayer.h"

namespace talvenor::backend {

/// A new friend of the house counts as one who has followed an invitation: hardly anybody else could.
void CountInvited(StoredPlayer& player, const StoredPlayer& friendOfHouse);

}  // namespace talvenor::backend
