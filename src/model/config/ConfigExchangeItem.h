#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// An offer that is paid with items, such as sigils.
struct ConfigExchangeItemRecord {
    int id = 0;
    std::string itemId;
    int quantity = 0;
    int maxCanExchange = 0;  // how often the offer can be used
    std::string itemRequired;
    int stageRequired = 0;
};

class ConfigExchangeItem : public ZKConfigDataTable<ConfigExchangeItemRecord, &ConfigExchangeItemRecord::id> {
public:
    /// Finds an offer by its own id, despite the function's name.
    const ConfigExchangeItemRecord* GetConfigByItemId(int id) const { return GetRecordByIndex(id); }
};

/// The price of an offer in sigils of each race.
struct LostSigilItemRequired {
    int beast = 0, elf = 0, goblin = 0, human = 0, undead = 0, demon = 0, god = 0, naga = 0;
};

class ConfigExchangeItemLostSigil : public ConfigExchangeItem {
public:
    Map<int, LostSigilItemRequired> ItemRequired;  // by offer

protected:
    void RebuildIndex() override;
};

/// A table whose offers are all paid with one kind of item.
class ConfigExchangeItemSingle : public ConfigExchangeItem {
public:
    Map<int, int> ItemRequired;  // by offer

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
