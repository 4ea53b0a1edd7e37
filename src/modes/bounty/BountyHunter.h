#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "items/ItemRarity.h"

namespace talvenor {

struct BountyQuest;

/// The player's two boards of bounties, and how far they have brought him.
struct BountyHunter {
    int level = 1;
    DateTime refreshAt;  // of the normal board
    List<std::shared_ptr<BountyQuest>> normalQuests, eliteQuests;
    Map<ItemRarity, int> progressNormal, progressElite;  // quests done towards the next level

    /// Those of the normal board (0) or of the elite one that heroes have finished.
    List<std::shared_ptr<BountyQuest>> GetQuestsCanClaim(int questType) const;
    /// Whether some quest of either board waits for heroes.
    bool HasAnyQuestAvailable() const;
};

}  // namespace talvenor
