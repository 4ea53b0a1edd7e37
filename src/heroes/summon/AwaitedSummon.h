#pragma once

#include <functional>
#include <string_view>

namespace talvenor {

struct SummonHeroResponse;
enum class SummonHeroType : int;

/// What a summon has brought is shown even when its answer never came, because the connection was cut or the
/// game closed: then it is what the player owns more than before.
struct AwaitedSummon {
    /// Asks for heroes; null when the server refuses, which the player has been told.
    static void Ask(SummonHeroType type, std::function<void(const SummonHeroResponse*)> done);

    // Around any other request that summons:

    /// A summon sets out, for a price in this currency or item.
    static void Begin(std::string_view code, int price);
    /// It was refused, or the player sees what it has brought.
    static void End();
    /// Once the player is back: shows what an earlier connection has left unseen, and says whether there was
    /// any.
    static bool Settle();
};

}  // namespace talvenor
