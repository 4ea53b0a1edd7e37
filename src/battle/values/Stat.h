#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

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

}  // namespace talvenor
