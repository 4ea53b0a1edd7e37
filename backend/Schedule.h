#pragma once

#include <string>

#include "SavedKey.h"
#include "engine/values/DateTime.h"

namespace talvenor {
enum class CircleEventID : int;
enum class GameEventType : int;
}  // namespace talvenor

namespace talvenor::backend {

class PeriodicUpdate;
struct StoredPlayer;

/// When the game's events run. In the shipped table they last for decades; here a few run each week from
/// Monday on, and each returns after four weeks, so that players soon see what there is. The last day of some
/// events is only for claiming rewards.
class Schedule {
public:
    static constexpr int kDaysOfRound = 28;  // from one window of an event to its next
    static constexpr int kDaysOfFeast = 14;  // how long the login calendar of a feast is open
    /// Returns the title data "CONFIG", which clients read at each login.
    static std::string Text();
    /// Updates the server's own tables when a new day has begun.
    static void Keep();
    /// Returns the number of an event's running window, for a PeriodicUpdate; 0 if there is none.
    template <GameEventType type>
    static int WindowOf(DateTime now) {
        return WindowOf(type, now);
    }
    static int WindowOf(GameEventType type, DateTime now);
    /// Returns the key in a player's session for the event window that his record belongs to.
    static SavedKey WindowKeyOf(int entity);
    /// Returns true if this is the event of the week, and the player has come far enough for it.
    static bool IsWeekOf(CircleEventID event, const StoredPlayer& player);
};

/// Notes the event of the week in each player's record. Other updates that ask for IsWeekOf run it first.
extern const PeriodicUpdate eventOfTheWeek;

}  // namespace talvenor::backend
