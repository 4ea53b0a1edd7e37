#pragma once

#include "StoredPlayer.h"

namespace talvenor::backend {

/// Counts a house player whom the player has asked to be his friend as invited, because there is hardly
/// anybody else to invite.
void CountInvited(StoredPlayer& player, const StoredPlayer& friendOfHouse);

}  // namespace talvenor::backend
