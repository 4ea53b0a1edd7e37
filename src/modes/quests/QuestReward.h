#pragma once

#include <memory>

namespace talvenor {

struct ConfigQuestRecord;
struct GiftPack;

/// What a quest brings, as a bundle that grids show. Those of a day or week bring points, which open chests.
GiftPack QuestReward(const ConfigQuestRecord& quest);

/// For the analytics services: the player has claimed it.
void TellOfClaim(const ConfigQuestRecord& quest, const std::shared_ptr<GiftPack>& reward);

}  // namespace talvenor
