#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// The heroes of the day for a day of the month, by their catalog ids.
struct ConfigHeroWishlistRecord {
    int day = 0;
    std::string heroLegendary, heroEpic1, heroEpic2, heroEpic3;
};

class ConfigHeroWishlist
    : public ZKConfigDataTable<ConfigHeroWishlistRecord, &ConfigHeroWishlistRecord::day> {
public:
    /// Returns today's row, by UTC.
    const ConfigHeroWishlistRecord* GetConfigRecord() const;
};

}  // namespace talvenor
