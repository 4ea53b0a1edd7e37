#pragma once

#include "battle/skills/Action.h"
#include "engine/scene/Animator.h"
#include "engine/values/Map.h"

namespace talvenor::KSkill {

/// Gives its targets another animator controller as long as it lasts.
class ChangeAnimatorContorller : public Action {
public:
    Ref<AnimatorController> Animator;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void GiveBack(const Ref<ICharacter>& unit);
    Map<Ref<ICharacter>, Ref<AnimatorController>> caching_;  // what each had before
};

}  // namespace talvenor::KSkill
