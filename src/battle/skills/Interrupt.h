#pragma once

#include "battle/skills/KScriptableObject.h"

namespace talvenor {

class CCharacter;
class Skill;

/// Cuts a use of a skill short. A phase of the skill arms it each time it is entered; from then on it stays
/// armed.
class Interrupt : public KScriptableObject {
public:
    virtual void Init(Skill& skill);
    virtual bool IsTrigger(Skill& skill) = 0;

protected:
    Ref<Skill> ofSkill;
};

/// Interrupts when hard crowd control strikes the owner. A root alone doesn't, and terror only does if the
/// owner is already rooted.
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
