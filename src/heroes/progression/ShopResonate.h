#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

struct PFShopSlotResonate {
    Text heroInstanceId;  // null or empty: nobody
    DateTime nextReset;   // until then an empty slot stays closed
};

/// Weaker heroes that rise to the level of the player's best.
struct ShopResonate {
    int countBoughtByGem = 0;
    List<std::shared_ptr<PFShopSlotResonate>> slotData;
    int strengthBlessing = 0;  // 1: the blessing is open, and lifts them all further
    int levelStrengthen = 0;   // how often it was raised

    bool IsOpenedStrengthenBlessing() const { return strengthBlessing == 1; }
    bool IsHeroResonating(std::string_view heroInstanceId) const;
};

}  // namespace talvenor
