#pragma once

#include "battle/units/CCharacter.h"

namespace talvenor {

/// The crowd control that can interrupt skills and abilities: when one of the unit's events is raised while
/// one of its states holds. So neither terror nor a root interrupts them alone.
struct InterruptingCC {
    static constexpr Event<void()> CCharacter::*kEvents[] = {
        &CCharacter::OnStun,    &CCharacter::OnSleep, &CCharacter::OnSilent, &CCharacter::OnTaunt,
        &CCharacter::OnAirBone, &CCharacter::OnStone, &CCharacter::OnStasis, &CCharacter::OnTerrify};

    static bool Holds(CCharacter& unit) {
        return unit.IsAirBoned() || unit.IsStunned() || unit.IsRooted() || unit.IsSilenced() ||
               unit.IsSleep() || unit.IsTaunted() || unit.IsIntoStone() || unit.IsStasis();
    }
};

}  // namespace talvenor
