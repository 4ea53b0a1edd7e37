#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// The trail of a hero's weapon.
struct ConfigTrailRecord {
    int id = 0;                                    // of the hero
    std::string Hero;                              // its name, for the designers
    std::string Attack1, Attack2, CriticalAttack;  // the effect of each attack animation
    std::string Rig;                               // the point of the model it hangs on
    float PointTime = 0;                           // after which share of the attack it appears
    float Duration = 0;                            // seconds
};

class ConfigTrailEffect : public ZKConfigDataTable<ConfigTrailRecord, &ConfigTrailRecord::id> {
public:
    const ConfigTrailRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

}  // namespace talvenor
