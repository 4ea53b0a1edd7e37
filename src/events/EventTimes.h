#pragma once

#include <string>

#include "engine/values/DateTime.h"

namespace talvenor {

enum class GameEventType : int;

/// What screens say about an event's time. If there is no such event, they say that it is over.
struct EventTimes {
    /// Whole seconds, never below 0.
    static int SecondsTo(DateTime end);
    static DateTime EndOf(GameEventType event);
    static DateTime EndOfDrops(GameEventType event);

    /// "Ends in: 3d 4h"
    static std::string Ends(GameEventType event);
    /// "Drops end in: 1d 4h", or that nothing drops any more.
    static std::string DropsEnd(GameEventType event);
    /// "Battles end in: 1d 4h", or that they have.
    static std::string ChallengesEnd(GameEventType event);
};

}  // namespace talvenor
