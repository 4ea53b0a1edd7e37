#pragma once

#include "TrailLogs.h"

namespace talvenor::backend {

/// Calls for help on the trail, which go to all friends. A friend who helps wins the floor for the caller,
/// but not the chests for its conditions.
struct TrailHelp {
    /// Ends the player's calls when a new month begins. If a computer player was called, he helps now.
    static void EndCalls(StoredPlayer& player, GameServer& server);
    /// Calls all friends. A computer player comes after some minutes, unless somebody has been faster.
    static void CallFriends(StoredPlayer& player, int floor, GameServer& server);
    /// Withdraws the call, because the floor is won.
    static void WithdrawCall(const StoredPlayer& player, int floor, GameServer& server);
    /// Helps a friend. Throws a Refusal if he no longer needs help.
    static void Give(StoredPlayer& player, const Text& caller, int floor, const TrailLogs::Log& log,
                     GameServer& server);
};

}  // namespace talvenor::backend
