#pragma once

#include "battle/skills/KScriptableObject.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/values/SkillValues.h"

namespace talvenor::KSkill {

using Caster = const Ref<IAbilityExecuter>&;

// Attack damage and skill power of a caster; nothing if the caster is gone.

float AttackOf(Caster caster);
Visitors PowerOf(Caster caster);

/// Something a skill does to units. When and to whom is the action controller's business.
class Action : public KScriptableObject {
public:
    virtual void Act(Caster caster, const Characters& targets, const Visitors& extra) = 0;
    /// Takes back what Act did to those targets.
    virtual void Remove(Caster caster, const Characters& targets, const Visitors& extra) = 0;
    /// Clears what one use left behind, so that the same copy can act again. Units and managers may be gone
    /// by then, because it also runs while a battle is cleared.
    virtual void Reset() = 0;
};

/// Does something to each action that is there.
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

/// An action that lasts: it is advanced until it says that it has completed.
class ActionOverTime : public Action {
public:
    bool IsCompleted = false;

    /// Begins a use. A copy that ran before would still say that it has completed.
    void Start(Caster caster, const Characters& targets, const Visitors& extra) {
        IsCompleted = false;
        Act(caster, targets, extra);
    }
    virtual void DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                          const Visitors& extra) = 0;
    void Completed() { IsCompleted = true; }
    /// True if it lasts as long as the battle and only reacts to events: then it gets no steps.
    virtual bool IsResting() const { return false; }
};

}  // namespace talvenor::KSkill
