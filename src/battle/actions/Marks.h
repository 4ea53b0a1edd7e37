#pragma once

#include "battle/actions/SubAction.h"
#include "battle/presentation/VFXSettings.h"

namespace talvenor {

namespace KSkill {

/// Starts abilities for each target and marks the target.
class MarkedCharacter : public StartsAbilities<ActionOverTime> {
public:
    std::shared_ptr<VFXSettings> EffectOnMarker;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void DoUpdate(Caster, const Characters&, float, const Visitors&) override {}
    void AddAbility(const Ref<ICharacter>& target);
};

}  // namespace KSkill

}  // namespace talvenor
