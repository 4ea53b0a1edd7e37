#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// The effects of a unit's normal attack, and how fast its projectile flies. The effect name "0" stands for
/// the standard effect.
struct ConfigEffectRecord {
    int id = 0;        // of the hero or boss
    std::string Hero;  // its name, for the designers
    int projectileSpeed = 0;
    std::string projectile, hitFx;
    bool isRotateForward = false;
};

class ConfigEffect : public ZKConfigDataTable<ConfigEffectRecord, &ConfigEffectRecord::id> {
public:
    const ConfigEffectRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

/// The same for summoned units. Battles don't use it yet.
struct ConfigEffectSummonRecord {
    int id = 0;
    std::string Hero;
    int projectileSpeed = 0;
    std::string projectile, hitFx;
};

class ConfigEffectSummon : public ZKConfigDataTable<ConfigEffectSummonRecord, &ConfigEffectSummonRecord::id> {
public:
    const ConfigEffectSummonRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

}  // namespace talvenor
