#pragma once

namespace talvenor {

struct ConfigQuestRecord;
struct GiftPack;

/// Returns the reward of a quest, as a bundle that grids can show. Daily and weekly quests only bring
/// points, which open chests.
GiftPack QuestReward(const ConfigQuestRecord& quest);

}  // namespace talvenor
