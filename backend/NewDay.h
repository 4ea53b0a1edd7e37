#pragma once

#include <vector>

#include "StoredPlayer.h"

namespace talvenor::backend {

/// What begins anew for every player at midnight UTC: what counts the claims of a day. Each feature says it
/// in its own file:
///
///     static const NewDay newDay([](StoredPlayer& player) { ... });
///
/// It runs at a player's first login of the day, or at midnight when he plays on.
class NewDay {
public:
    using Step = void (*)(StoredPlayer& player);
    explicit NewDay(Step step) { Steps().push_back(step); }

    /// Does nothing when the day has begun for this player.
    static void Begin(StoredPlayer& player);

private:
    static std::vector<Step>& Steps() {
        static std::vector<Step> steps;
        return steps;
    }
};

}  // namespace talvenor::backend
