#include "battle/units/BasicDamagedCreater.h"

#include "battle/synergies/RaceCounter.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"

namespace talvenor {

KDamaged BasicDamagedCreater::Attack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim) {
    KDamaged damage;
    damage.DamagedValue = attacker->AttackDamage();

    // With a roll of 0, even a rate of 0 is critical.
    damage.IsCritical = attacker->CriticalRate() >= static_cast<float>(Random::Battle().Int(0, 101));
    if (attacker->OnCriticalNormalAttack && attacker->OnCriticalNormalAttack(attacker))
        damage.IsCritical = true;
    if (damage.IsCritical) damage.DamagedValue *= FACTOR + attacker->PercentExtraCriticalDamage() / 100;

    float counter = RaceCounter::CalculateFactor(attacker, victim);
    damage.DamagedValue = static_cast<float>(RoundHalfEven(damage.DamagedValue * counter));
    return damage;
}

}  // namespace talvenor
