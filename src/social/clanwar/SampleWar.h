#pragma once

namespace talvenor {

/// A war between two clans, to look at its screens without a server.
struct SampleWar {
    /// Starts the war. Works only for a player without a clan.
    static void Begin();
    static void End();
};

}  // namespace talvenor
