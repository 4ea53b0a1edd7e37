#pragma once

#include <concepts>
#include <functional>
#include <utility>
#include <vector>

#include "StoredPlayer.h"

namespace talvenor::backend {

class GameServer;

// The number of the day, week or month that a moment belongs to. They begin at midnight UTC, weeks on
// Mondays.
int DayOf(DateTime now);
int WeekOf(DateTime now);
int MonthOf(DateTime now);

/// Whether to pay for what ends as a new number begins; `last` was the latest so far. A clock that was ahead
/// has paid for the next one already, which may be several numbers later, but for no more than that.
bool IsLater(int number, int& last, int next = 1);

/// What time does to a player's record. Each feature says it in its own file:
///
///     static const Days boughtToday("daily deals", DayOf, [](StoredPlayer& player) { ... });
///
/// It runs once for each number that comes up, with the player's first login or command then, or at once
/// while he is online; never while one of his commands is running. Any function of a date will do, such as
/// WindowOf for an event; as long as it answers 0 nothing happens. Without one the step runs every minute and
/// sees for itself whether anything is due. One that deals with other players takes the server as its second
/// argument.
class Days {
public:
    using Number = int (*)(DateTime now);

    /// First comes what others go by on the same day, such as an event that doubles rewards.
    enum class Order { First, Any };

    template <class Step>
    Days(const char* name, Number number, Step step, Order order = Order::Any, bool isOfAll = false) {
        Entry entry{name, number, {}, isOfAll};
        if constexpr (std::invocable<Step, StoredPlayer&, GameServer&>)
            entry.step = step;
        else
            entry.step = [step](StoredPlayer& player, GameServer&) { step(player); };
        All().insert(order == Order::First ? All().begin() : All().end(), std::move(entry));
    }
    template <class Step>
    Days(const char* name, Step step) : Days(name, nullptr, step) {}

    /// GameServer does it, for whomever it deals with; of those who are away only DaysOfAll.
    static void CatchUp(StoredPlayer& player, GameServer& server, bool isAway = false);
    /// Whether any DaysOfAll are due for him.
    static bool IsLeftBehind(const StoredPlayer& player);

private:
    struct Entry {
        const char* name;  // under which the player's session keeps the last number
        Number number;     // null: every minute
        std::function<void(StoredPlayer&, GameServer&)> step;
        bool isOfAll;
    };
    static std::vector<Entry>& All() {
        static std::vector<Entry> all;
        return all;
    }
};

/// Days that don't wait for whoever is away: with his old points he would lead a new season. All others still
/// wait for him, so the step sees itself to what has to come before it.
class DaysOfAll : Days {
public:
    template <class Step>
    DaysOfAll(const char* name, Number number, Step step) : Days(name, number, step, Order::Any, true) {}
};

}  // namespace talvenor::backend
