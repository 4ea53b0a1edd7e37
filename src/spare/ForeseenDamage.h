#pragma once

#include "battle/values/BasicAttackData.h"

/// What a blow would do, with nothing left to chance.
namespace talvenor {

/// A normal attack, critical or not as asked, whoever the victim is.
BasicAttackData CalculateDamaged(const Ref<BaseCharacter>& attacker, bool critical);
/// What a hit would take if nobody listened to it and no shield stood before the victim.
int PrevCalculateIgnoreAllBuff(const BaseCharacter& victim, float amount, DamageType type,
                               IgnoreResistant ignore = IgnoreResistant::None);

}  // namespace talvenor
