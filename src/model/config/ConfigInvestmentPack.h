#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A reward of an investment pack. Its id is its bit in ShopInvestment::claimed.
struct ConfigInvestmentPackRecord {
    int id = 0;
    int requireChapter = 0;
    int gainGem = 0;

    /// Returns whether a player at this campaign stage has come far enough for the reward.
    bool IsReached(int stage) const { return stage / 100 > requireChapter; }
};

class ConfigInvestmentPack
    : public ZKConfigDataTable<ConfigInvestmentPackRecord, &ConfigInvestmentPackRecord::id> {
public:
    const ConfigInvestmentPackRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

}  // namespace talvenor
