#pragma once

#include <string>

namespace talvenor {

struct AscensionReward;

/// Returns what the player has to do for a reward of the trail, or an empty text if it has no condition.
std::string GetStringQuestCondition(const AscensionReward& reward);

}  // namespace talvenor
