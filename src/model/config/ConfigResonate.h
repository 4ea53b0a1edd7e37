#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A slot of the resonance, and the blessing essence that opens it.
struct ConfigResonateRecord {
    int slot = 0;
    int requireBlessing = 0;
};

class ConfigResonate : public ZKConfigDataTable<ConfigResonateRecord, &ConfigResonateRecord::slot> {
public:
    const ConfigResonateRecord* GetConfigBySlot(int slot) const { return GetRecordByIndex(slot); }

    /// Returns the price in gems of the next slot, for a player who has bought `countBought` slots with gems.
    static int GetCostByGem(int countBought);
};

}  // namespace talvenor
