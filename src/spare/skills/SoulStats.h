#pragma once

#include <memory>

#include "battle/units/CCharacter.h"
#include "battle/units/CharacterAttribute.h"

namespace talvenor {

class VFXSettings;

/// The soul of a unit, which holds a tenth of the unit's base stats.
struct SoulStats {
    Ref<CCharacter> Owner;
    BaseAttribute StatsReceive() const { return Owner->AttributeRef->baseAttr.Copy(0.1f); }
};

struct CharacterSoul : SoulStats {
    std::shared_ptr<VFXSettings> SoulVfx;
};

}  // namespace talvenor
