#pragma once

#include "battle/skills/KScriptableObject.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/values/SkillValues.h"

namespace talvenor::KSkill {

using Caster = const Ref<IAbilityExecuter>&;

// Return the attack damage and the skill power of a caster, or nothing if it is gone or isn't a unit.

float AttackOf(Caster caster);
Visitors PowerOf(Caster caster);

/// Something that a skill does to units. Mostly, an ActionController decides when, and to which units.
class Action : public KScriptableObject {
public:
    virtual void Act(Caster caster, const Characters& targets, const Visitors& extra) = 0;
    /// Takes back what Act did to these targets, if the action can do so.
    virtual void Remove(Caster caster, const Characters& targets, const Visitors& extra) = 0;
    /// Clears what one use left behind, so that the same copy can act again. Units and managers may be gone
    /// by then, because it also runs while a battle is cleared.
    virtual void Reset() = 0;
};

/// Calls a function for each action that isn't null.
template <class A, class Do>
void Each(const std::vector<Ref<A>>& actions, Do&& act) {
    for (const Ref<A>& action : actions)
        if (action) act(*action);
}
template <class A>
void ActAll(const std::vector<Ref<A>>& actions, Caster caster, const Characters& targets,
            const Visitors& extra) {
    Each(actions, [&](A& action) { action.Act(caster, targets, extra); });
}

/// An action that lasts, and is advanced until it has completed.
class ActionOverTime : public Action {
public:
    bool IsCompleted = false;

    /// Begins a use. IsCompleted is cleared first, because it may still be set from the last use of the copy.
    void Start(Caster caster, const Characters& targets, const Visitors& extra) {
        IsCompleted = false;
        Act(caster, targets, extra);
    }
    virtual void DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                          const Visitors& extra) = 0;
    void Completed() { IsCompleted = true; }
    /// Returns true if the action lasts as long as the battle and only reacts to events.
    virtual bool NeedsNoUpdates() const { return false; }
};

}  // namespace talvenor::KSkill
