#include "battle/units/BasicDamagedCreater.h"

#include "battle/synergies/RaceCounter.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

KDamaged BasicDamagedCreater::Attack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim) {
    KDamaged damage;
    damage.DamagedValue = damage.OriginDamaged = attacker->AttackDamage();

    // A rate of 0 still crits on a roll of 0.
    damage.IsCritical = attacker->CriticalRate() >= static_cast<float>(Random::Battle().Int(0, 101));
    if (attacker->OnCriticalNormalAttack && attacker->OnCriticalNormalAttack(attacker))
        damage.IsCritical = true;
    if (damage.IsCritical) damage.DamagedValue *= FACTOR + attacker->PercentExtraCriticalDamage() / 100;

    float counter = RaceCounter::CalculateFactor(attacker, victim);
    damage.DamagedValue = static_cast<float>(RoundHalfEven(damage.DamagedValue * counter));
    return damage;
}

BasicAttackData BasicDamagedCreater::CalculateDamaged(const Ref<BaseCharacter>& attacker, bool critical) {
    BasicAttackData attack;
    attack.attacker = attacker;
    attack.Launcher = &attacker->Owner();
    int damage = FloorToInt(attacker->AttackDamage());
    if (critical) {
        damage *= 2;
        damage += CeilToInt(attacker->PercentExtraCriticalDamage() * static_cast<float>(damage) / 100);
    }
    attack.dmgDealt = attack.preMitigatedDamage = static_cast<float>(damage);
    attack.dmgType = DamageType::Physical;
    attack.isCritDmg = critical;
    attacker->GetEffectOnNormalAttack(attack.EffectsOnNormalAttack);
    return attack;
}

int PrevCalculateIgnoreAllBuff(const BaseCharacter& victim, float amount, DamageType type,
                               IgnoreResistant ignore) {
    const int whole = TruncToInt(amount);
    const int spared = FloorToInt(victim.PercentDecreaseDamge() * static_cast<float>(whole) / 100);
    return victim.CalculateThroughResistance(static_cast<float>(whole - spared), type, ignore);
}

}  // namespace talvenor
