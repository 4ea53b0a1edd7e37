/*
 * Puts frost on targets and, for those where ApplyFrost succeeds, runs a private copy of the
 * sub-action. The copies stay in cachingInGame until Remove or Reset undoes them through Thaw and
 * gives their actions back.
 */
#include "battle/actions/FrostAction.h"

#include <utility>

#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"
#include "engine/core/Pooled.h"

namespace talvenor {

namespace KSkill {

void FrostAction::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    casterCaching = caster;
    frost.Owner = this;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target || !FrostManager::ApplyFrost(target, frost)) continue;
        // The sub-action runs first, then the manager's follow-up, and the frost is taken off
        // last.
        Apply(caster, target, extra);
        FrostManager::InvokeAfterActToTarget(target);
        FrostManager::RemoveFrost(target);
    }
}

void FrostAction::Apply(Caster caster, const Ref<ICharacter>& target, const Visitors& extra) {
    std::shared_ptr<SubAction> frozen = cachingInGame.Get(target);
    // A target that freezes again reuses its copy. Copying the actions for each target keeps their
    // battle state apart.
    if (!frozen) {
        frozen = MakePooled<SubAction>(subActionWhenFrostCompleted);
        CopyForBattle(frozen->subActionsBasedOnTargetBeaviour);
        cachingInGame[target] = frozen;
    }
    frozen->DoSubAct(caster, {target}, extra);
}

void FrostAction::Thaw(Caster caster, const Ref<ICharacter>& target, SubAction& frozen,
                       const Visitors& extra) {
    // Undo comes before GiveBack, since the actions must still be ours to undo. A target that is
    // gone skips the undo, but its actions are given back all the same.
    if (target) frozen.RemoveSubAct(caster, {target}, extra);
    for (const Ref<Action>& action : frozen.subActionsBasedOnTargetBeaviour) GiveBack(action);
}

void FrostAction::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    for (const Ref<ICharacter>& target : targets) {
        const std::shared_ptr<SubAction> frozen = cachingInGame.Get(target);
        if (!frozen) continue;
        cachingInGame.Remove(target);
        Thaw(caster, target, *frozen, extra);
    }
}

void FrostAction::Reset() {
    // Empties the map before thawing, so the loop walks a local copy that calls made by the
    // sub-actions can't change.
    const auto frozen = std::exchange(cachingInGame, {});
    for (const auto& [target, subAction] : frozen) Thaw(casterCaching, target, *subAction, {});
}

}  // namespace KSkill

using KSkill::FrostAction;
DESCRIBE(FrostAction, MEMBERS(subActionWhenFrostCompleted, frost));

}  // namespace talvenor
