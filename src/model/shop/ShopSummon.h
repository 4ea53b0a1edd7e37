#pragma once

#include <cstdint>

#include "engine/values/DateTime.h"
#include "engine/values/Text.h"

namespace talvenor {

enum class ERace : int16_t;

struct ShopGrandSummon {
    int usedFirst10 = 0, itemHeroEpicSelected = 0, itemHeroLegendSelected = 0;
    int newestHeroEpicId = 0, newestHeroLegendId = 0;
};

/// The heroes that the player wishes for. The counts are valid until `expiredAt`.
struct ShopDesireSummon {
    int countSummonLegendary = 0;
    DateTime expiredAt;
    Text heroLegendarySelected;
    int countSummonEpic = 0;
    Text heroEpicSelected;
};

struct ShopSummonWishlist {
    int rateEpic = 0, rateLegendary = 0;
};

/// The player's choice of a race for summons. It only counts on the day of `time`.
struct ShopSwitchRace {
    int bought = 0;  // a bit for each race index
    DateTime time;
    int raceSelected = -1;  // race index; -1: none

    bool IsBoughtRace(ERace race) const;
};

}  // namespace talvenor
