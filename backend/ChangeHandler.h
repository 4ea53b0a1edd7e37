#pragma once

#include <functional>
#include <string_view>

#include "Steps.h"
#include "StoredPlayer.h"

namespace talvenor::backend {

/// Steps that follow when GameServer::Change has changed a player's record: milestones that are reached,
/// offers that become due. Each feature registers its own:
///
///     static const ChangeHandler milestones([](const StoredPlayer& before, StoredPlayer& player) {
///         if (player.Statistic("stage") > before.Statistic("stage")) ...
///     });
///
/// They are part of the change: the client hears of both at once, and a refused command has no consequences.
/// They run in any order, so none may need what another one does.
class ChangeHandler {
public:
    using Handler = void (*)(const StoredPlayer& before, StoredPlayer& player);
    explicit ChangeHandler(Handler handler) { All().Add(handler); }

    static void RunAll(const StoredPlayer& before, StoredPlayer& player);

private:
    static Steps<Handler>& All() {
        static Steps<Handler> all;
        return all;
    }
};

/// Counts what players do. Report it with `player.CountAction("SUMMON_HERO", 10)`. Each feature that counts
/// registers a function:
///
///     static const ActionCounter quests([](StoredPlayer& player, ActionName action, int times) { ...
///     });
class ActionCounter {
public:
    using Count = void (*)(StoredPlayer& player, ActionName action, int times);
    explicit ActionCounter(Count count) { All().Add(count); }

    static Steps<Count>& All() {
        static Steps<Count> all;
        return all;
    }
};

/// Runs a feature's step. If it throws, the error is logged and the player's record is restored, so that
/// other features go on.
void RunGuarded(std::string_view what, StoredPlayer& player, const std::function<void()>& step);

}  // namespace talvenor::backend
