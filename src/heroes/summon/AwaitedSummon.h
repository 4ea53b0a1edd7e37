#pragma once

#include <functional>

namespace talvenor {

struct GrandSummonResponse;
struct SummonHeroResponse;
enum class GrandSummonType : int;
enum class SummonHeroType : int;

/// What a summon has brought is shown even when its answer never came, because the connection was cut or the
/// game closed: then it is what the player owns more than before. There is one at a time.
struct AwaitedSummon {
    static void Ask(SummonHeroType type, std::function<void(SummonHeroResponse&)> done);
    /// Whoever asks ends it when the player sees what it has brought.
    static void Ask(GrandSummonType type, std::function<void(GrandSummonResponse&)> done);
    static void End();
    /// Once the player is back: shows what an earlier connection has left unseen, and says whether there was
    /// any.
    static bool Settle();
};

}  // namespace talvenor
