#pragma once

#include <memory>

#include "battle/skills/TargetBehaviour.h"

namespace talvenor {

class BaseCharacter;
class VFXSettings;

/// Whom nothing saves any more: a marked unit can neither dodge nor block the attackers of its mark, nor
/// outlive them by being immortal.
struct KeppyMarkedManager {
    using Unit = const Ref<ICharacter>&;

    /// Marks a unit, or starts its mark anew for further attackers; its time and who counts stay as they
    /// were.
    static void Apply(Unit victim, const Characters& attackers, float totalTime,
                      const std::shared_ptr<VFXSettings>& vfx, bool isAll);
    /// The attacker may be none: marks for all count then, too.
    static bool IsHitted(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim);
    static bool IsMarked(Unit victim);
    static void DoUpdate(float deltaTime);
    static void Clear();
};

}  // namespace talvenor
