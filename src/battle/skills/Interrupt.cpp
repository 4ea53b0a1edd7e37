#include "battle/skills/Interrupt.h"

#include "battle/skills/Skill.h"
#include "battle/units/CCharacter.h"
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
    for (auto* event : {&unit.OnStun, &unit.OnSleep, &unit.OnSilent, &unit.OnTaunt, &unit.OnAirBone,
                        &unit.OnStone, &unit.OnStasis, &unit.OnTerrify})
        event->Add<&InterruptByCC::Check>(this);
}
void InterruptByCC::Remove(CCharacter& unit) {
    for (auto* event : {&unit.OnStun, &unit.OnSleep, &unit.OnSilent, &unit.OnTaunt, &unit.OnAirBone,
                        &unit.OnStone, &unit.OnStasis, &unit.OnTerrify})
        event->Remove<&InterruptByCC::Check>(this);
}

bool InterruptByCC::IsTrigger(Skill& skill) {
    CCharacter* unit = skill.owner.Get();
    return !unit || unit->IsAirBoned() || unit->IsStunned() || unit->IsRooted() || unit->IsSilenced() ||
           unit->IsIntoStone() || unit->IsSleep() || unit->IsTaunted() || unit->IsStasis();
}

void InterruptByCC::Check() {
    if (ofSkill && IsTrigger(*ofSkill)) ofSkill->Interrupt();
}

DESCRIBE(Interrupt);
DESCRIBE(InterruptByCC, Extends<Interrupt>());

}  // namespace talvenor
