#pragma once

#include "battle/skills/KScriptableObject.h"

namespace talvenor {

class CCharacter;
class Skill;

/// Decides when a skill wants to be used. The triggers of a skill are a chain: the first one watches the
/// owner, and when it fires, every link has to agree.
class SkillTrigger : public KScriptableObject {
public:
    void Next(const Ref<SkillTrigger>& next) { next_ = next; }
    /// Asks this link and those behind it; when all agree, the skill requests a use, if it has one left.
    void ChainDecide(const Ref<Skill>& skill);

    /// Only the first link of a chain is initialised; the others decide with the values they were made with.
    virtual void Init(Skill& skill);
    virtual bool Decide(Skill& skill) = 0;
    virtual void Exit(Skill& skill);
    /// Called before another unit takes over the skill.
    virtual void SwitchCaster(Skill& skill, const Ref<CCharacter>& caster);
    /// Called after each use.
    virtual void Reset() {}

protected:
    // Subclasses subscribe to the owner's events here, and unsubscribe.
    virtual void Watch(CCharacter&) {}
    virtual void Unwatch(CCharacter&) {}
    /// Asks the chain, unless the owner lies dead: its skills rest then.
    void Fire();
    /// Triggers that wait for a death do not rest.
    virtual bool HearsOfDeath() const { return false; }

    Ref<Skill> skill_;

private:
    Ref<SkillTrigger> next_;
};

}  // namespace talvenor
