#pragma once

#include "TrailLogs.h"

namespace talvenor::backend {

/// Calls for help on the trail: all friends hear them. Who comes clears the floor, but only wins it, without
/// its conditions.
struct TrailHelp {
    /// Before a new month: help that was paid for comes now, or never.
    static void BeginAnew(StoredPlayer& player, GameServer& server);
    /// One of the house comes some minutes later, unless somebody has been faster.
    static void Call(StoredPlayer& player, int floor, GameServer& server);
    /// The floor is won, and nobody need come any more.
    static void TakeBack(const StoredPlayer& player, int floor, GameServer& server);
    /// Refused when the floor was won before.
    static void Give(StoredPlayer& player, const Text& caller, int floor, const TrailLogs::Log& log,
                     GameServer& server);
};

}  // namespace talvenor::backend
