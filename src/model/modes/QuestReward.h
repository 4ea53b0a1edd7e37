#pragma once

namespace talvenor {

struct ConfigQuestRecord;
struct GiftPack;

/// What a quest brings, as a bundle that grids show. Those of a day or week bring points, which open chests.
GiftPack QuestReward(const ConfigQuestRecord& quest);

}  // namespace talvenor
