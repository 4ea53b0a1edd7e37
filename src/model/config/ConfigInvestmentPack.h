#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A reward of an investment pack. Its id is a bit in what the player has fetched.
struct ConfigInvestmentPackRecord {
    int id = 0;
    int requireChapter = 0;
    int gainGem = 0;

    /// By a player at this stage of the campaign.
    bool IsReached(int stage) const { return stage / 100 > requireChapter; }
};

class ConfigInvestmentPack
    : public ZKConfigDataTable<ConfigInvestmentPackRecord, &ConfigInvestmentPackRecord::id> {
public:
    const ConfigInvestmentPackRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

}  // namespace talvenor
