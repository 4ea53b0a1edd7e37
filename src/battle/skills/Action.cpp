/*
 * Reads attack damage and skill power from a caster for the actions, with 0 or an empty list if it
 * isn't a unit, and describes the two base types.
 */
#include "battle/skills/Action.h"

#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

float KSkill::AttackOf(Caster caster) {
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    return unit ? unit->AttackDamage() : 0;
}
Visitors KSkill::PowerOf(Caster caster) {
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    return unit ? unit->GetPowerSpellFactor() : Visitors();
}

using KSkill::Action;
using KSkill::ActionOverTime;
DESCRIBE(Action);
DESCRIBE(ActionOverTime);

}  // namespace talvenor
