#pragma once

#include <string>

#include "engine/values/DateTime.h"

namespace talvenor {

enum class GameEventType : int;

/// Texts about the time that an event has left. If the event isn't running, EndText counts 0 seconds.
struct EventTimes {
    /// Returns the whole seconds until `end`, but never less than 0.
    static int SecondsTo(DateTime end);
    static DateTime EndOf(GameEventType event);
    static DateTime EndOfDrops(GameEventType event);

    /// Returns a text such as "Ends in: 3d 4h".
    static std::string EndText(GameEventType event);
    /// Returns a text such as "Drops end in: 1d 4h", or that nothing drops any more.
    static std::string DropsEndText(GameEventType event);
    /// Returns a text such as "Battles end in: 1d 4h", or that they have ended.
    static std::string ChallengesEndText(GameEventType event);
};

}  // namespace talvenor
