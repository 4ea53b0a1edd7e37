#include "data/KeyEquippedGear.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(KeyEquippedGear, Member<&KeyEquippedGear::EquippedOfHeroes>("0"),
         Member<&KeyEquippedGear::EquipedArtifactOfHero>("1"), Member<&KeyEquippedGear::EquippedSkin>("2"));

}  // namespace talvenor
