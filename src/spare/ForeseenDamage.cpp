/*
 * Fills in the data of an attack from its attacker, and reduces an amount by the victim's damage
 * decrease and resistance.
 */
#include "spare/ForeseenDamage.h"

#include "battle/units/BaseCharacter.h"
#include "engine/math/Numbers.h"

namespace talvenor {

BasicAttackData CalculateDamaged(const Ref<BaseCharacter>& attacker, bool critical) {
    BasicAttackData attack;
    attack.attacker = attacker;
    attack.Launcher = &attacker->Owner();
    int damage = FloorToInt(attacker->AttackDamage());
    // The extra percentage applies to the doubled damage and rounds up: 15 becomes 30, and 25
    // percent of that, 7.5, adds 8 for 38.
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
    // An amount of 99.9 counts as 99. A decrease of 10 percent spares 9, so 90 meets the
    // resistance.
    const int whole = TruncToInt(amount);
    const int spared = FloorToInt(victim.PercentDecreaseDamge() * static_cast<float>(whole) / 100);
    return victim.CalculateThroughResistance(static_cast<float>(whole - spared), type, ignore);
}

}  // namespace talvenor
