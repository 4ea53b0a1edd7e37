#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;
class CCharacter;

/// Gives units their skills.
struct FlowInitSkill {
    /// Gives a hero its ultimate and its second skill, as far as its level has unlocked them.
    static void InitSkill(const Ref<CCharacter>& unit, int level);
    static void InitUltimateSkill(const Ref<CCharacter>& unit, int level);
    static void InitPassiveSkill(const Ref<CCharacter>& unit, int level);
    /// Gives a boss all its skills.
    static void InitBossSkill(const Ref<BaseCharacter>& unit);
};

}  // namespace talvenor
