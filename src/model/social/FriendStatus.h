#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// What another player is to somebody: the first four are tags in his list, under these names.
ENUM(FriendStatus, int,
     REQUESTED,  // he has asked for friendship
     RESPONSE,   // the other one has, and waits for an answer
     FRIEND,
     BLOCKED,    // he wants to hear nothing of the other one
     NOT_EXIST,  // not in the list
     NULL_TAG)   // there, but without a tag

}  // namespace talvenor
