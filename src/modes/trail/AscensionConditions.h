#pragma once

#include <string>

namespace talvenor {

struct AscensionReward;

/// What the player has to do for a reward of the trail; nothing when it doesn't say.
std::string GetStringQuestCondition(const AscensionReward& reward);

}  // namespace talvenor
