#include "model/config/ConfigFeatureUnlock.h"

#include "foundation/EnumExtension.h"
#include "foundation/ExtensionMethods.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/config/UIDirection.h"

namespace talvenor {
namespace {

Map<UIDirection, int> stageOfDirection;

}  // namespace

COLUMNS(ConfigFeatureUnlockRecord, feature, stage, unlockQuestDirection, vip);
TABLE(ConfigFeatureUnlock);

UIDirection ConfigFeatureUnlockRecord::UnlockQuestDirection() const {
    return static_cast<UIDirection>(
        EnumExtension::ReadMembers(NamesOf<UIDirection>(), unlockQuestDirection).value_or(0));
}

void ConfigFeatureUnlock::RebuildIndex() {
    for (const ConfigFeatureUnlockRecord* record : Records()) {
        UIDirection direction = record->UnlockQuestDirection();
        const int* stage = stageOfDirection.Find(direction);
        if (!stage || *stage > record->stage) stageOfDirection[direction] = record->stage;
    }
}

bool ConfigFeatureUnlock::IsUnlocked(GameFeature feature, int currentStage) {
    const ConfigFeatureUnlockRecord* record =
        GameConfigManager::configFeatureUnlock->GetConfigByFeature(ToString(feature));
    return record && record->IsUnlockedByCurrentStage(currentStage);
}

bool ConfigFeatureUnlock::IsUnlockUIDirection(UIDirection direction, int stage) {
    const int* opensAt = stageOfDirection.Find(direction);
    return !opensAt || stage >= *opensAt;
}

const ConfigFeatureUnlockRecord* ConfigFeatureUnlock::GetNextConfigFromCurrentStage(int stage) const {
    const ConfigFeatureUnlockRecord* next = nullptr;
    for (const ConfigFeatureUnlockRecord* record : Records())
        if (record->stage > stage && (!next || record->stage < next->stage)) next = record;
    return next;
}

const ConfigFeatureUnlockRecord* ConfigFeatureUnlock::GetRandom() const {
    return Extensions::GetRandom(Records(), GenericExtension::rng());
}

}  // namespace talvenor
