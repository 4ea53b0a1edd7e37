#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;
class CCharacter;

/// Gives the units their skills when a fight begins.
struct FlowInitSkill {
    /// Gives a hero its ultimate and, once it is unlocked, its second skill.
    static void InitSkill(const Ref<CCharacter>& unit, int level);
    static void InitUltimateSkill(const Ref<CCharacter>& unit, int level);
    static void InitPassiveSkill(const Ref<CCharacter>& unit, int level);
    /// Gives a boss all its skills.
    static void InitBossSkill(const Ref<BaseCharacter>& unit);
};

}  // namespace talvenor
