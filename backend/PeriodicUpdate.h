#pragma once

#include <concepts>
#include <functional>
#include <optional>

#include "Steps.h"
#include "StoredPlayer.h"

namespace talvenor::backend {

class GameServer;

// The number of the day, week or month that a moment belongs to. They begin at midnight UTC, weeks on
// Mondays.
int DayOf(DateTime now);
int WeekOf(DateTime now);
int MonthOf(DateTime now);

/// Returns true if `number` is later than `last`, the last day, month or fight that was paid for, and stores
/// it in `last`. If the clock was ahead, `last` can be far in the future. Then it is set back to `number +
/// next`, so that the numbers after that are paid for.
bool TryBeginPeriod(int number, int& last, int next = 1);

/// Steps that run for a player when a new day, week or other period begins. Each feature registers its own:
///
///     static const PeriodicUpdate boughtToday("daily deals", DayOf, [](StoredPlayer& player) { ... });
///
/// A step runs once when the number has changed, and again if it has failed. If the player is online then,
/// the step runs at once. Otherwise it runs before GameServer next changes his record, such as at his next
/// login. Any function of a date can give the number, such as WindowOf for an event; while it returns 0,
/// nothing happens. Without such a function, the step runs often, and checks itself whether anything is due.
/// A step that deals with other players takes the server as its second argument.
///
/// Steps run in any order. One that needs what another one does calls `other.RunIfDue(player, server)` first.
class PeriodicUpdate {
public:
    using Number = int (*)(DateTime now);

    template <class Step>
    PeriodicUpdate(const char* name, Number number, Step step, bool isForAll = false)
        : name_(name), number_(number), isForAll_(isForAll) {
        if (number) last_.emplace(name);
        if constexpr (std::invocable<Step, StoredPlayer&, GameServer&>)
            step_ = step;
        else
            step_ = [step](StoredPlayer& player, GameServer&) { step(player); };
        All().Add(this);
    }
    template <class Step>
    PeriodicUpdate(const char* name, Step step) : PeriodicUpdate(name, nullptr, step) {}
    PeriodicUpdate(const PeriodicUpdate&) = delete;

    void RunIfDue(StoredPlayer& player, GameServer& server) const;

    /// Runs the steps that are due; with `isAway` only those of PeriodicUpdateForAll.
    static void CatchUp(StoredPlayer& player, GameServer& server, bool isAway = false);
    /// Returns true if any PeriodicUpdateForAll is due for this player.
    static bool NeedsUpdate(const StoredPlayer& player);

private:
    static Steps<const PeriodicUpdate*>& All() {
        static Steps<const PeriodicUpdate*> all;
        return all;
    }

    const char* name_;
    Number number_;                 // null if the step itself checks whether anything is due
    std::optional<SavedKey> last_;  // where the player's session has the last number
    std::function<void(StoredPlayer&, GameServer&)> step_;
    bool isForAll_;
};

/// Periodic updates that also run for players who are away, because their old points would otherwise put them
/// at the top of a new season. Ordinary ones haven't run for them yet, so the step has to do what must come
/// first.
struct PeriodicUpdateForAll : PeriodicUpdate {
    template <class Step>
    PeriodicUpdateForAll(const char* name, Number number, Step step)
        : PeriodicUpdate(name, number, step, true) {}
};

}  // namespace talvenor::backend
