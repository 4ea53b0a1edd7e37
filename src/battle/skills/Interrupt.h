#pragma once

#include "battle/skills/KScriptableObject.h"

namespace talvenor {

class CCharacter;
class Skill;

/// Interrupts a use of a skill. A phase of the skill activates it each time the phase is entered, and it
/// stays active from then on.
class Interrupt : public KScriptableObject {
public:
    virtual void Init(Skill& skill);
    virtual bool IsTrigger(Skill& skill) = 0;

protected:
    Ref<Skill> ofSkill;
};

/// Interrupts when crowd control strikes the owner, such as a stun or a silence. InterruptingCC lists which.
class InterruptByCC : public Interrupt {
public:
    void Init(Skill& skill) override;
    bool IsTrigger(Skill& skill) override;

private:
    void SetUp(CCharacter& unit);
    void Remove(CCharacter& unit);
    void Check();
};

}  // namespace talvenor
