/*
 * Shows an effect on units and tracks the wearers through a death hook. A death only hides the
 * effect and leaves the unit listed, which is how Resurrects knows to show it again; EndAura and
 * EndAllAuras strike units off.
 */
#include "battle/actions/AuraAction.h"

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"

namespace talvenor::KSkill {

void AuraAction::ShowAura(const Ref<ICharacter>& unit) {
    if (!_VFX || !unit) return;
    AbilityManager::Instance().TellOfRevivals(this);
    wearers_.AddOnce(this, unit);
    // Removes an effect the unit may still wear, so repeated calls don't stack it.
    Hide(unit);
    _VFX->SpawnOn(unit->GetTransform(), true);
}
void AuraAction::Hide(const Ref<ICharacter>& unit) { _VFX->RemoveFrom(unit->GetTransform()); }
void AuraAction::Resurrects(const Ref<ICharacter>&, const Ref<BaseCharacter>& unit, Vector2Int) {
    if (wearers_.Contains(unit)) ShowAura(unit);
}

void AuraAction::EndAura(const Ref<ICharacter>& unit) {
    if (wearers_.Remove(this, unit)) Hide(unit);
}
void AuraAction::EndAllAuras() {
    wearers_.Clear(this);
    TurnOff(_VFX);
}

}  // namespace talvenor::KSkill

namespace talvenor {
using KSkill::AuraAction;
DESCRIBE(AuraAction, MEMBERS(_VFX));
}  // namespace talvenor
