#pragma once

#include <memory>

#include "battle/skills/TargetBehaviour.h"

namespace talvenor {

class BaseCharacter;
class VFXSettings;

/// Marks on units. A marked unit can neither dodge nor block hits of the attackers that its mark is for, and
/// being immortal doesn't save it from them.
struct KeppyMarkedManager {
    using Unit = const Ref<ICharacter>&;

    /// Marks a unit, or restarts its mark and adds the attackers to it. The mark's duration and `isAll` stay
    /// as they were.
    static void Apply(Unit victim, const Characters& attackers, float totalTime,
                      const std::shared_ptr<VFXSettings>& vfx, bool isAll);
    /// Returns true if the victim is marked for this attacker. Without an attacker, only marks for all
    /// attackers count.
    static bool IsHitted(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim);
    static bool IsMarked(Unit victim);
    static void DoUpdate(float deltaTime);
    static void Clear();
};

}  // namespace talvenor
