#include "model/config/ConfigEvent.h"

#include "foundation/EnumExtension.h"
#include "foundation/UtcTime.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/events/GameEventType.h"

namespace talvenor {

COLUMNS(ConfigEventRecord, id, eventType, unlockAt, activeAt, concludedAt, expiredAt, active, maxDailyActive);
TABLE(ConfigEvent);

void ConfigEvent::RebuildIndex() {
    byType_.clear();
    for (ConfigEventRecord* event : records) {
        event->dtActiveAt = UtcTime::Read(event->activeAt);
        event->dtConcludedAt = UtcTime::Read(event->concludedAt);
        event->dtExpiredAt = UtcTime::Read(event->expiredAt);
        byType_[EnumExtension::Parse<GameEventType>(event->eventType)] = event;
    }
}

const ConfigEventRecord* ConfigEvent::GetEvent(GameEventType type) {
    return GameConfigManager::configEvent->byType_.Get(type);
}
bool ConfigEvent::IsEventActive(GameEventType type) {
    const ConfigEventRecord* event = GetEvent(type);
    return event && event->IsOpen(UtcTime::Now());
}
bool ConfigEvent::IsEventPlayerActive(GameEventType type, int playerStage) {
    return IsEventActive(type) && playerStage >= GetEvent(type)->unlockAt;
}
bool ConfigEvent::IsEventConcluded(GameEventType type) {
    const ConfigEventRecord* event = GetEvent(type);
    return event && event->active && UtcTime::Now() >= event->dtConcludedAt;
}
bool ConfigEvent::IsEventExpired(GameEventType type) {
    const ConfigEventRecord* event = GetEvent(type);
    return event && event->active && UtcTime::Now() >= event->dtExpiredAt;
}
bool ConfigEvent::IsPlayerUnlockedEvent(GameEventType type, int playerStage) {
    const ConfigEventRecord* event = GetEvent(type);
    return event && event->active && playerStage >= event->unlockAt;
}
bool ConfigEvent::IsCompletedStageActiveEvent(GameEventType type, int completedStage) {
    return IsEventActive(type) && completedStage == GetEvent(type)->unlockAt;
}
bool ConfigEvent::HasAnyEventActive(int playerStage) {
    DateTime now = UtcTime::Now();
    for (const auto& [type, event] : GameConfigManager::configEvent->byType_)
        if (event->IsOpen(now) && playerStage >= event->unlockAt) return true;
    return false;
}

std::vector<const ConfigEventRecord*> ConfigEvent::GetListEventActive() const {
    std::vector<const ConfigEventRecord*> open;
    DateTime now = UtcTime::Now();
    for (const ConfigEventRecord* event : Records())
        if (event->IsOpen(now)) open.push_back(event);
    return open;
}

}  // namespace talvenor
