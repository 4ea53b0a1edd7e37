#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/describe/Enum.h"

namespace talvenor {

/// What a unit fights with and others may change for a while. How skill assets call them stands, with what
/// each of them resists, in CCharacterStats.cpp.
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

/// By the name that assets use: "ModifyAttackDamage".
std::optional<Stat> FindStat(std::string_view name);

/// The states that assets may put on a unit, by the names that these use.
ENUM(HardState, uint8_t, Stun, Immune, Immortal, Stone, IgnoreMagicDamage, Sleep, Stasis, Terrify, Mesmerize,
     Silent, Root, Disarm, AirBone, Taunt, Ghost, CantBeChosen, CantChangedPosition, ForceAttackTarget,
     DontReceiveDameOverTime, IgnoreAllDamage, Ignored)

}  // namespace talvenor
