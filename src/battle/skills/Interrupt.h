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

/// When the owner falls under hard crowd control. Terror and roots alone don't, but a root counts as soon as
/// something else strikes.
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
