#pragma once

namespace talvenor {

enum class GameEventType : int;
enum class GameMode : int;

/// The great bosses of events, each with what it needs.
struct EventBoss {
    GameMode mode;  // its battles
    GameEventType event;
    int bossId;
    const char* name;  // a text key

    static const EventBoss& Of(GameMode mode);
    /// The text key that says which heroes the world boss weakens in a phase of its event; null for no phase.
    static const char* AuraOf(int phase);
};

}  // namespace talvenor
