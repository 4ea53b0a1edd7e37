#pragma once

namespace talvenor {

enum class GameEventType : int;
enum class GameMode : int;

/// A boss that players fight during an event.
struct EventBoss {
    GameMode mode;  // its battles
    GameEventType event;
    int bossId;
    const char* name;  // a text key

    static const EventBoss& Of(GameMode mode);
    /// Returns the text key that says which heroes the world boss weakens in a phase of its event, or null if
    /// there is no such phase.
    static const char* AuraTextKey(int phase);
};

}  // namespace talvenor
