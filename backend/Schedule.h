#pragma once

#include <string>

#include "engine/values/DateTime.h"

namespace talvenor {
enum class CircleEventID : int;
enum class GameEventType : int;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// When the game's events run. The shipped table knows each as one that never ends; here a few have a week
/// from Monday on, and each comes round once in four, so that one sees at a glance what there is. On its last
/// day nothing more is won, only fetched.
class Schedule {
public:
    static constexpr int kDaysOfRound = 28;  // from one window of an event to its next
    static constexpr int kDaysOfFeast = 14;  // that its login calendar is open
    /// The title data "CONFIG", which clients read at each login.
    static std::string Text();
    /// Our own tables follow it from day to day.
    static void Keep();
    /// The number of an event's running window, for Days; 0 when there is none.
    template <GameEventType type>
    static int WindowOf(DateTime now) {
        return WindowOf(type, now);
    }
    static int WindowOf(GameEventType type, DateTime now);
    /// Under which a player's session keeps the window that his record of an event tells of.
    static std::string NoteOf(int entity) { return "event " + std::to_string(entity); }
    /// Whether the event of the week is this one, for a player who has come far enough.
    static bool IsWeekOf(CircleEventID event, const StoredPlayer& player);
};

}  // namespace talvenor::backend
