/*
 * Keeps one token per forced target, and uses it later to lift exactly that order from the caster.
 * Act creates the tokens and watches the targets for death; Remove, Reset and a target's death all
 * end in Release. The caster is stored because the last two get none passed in.
 */
#include "battle/actions/ForcedTargets.h"

#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/CCharacter.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor::KSkill {

void ForceCasterAttackTarget::Act(Caster caster, const Characters& targets, const Visitors&) {
    casterCached_ = caster;
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    if (!unit) return;
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        // A repeated target first loses its old token, so it restarts with a fresh timer instead
        // of holding two.
        Release(target, caster);
        const CCToken token = MakePooled<CCValueTimer>(valueModify.TotalTime, valueModify.IsForce);
        deaths_.AddOnce(this, target);
        unit->DoForceAttackTarget(token, target);
        caching_[target] = token;
    }
}
void ForceCasterAttackTarget::Release(const Ref<ICharacter>& target, Caster caster) {
    const CCToken token = caching_.Get(target);
    if (!token) return;
    // Copies the target, because Reset passes a reference to the key inside caching_, which the
    // next line removes.
    const Ref<ICharacter> forced = target, unit = caster.As<ICharacter>();
    caching_.Remove(forced);
    deaths_.Remove(this, forced);
    if (unit) unit->RemoveForceAttackTarget(token, forced);
}
void ForceCasterAttackTarget::WhenTargetDead(const Ref<ICharacter>& target) {
    Release(target, casterCached_);
}
void ForceCasterAttackTarget::Remove(Caster caster, const Characters& targets, const Visitors&) {
    for (size_t i = 0; i < targets.size(); ++i) Release(targets[i], caster);
}
void ForceCasterAttackTarget::Reset() {
    while (!caching_.empty()) Release(caching_.At(0).first, casterCached_);
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(ForceCasterAttackTarget, MEMBERS(valueModify));
}  // namespace talvenor
