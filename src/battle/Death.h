#pragma once

#include <functional>
#include <vector>

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;

struct Death {
    /// Asked at every death, in the order they came. Whoever brings the unit back clears the flag, and the
    /// next ones see that.
    using CanDie = std::function<void(const Ref<BaseCharacter>& unit, bool& dies)>;
    static inline std::vector<CanDie> _Before;  // of this battle

    /// What the battle makes of a death: frees the cell, tells everybody, and ends the fight when the side
    /// has no unit left.
    static void Died(const Ref<BaseCharacter>& unit);
};

/// Units that something lasts on, with the seconds that are left of it.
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

/// When a battle is over.
struct Condition {
    static bool IsEnd(int team);
    /// In that team's favour or against it; nothing happens outside a fight.
    static void End(int team);
    /// Whoever has nobody left loses, the player first.
    static void End();
};

}  // namespace talvenor
