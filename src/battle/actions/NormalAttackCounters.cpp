/*
 * Changes normal attacks at the moments that a shared counter picks. Act hooks the targets and
 * clears the counters, and the ModifyAttackData handlers then ask Count whether the current attack
 * triggers. All targets of an action feed the same counters.
 */
#include "battle/actions/NormalAttackCounters.h"

#include <cmath>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseController.h"
#include "engine/math/Random.h"

namespace talvenor::KSkill {

void NormalAttackCounter::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets)
        if (target) Hook(target);
    current = Amount_ = 0;
}
void NormalAttackCounter::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets)
        if (target) Unhook(target);
}
// Call it once per attack, because asking also counts. Amount_ grows only when the effect
// triggers.
bool NormalAttackCounter::Count() {
    ++current;
    if (!IsTrigger() || IsCompleted()) return false;
    ++Amount_;
    return true;
}

void ModifyNormalAttack::ModifyAttackData(Hero attacker, Hero, BasicAttackData& attack) {
    // The roll comes first, so an attack that fails it isn't counted.
    if (!Random::Battle().Chance(_PercentApplyEffect) || !Count()) return;
    if (attacker) attacker->Controller().ProjectileTempChange = ProjectileTempChange;
    attack.ignoreResist = ignore;
    // An attack that is already critical keeps its damage and isn't doubled again.
    if (attack.isCritDmg) return;
    attack.isCritDmg = true;
    attack.preMitigatedDamage = attack.dmgDealt = 2 * attack.dmgDealt;
}

void IncreaseNormalAttackDamaged::ModifyAttackData(Hero attacker, Hero victim, BasicAttackData& attack) {
    if (!Count() || !attacker || !victim) return;
    const Visitors& extra = attacker->GetPowerSpellFactor();
    const auto max = static_cast<float>(victim->MaxHP());
    // The percentages are shares of the victim's maximum health: 0.05 of 2000 adds 100, and a flat
    // 12.9 adds 12. The healing also follows the victim's health, not the attacker's.
    attack.dmgDealt += std::trunc(flatBonusDamage.value_) + percentBonusDamaged.Accept(extra) * max;
    attacker->ReceiveHp(attacker, percentHealing.Accept(extra) * max, 0);
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(DodgeNormalAttack, Extends<ActionStackCounter>());
DESCRIBE(ModifyNormalAttack, Extends<ActionStackCounter>(),
         MEMBERS(ignore, ProjectileTempChange, _PercentApplyEffect));
DESCRIBE(IncreaseNormalAttackDamaged, Extends<ActionStackCounter>(),
         MEMBERS(flatBonusDamage, percentBonusDamaged, percentHealing));
}  // namespace talvenor
