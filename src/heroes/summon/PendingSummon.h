#pragma once

#include <functional>

namespace talvenor {

struct GrandSummonResponse;
struct SummonHeroResponse;
enum class GrandSummonType : int;
enum class SummonHeroType : int;

/// Sends summons, one at a time. If the answer never comes, PendingReward shows what the summon has brought.
struct PendingSummon {
    static void Ask(SummonHeroType type, std::function<void(SummonHeroResponse&)> done);
    /// `done` has to call `end` when the player sees what the summon has brought.
    static void Ask(GrandSummonType type,
                    std::function<void(GrandSummonResponse&, const std::function<void()>& end)> done);
};

}  // namespace talvenor
