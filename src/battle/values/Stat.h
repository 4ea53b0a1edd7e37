#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/describe/Enum.h"

namespace talvenor {

/// The stats of a unit that can be changed for a while. CCharacterStats.cpp lists their names in skill
/// assets, and what can resist their changes.
enum class Stat : uint8_t {
    AttackDamage,
    AttackSpeed,
    CriticalRate,
    CriticalDamage,
    Evasion,
    Defense,
    PhysicResist,
    MagicResist,
    LifeLeech,
    Recovery,
    RecoveryOfMissingHP,
    RecoveryOfMaxHP,
    MovementSpeed,
    FuryGain,
    MaxHP,
    DamageDealt,
    DamageReduction,
    SkillDamageReduction,
    Healing,
    Shielding,
    DebuffResistance,
    NegativeResistance,
};
constexpr size_t kStats = static_cast<size_t>(Stat::NegativeResistance) + 1;

/// Finds a stat by the name that assets use, such as "ModifyAttackDamage".
std::optional<Stat> FindStat(std::string_view name);

/// The states that assets may put on a unit, by the names that assets use.
ENUM(HardState, uint8_t, Stun, Immune, Immortal, Stone, IgnoreMagicDamage, Sleep, Stasis, Terrify, Mesmerize,
     Silent, Root, Disarm, AirBone, Taunt, Ghost, CantBeChosen, CantChangedPosition, ForceAttackTarget,
     DontReceiveDameOverTime, IgnoreAllDamage, Ignored)

}  // namespace talvenor
