#pragma once

#include "TrailLogs.h"

namespace talvenor::backend {

/// Calls for help on the trail, which go to all friends. A player who helps wins the floor for the caller,
/// but not the chests for its conditions.
struct TrailHelp {
    /// Lets a computer player answer the last call, if nobody else has. Call this before the trail is reset.
    static void EndCalls(StoredPlayer& player, GameServer& server);
    /// Calls all friends. A computer player comes after some minutes, unless somebody has been faster.
    static void CallFriends(StoredPlayer& player, int floor, GameServer& server);
    /// Withdraws the call, because the floor is won.
    static void WithdrawCall(const StoredPlayer& player, int floor, GameServer& server);
    /// Wins a floor for the caller. Throws a Refusal if the call has been withdrawn.
    static void Give(StoredPlayer& player, const Text& caller, int floor, const TrailLogs::Log& log,
                     GameServer& server);
};

}  // namespace talvenor::backend
