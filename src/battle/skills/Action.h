#pragma once

#include "battle/actions/SkillValues.h"
#include "battle/skills/KScriptableObject.h"
#include "battle/targeting/TargetBehaviour.h"

namespace talvenor::KSkill {

using Caster = const Ref<IAbilityExecuter>&;

/// Something a skill does to units. When and to whom is the action controller's business.
class Action : public KScriptableObject {
public:
    virtual void Act(Caster caster, const Characters& targets, const Visitors& extra) = 0;
    /// Takes back what Act did to those targets.
    virtual void Remove(Caster caster, const Characters& targets, const Visitors& extra) = 0;
    /// Clears what one use left behind, so that the same copy can act again. Must bear units and managers
    /// that are gone: it also runs while a battle is cleared.
    virtual void Reset() = 0;
};

/// Runs the actions that are there. One of them may end the battle, and with it all copies.
void ActAll(const std::vector<Ref<Action>>& actions, Caster caster, const Characters& targets,
            const Visitors& extra);

/// An action that lasts: it is advanced until it says that it has completed.
class ActionOverTime : public Action {
public:
    bool IsCompleted = false;

    virtual void DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                          const Visitors& extra) = 0;
    void Completed() { IsCompleted = true; }
};

}  // namespace talvenor::KSkill
