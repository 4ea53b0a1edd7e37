#pragma once

#include "StoredPlayer.h"

namespace talvenor::backend {

/// Counts a computer player as invited when the player asks him to be his friend, because there is hardly
/// anybody else to invite.
void CountInvited(StoredPlayer& player, const StoredPlayer& computerFriend);

}  // namespace talvenor::backend
