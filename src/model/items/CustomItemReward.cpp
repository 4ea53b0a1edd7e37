#include "model/items/CustomItemReward.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(CustomItemReward,
         Member<&Self::itemId>(0),
         Member<&Self::quantity>(1),
         Member<&Self::customData>(2));

}  // namespace talvenor
