#pragma once

#include <functional>
#include <vector>

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;

struct Death {
    /// Hooks that are called at every death, in the order they were added. A hook that brings the unit back
    /// sets `dies` to false for all later hooks.
    using CanDie = std::function<void(const Ref<BaseCharacter>& unit, bool& dies)>;
    static inline std::vector<CanDie> _Before;  // of this battle

    /// Handles a death: frees the cell, calls all listeners, and ends the fight if the side has no unit left.
    static void Died(const Ref<BaseCharacter>& unit);
};

/// Units with a lasting effect, and the seconds until it ends.
struct CountDown {
    struct Entry {
        Ref<BaseCharacter> _Hero;
        float _cooldown;
    };
    std::vector<Entry> entries;

    void Update(float deltaTime) {
        std::erase_if(entries, [=](Entry& entry) { return (entry._cooldown -= deltaTime) < 0; });
    }
};

/// Checks whether a side has lost, and then ends the fight.
struct Condition {
    static bool IsEnd(int team);
    /// Ends the fight because this team has no unit left. Does nothing outside a fight.
    static void End(int team);
    /// Ends the fight because at least one side has no unit left.
    static void End();
};

}  // namespace talvenor
