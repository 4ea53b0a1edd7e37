#pragma once

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/heroes/ERace.h"

namespace talvenor {

/// A quest that heroes are sent on.
struct BountyQuest {
    int id = 0;
    int rarity = 0;             // an ItemRarity
    int numRarityRequired = 0;  // heroes whose tier must reach the rarity
    int dispatch = 0;           // 1: heroes were sent
    DateTime expiredAt, claimAt;
    List<int> heroDispatched;  // ids of the hero table
    List<ERace> raceRequired;  // one for each hero
    Map<Text, int> reward;
    int questNameId = 1;
    bool isBonus = false;  // the reward was doubled
    DateTime startDate;

    /// Returns whether the heroes are back, so the reward can be claimed.
    bool IsClaimable() const;
    /// Doubles the amounts for good. Further calls do nothing.
    void DoubleReward();
};

struct BountyReward {
    int gem = 0;
    float gold = 0;
    int heroEssence = 0, rareSoulStone = 0;
};

}  // namespace talvenor
