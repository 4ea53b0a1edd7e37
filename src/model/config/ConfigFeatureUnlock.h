#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

enum class GameFeature : int;
enum class UIDirection : int;

/// How a feature is unlocked: by progress in the campaign, or by the VIP level.
struct ConfigFeatureUnlockRecord {
    std::string feature;  // a GameFeature
    int stage = 0;
    std::string unlockQuestDirection;  // a UIDirection, or none
    int vip = 0;                       // 0, or the VIP level after which FeatureUnlockComponent opens it

    UIDirection UnlockQuestDirection() const;
    bool IsUnlockedByCurrentStage(int currentStage) const { return stage < currentStage; }
};

class ConfigFeatureUnlock
    : public ZKConfigDataTable<ConfigFeatureUnlockRecord, &ConfigFeatureUnlockRecord::feature> {
public:
    /// Returns whether the player has won the stage that opens a feature, or false without a row. Ignores VIP
    /// levels.
    static bool IsUnlocked(GameFeature feature, int currentStage);
    /// Returns whether a place of the menu is open to a player who has won this stage. A place without a row
    /// is always open.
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
