#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;
class CCharacter;

/// Gives the units their skills when a fight begins.
struct FlowInitSkill {
    /// A hero's ultimate and, once it is unlocked, its second skill.
    static void InitSkill(const Ref<CCharacter>& unit, int level);
    static void InitUltimateSkill(const Ref<CCharacter>& unit, int level);
    static void InitPassiveSkill(const Ref<CCharacter>& unit, int level);
    /// Every skill of a boss.
    static void InitBossSkill(const Ref<BaseCharacter>& unit);
};

}  // namespace talvenor
