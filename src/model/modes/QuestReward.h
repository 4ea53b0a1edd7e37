#pragma once

namespace talvenor {

struct ConfigQuestRecord;
struct GiftPack;

/// Returns the reward of a quest, as a bundle that grids can show. Quests of a day or week bring points,
/// which open chests.
GiftPack QuestReward(const ConfigQuestRecord& quest);

}  // namespace talvenor
