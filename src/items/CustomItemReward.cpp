#include "items/CustomItemReward.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(CustomItemReward, Member<&CustomItemReward::itemId>(0), Member<&CustomItemReward::quantity>(1),
         Member<&CustomItemReward::customData>(2));

}  // namespace talvenor
