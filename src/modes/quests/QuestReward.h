#pragma once

namespace talvenor {

struct ConfigQuestRecord;
struct GiftPack;

/// What a quest brings, as a bundle that grids show.
GiftPack QuestReward(const ConfigQuestRecord& quest);

}  // namespace talvenor
