#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

struct ConfigResonateRecord;

struct PFShopSlotResonate {
    Text heroInstanceId;  // null or empty: no hero
    DateTime nextReset;   // until then an empty slot stays closed

    /// Returns the seconds until an emptied slot opens again, rounded down.
    int SecondsUntilOpen(DateTime now) const {
        return nextReset > now ? static_cast<int>((nextReset - now).TotalSeconds()) : 0;
    }
};

/// The resonance: all heroes in its slots fight at the same level.
struct ShopResonate {
    int countBoughtByGem = 0;
    List<std::shared_ptr<PFShopSlotResonate>> slotData;
    int strengthBlessing = 0;  // 1: the blessing is open, and lifts all these heroes further
    int levelStrengthen = 0;   // steps of the blessing so far

    bool IsOpenedStrengthenBlessing() const { return strengthBlessing == 1; }
    bool IsHeroResonating(std::string_view heroInstanceId) const;
    /// Returns the slot that can be opened next, or null. Until the blessing is open, some slots are kept
    /// back for the best heroes, who will need them then.
    const ConfigResonateRecord* NextSlot() const;

    static constexpr int kBestHeroes = 7;  // the last of them sets that level until the blessing is open
    static constexpr int kStepsOfLevel = 10;
    static constexpr int kFirstBlessedLevel = 240;
    /// Returns the level of the heroes in slots after `steps` steps of the blessing.
    static int BlessedLevelOf(int steps) { return steps / kStepsOfLevel + kFirstBlessedLevel; }
    int BlessedLevel() const { return BlessedLevelOf(levelStrengthen); }
    /// Returns how many steps of the blessing it takes to reach a level.
    static int StepsTo(int level) {
        return level > kFirstBlessedLevel ? (level - kFirstBlessedLevel) * kStepsOfLevel : 0;
    }
    static int HighestBlessedLevel();
    /// Returns whether this step of the blessing raises that level.
    static bool CompletesLevel(int step) { return step % kStepsOfLevel == 0; }
};

}  // namespace talvenor
