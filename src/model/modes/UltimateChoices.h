#pragma once

#include "engine/values/List.h"
#include "model/items/CustomItemReward.h"

namespace talvenor {

struct ConfigTrailAscensionUltimateRewardRecord;

/// What a player may choose for one of the trail's ultimate rewards. "Legendary Hero" stands for all whom
/// everybody can get.
List<CustomItemReward> UltimateChoices(const ConfigTrailAscensionUltimateRewardRecord& reward);

}  // namespace talvenor
