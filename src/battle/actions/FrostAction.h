#pragma once

#include <memory>

#include "battle/actions/SubAction.h"
#include "battle/services/FrostManager.h"
#include "engine/values/Map.h"

namespace talvenor {

namespace KSkill {

/// Puts frost on its targets and runs its sub-action on those that freeze.
class FrostAction : public Action {
public:
    SubAction subActionWhenFrostCompleted;
    FrostEffect frost;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    bool IsFree() const override { return Action::IsFree() && !FrostManager::HasFrozenUnits(*this); }
    void Apply(Caster caster, const Ref<ICharacter>& target, const Visitors& extra);

    Ref<IAbilityExecuter> casterCaching;  // the last caster, because frost outlives a use of the skill

private:
    void Thaw(Caster caster, const Ref<ICharacter>& target, SubAction& frozen, const Visitors& extra);
    Map<Ref<ICharacter>, std::shared_ptr<SubAction>> cachingInGame;  // the actions that run on frozen units
};

}  // namespace KSkill

}  // namespace talvenor
