#pragma once

#include <functional>

namespace talvenor {

struct GrandSummonResponse;
struct SummonHeroResponse;
enum class GrandSummonType : int;
enum class SummonHeroType : int;

/// Shows what a summon has brought even if its answer never came, because the connection was lost or the game
/// closed. It then compares what the player owns now with what the player owned before. Only one summon runs
/// at a time.
struct PendingSummon {
    static void Ask(SummonHeroType type, std::function<void(SummonHeroResponse&)> done);
    /// The caller has to call End when the player sees what the summon has brought.
    static void Ask(GrandSummonType type, std::function<void(GrandSummonResponse&)> done);
    static void End();
    /// Shows what an interrupted summon has brought. Returns false if there is nothing to show. Call it after
    /// a login.
    static bool Settle();
};

}  // namespace talvenor
