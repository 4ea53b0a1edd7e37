#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// What another player is to the owner of a friend list. The first four are tags in the account service.
ENUM(FriendStatus, int,
     REQUESTED,  // the owner has asked for friendship
     RESPONSE,   // the other player has asked, and waits for an answer
     FRIEND,
     BLOCKED,    // the owner has blocked the other player
     NOT_EXIST,  // not in the list
     NULL_TAG)   // in the list, but without such a tag

}  // namespace talvenor
