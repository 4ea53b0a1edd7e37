#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

enum class GameFeature : int;
enum class UIDirection : int;

/// The campaign stage that opens a feature.
struct ConfigFeatureUnlockRecord {
    std::string feature;  // a GameFeature
    int stage = 0;
    std::string unlockQuestDirection;  // a UIDirection, or none
    int vip = 0;                       // the VIP level that also opens it; callers check that themselves

    UIDirection UnlockQuestDirection() const;
    bool IsUnlockedByCurrentStage(int currentStage) const { return stage < currentStage; }
};

class ConfigFeatureUnlock
    : public ZKConfigDataTable<ConfigFeatureUnlockRecord, &ConfigFeatureUnlockRecord::feature> {
public:
    /// A feature opens once its stage is won. Without a row it stays locked.
    static bool IsUnlocked(GameFeature feature, int currentStage);
    /// A place of the menu opens when the player reaches its stage, the lowest that any table has ever given
    /// it. Without a row it is open.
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
