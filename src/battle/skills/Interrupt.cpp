#include "battle/skills/Interrupt.h"

#include "battle/skills/InterruptingCC.h"
#include "battle/skills/Skill.h"
#include "engine/describe/Describe.h"

namespace talvenor {

void Interrupt::Init(Skill& skill) { ofSkill = &skill; }

void InterruptByCC::Init(Skill& skill) {
    Interrupt::Init(skill);
    if (!skill.owner) return;
    Remove(*skill.owner);
    SetUp(*skill.owner);
}

void InterruptByCC::SetUp(CCharacter& unit) {
    for (const auto event : InterruptingCC::kEvents) (unit.*event).Add<&InterruptByCC::Check>(this);
}
void InterruptByCC::Remove(CCharacter& unit) {
    for (const auto event : InterruptingCC::kEvents) (unit.*event).Remove<&InterruptByCC::Check>(this);
}

bool InterruptByCC::IsTrigger(Skill& skill) {
    CCharacter* unit = skill.owner.Get();
    return !unit || InterruptingCC::Holds(*unit);
}

void InterruptByCC::Check() {
    if (ofSkill && IsTrigger(*ofSkill)) ofSkill->Interrupt();
}

DESCRIBE(Interrupt);
DESCRIBE(InterruptByCC, Extends<Interrupt>());

}  // namespace talvenor
