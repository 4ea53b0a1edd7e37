#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

enum class GameFeature : int;
enum class UIDirection : int;

/// From which campaign stage on something is open.
struct ConfigFeatureUnlockRecord {
    std::string feature;  // a GameFeature
    int stage = 0;
    std::string unlockQuestDirection;  // a UIDirection, or none
    int vip = 0;                       // the VIP level that opens it as well, which is up to the caller

    UIDirection UnlockQuestDirection() const;
    bool IsUnlockedByCurrentStage(int currentStage) const { return stage < currentStage; }
};

class ConfigFeatureUnlock
    : public ZKConfigDataTable<ConfigFeatureUnlockRecord, &ConfigFeatureUnlockRecord::feature> {
public:
    /// A feature opens behind its stage. One without a row stays locked.
    static bool IsUnlocked(GameFeature feature, int currentStage);
    /// A place of the menu opens with its stage, the lowest that any table gave it. One without a row is
    /// open.
    static bool IsUnlockUIDirection(UIDirection direction, int stage);

    const ConfigFeatureUnlockRecord* GetConfigByFeature(std::string_view feature) const {
        return GetRecordByIndex(feature);
    }
    const ConfigFeatureUnlockRecord* GetNextConfigFromCurrentStage(int stage) const;
    const ConfigFeatureUnlockRecord* GetRandom() const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
