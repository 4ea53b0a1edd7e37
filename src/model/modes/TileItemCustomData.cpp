#include "model/modes/TileItemCustomData.h"

#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"

namespace talvenor {

DESCRIBE(TileItemCustomData, Member<&Self::useType>("u"), Member<&Self::listTargets>("l"),
         Member<&Self::fromInventory>("f"), Member<&Self::isCannon>("c"),
         Member<&Self::indexItemCombined>("i"));

std::string TileItemCustomData::ToJson() const { return talvenor::ToJson(*this); }

}  // namespace talvenor
