#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

struct ConfigResonateRecord;

struct PFShopSlotResonate {
    Text heroInstanceId;  // null or empty: nobody
    DateTime nextReset;   // until then an empty slot stays closed

    /// Less than a second counts as none.
    int SecondsToRest(DateTime now) const {
        return nextReset > now ? static_cast<int>((nextReset - now).TotalSeconds()) : 0;
    }
};

/// Weaker heroes that rise to the level of the player's best.
struct ShopResonate {
    int countBoughtByGem = 0;
    List<std::shared_ptr<PFShopSlotResonate>> slotData;
    int strengthBlessing = 0;  // 1: the blessing is open, and lifts them all further
    int levelStrengthen = 0;   // how often it was raised

    bool IsOpenedStrengthenBlessing() const { return strengthBlessing == 1; }
    bool IsHeroResonating(std::string_view heroInstanceId) const;
    /// The slot that can be opened next. Null when there is room for no more: the blessing will need some for
    /// the best heroes.
    const ConfigResonateRecord* NextSlot() const;

    static constexpr int kBestHeroes = 7;  // whose level the others borrow
    static constexpr int kStepsOfLevel = 10;
    static constexpr int kFirstBlessedLevel = 240;
    /// The level that so many steps of the blessing lift those in slots to.
    static int BlessedLevelOf(int steps) { return steps / kStepsOfLevel + kFirstBlessedLevel; }
    int BlessedLevel() const { return BlessedLevelOf(levelStrengthen); }
    /// Whether this step of the blessing brings a level.
    static bool CompletesLevel(int step) { return step % kStepsOfLevel == 0; }
};

}  // namespace talvenor
