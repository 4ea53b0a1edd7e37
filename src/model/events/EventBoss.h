#pragma once

namespace talvenor {

enum class GameEventType : int;
enum class GameMode : int;

/// The great bosses of events, each with what it needs.
struct EventBoss {
    GameMode mode;  // its battles
    GameEventType event;
    int bossId;
    const char* name;  // a term

    static const EventBoss& Of(GameMode mode);
    /// The term for whom the world boss weakens in a phase of its event; null outside of it.
    static const char* AuraOf(int phase);
};

}  // namespace talvenor
