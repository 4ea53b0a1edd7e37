#pragma once

#include "battle/values/BasicAttackData.h"

/// Calculates what an attack would do, without random numbers.
namespace talvenor {

/// Returns the data of a normal attack before a victim is chosen. Uses up the effects that are due with this
/// attack.
BasicAttackData CalculateDamaged(const Ref<BaseCharacter>& attacker, bool critical);
/// Returns the HP that a hit would take, without shields and without effects that react to hits.
int PrevCalculateIgnoreAllBuff(const BaseCharacter& victim, float amount, DamageType type,
                               IgnoreResistant ignore = IgnoreResistant::None);

}  // namespace talvenor
