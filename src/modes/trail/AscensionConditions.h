#pragma once

#include <string>

namespace talvenor {

struct AscensionReward;

/// Returns what the player has to do for a reward of the trail. The text may be empty.
std::string GetStringQuestCondition(const AscensionReward& reward);

}  // namespace talvenor
