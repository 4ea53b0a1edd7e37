#pragma once

namespace talvenor {

/// A war between two clans, to look at its screens without a server.
struct SampleWar {
    /// Starts the war. Does nothing while a clan is loaded.
    static void Begin();
    static void End();
};

}  // namespace talvenor
