#pragma once

#include "TrailLogs.h"

namespace talvenor::backend {

/// Calls for help on the trail. Others can win a floor for the player, but not the chests for its conditions.
struct TrailHelp {
    /// Lets a computer player answer the last call, if nobody else has. Call this before the trail is reset.
    static void EndCalls(StoredPlayer& player, GameServer& server);
    /// Calls all friends. A computer player comes after some minutes, unless somebody has been faster.
    static void CallFriends(StoredPlayer& player, int floor, GameServer& server);
    /// Withdraws the call, because the floor is won.
    static void WithdrawCall(const StoredPlayer& player, int floor, GameServer& server);
    /// Gives back the price of the last call, which then doesn't count as spent.
    static void Refund(StoredPlayer& player);
    /// Records that the player has won a floor for the caller. Throws a Refusal if the call was withdrawn.
    static void Give(StoredPlayer& player, const Text& caller, int floor, const TrailLogs::Log& log,
                     GameServer& server);
};

}  // namespace talvenor::backend
