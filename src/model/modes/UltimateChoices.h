#pragma once

#include "engine/values/List.h"
#include "model/items/CustomItemReward.h"

namespace talvenor {

struct ConfigTrailAscensionUltimateRewardRecord;

/// Returns the rewards from which a player can choose one of the trail's ultimate rewards. "Legendary Hero"
/// in the table stands for all legendary heroes that can be summoned, except Naga, demons and gods.
List<CustomItemReward> UltimateChoices(const ConfigTrailAscensionUltimateRewardRecord& reward);

}  // namespace talvenor
