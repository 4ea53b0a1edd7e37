#pragma once

#include "battle/skills/KScriptableObject.h"

namespace talvenor {

class CCharacter;
class Skill;

/// Decides when a skill wants to be used. The triggers of a skill form a chain: when the first one fires,
/// every trigger has to agree.
class SkillTrigger : public KScriptableObject {
public:
    void Next(const Ref<SkillTrigger>& next) { next_ = next; }
    /// Asks this trigger and the triggers behind it. If all agree, the skill requests a use, unless it has
    /// none left.
    void ChainDecide(const Ref<Skill>& skill);

    /// Called only for the first trigger of a chain, because only that one can fire.
    virtual void Init(Skill& skill);
    virtual bool Decide(Skill& skill) = 0;
    virtual void Exit(Skill& skill);
    /// Called before another unit takes over the skill.
    virtual void SwitchCaster(Skill& skill, const Ref<CCharacter>& caster);
    /// Makes the trigger wait anew for the next use.
    virtual void Reset() {}

protected:
    // Subscribe to the owner's events in Watch, and unsubscribe in Unwatch.
    virtual void Watch(CCharacter&) {}
    virtual void Unwatch(CCharacter&) {}
    /// Asks the chain. Does nothing while the owner is dead, unless it is a ghost or FiresWhileDead returns
    /// true.
    void Fire();
    /// Returns true while the owner is dead, unless it fights on as a ghost.
    bool IsOwnerDead() const;
    /// Returns true for triggers that wait for the owner's death.
    virtual bool FiresWhileDead() const { return false; }

    Ref<Skill> skill_;

private:
    Ref<SkillTrigger> next_;
};

}  // namespace talvenor
