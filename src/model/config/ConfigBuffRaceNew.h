#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// The buffs that a team gets for the number of its heroes of one race or class.
struct ConfigBuffRaceNewRecord {
    std::string id;       // an ERace or an EClass
    std::string amounts;  // how many heroes switch on each node, ascending
    std::string buffs;    // the buff of each node
    std::string desc;     // part of its text keys, such as "BuffDescription/TITLE_BUFF_RACE_ELF"

    std::vector<int> listNodeActive;  // the amounts as numbers

    const std::vector<int>& GetNodeActive() const { return listNodeActive; }
};
using ConfigBuffClassNewRecord = ConfigBuffRaceNewRecord;

class BuffTable : public ZKConfigDataTable<ConfigBuffRaceNewRecord, &ConfigBuffRaceNewRecord::id> {
public:
    const ConfigBuffRaceNewRecord* GetConfigById(std::string_view id) const { return GetRecordByIndex(id); }

protected:
    void RebuildIndex() override;
};
class ConfigBuffRaceNew : public BuffTable {};
class ConfigBuffClassNew : public BuffTable {};

/// An older form of the same table. Only a configuration bundle may bring it.
struct ConfigBuffRaceRecord {
    std::string id, other;
    std::string value2Unit, value3Unit, value4Unit, value6Unit, value9Unit;
};
using ConfigBuffClassRecord = ConfigBuffRaceRecord;

class OldBuffTable : public ZKConfigDataTable<ConfigBuffRaceRecord, &ConfigBuffRaceRecord::id> {
public:
    const ConfigBuffRaceRecord* GetConfigById(std::string_view id) const { return GetRecordByIndex(id); }
};
class ConfigBuffRace : public OldBuffTable {};
class ConfigBuffClass : public OldBuffTable {};

}  // namespace talvenor
