/*
 * Answers which game events are running, over or unlocked for a player. RebuildIndex parses the
 * times of each row and files the row under its type; the static queries then go through
 * GameConfigManager's table, which must be loaded by then. Times are compared with the UTC clock,
 * and a type without a row answers no to every question.
 */
#include "config/ConfigEvent.h"

#include <stdexcept>

#include "config/Cells.h"
#include "config/Columns.h"
#include "config/GameConfigManager.h"
#include "engine/time/Clock.h"
#include "events/GameEventType.h"
#include "foundation/EnumExtension.h"

namespace talvenor {

COLUMNS(ConfigEventRecord, id, eventType, unlockAt, activeAt, concludedAt, expiredAt, active, maxDailyActive);
TABLE(ConfigEvent);

void ConfigEvent::RebuildIndex() {
    byType_.clear();
    for (ConfigEventRecord* event : records) {
        event->dtActiveAt = ReadTime(event->activeAt);
        event->dtConcludedAt = ReadTime(event->concludedAt);
        event->dtExpiredAt = ReadTime(event->expiredAt);
        // If two rows share a type, the later one replaces the earlier in this map, though both
        // remain in Records().
        byType_[EnumExtension::Parse<GameEventType>(event->eventType)] = event;
    }
}

const ConfigEventRecord* ConfigEvent::GetEvent(GameEventType type) {
    return GameConfigManager::configEvent->byType_.Get(type);
}
bool ConfigEvent::IsEventActive(GameEventType type) {
    const ConfigEventRecord* event = GetEvent(type);
    return event && event->IsOpen(Clock::UtcNow());
}
bool ConfigEvent::IsEventPlayerActive(GameEventType type, int playerStage) {
    // GetEvent can't give null here: IsEventActive has already found the row, so the order of the
    // two tests matters.
    return IsEventActive(type) && playerStage >= GetEvent(type)->unlockAt;
}
// Holds from the very moment of conclusion and stays true after expiry, so test IsEventExpired as
// well to tell the two phases apart.
bool ConfigEvent::IsEventConcluded(GameEventType type) {
    const ConfigEventRecord* event = GetEvent(type);
    return event && event->active && Clock::UtcNow() >= event->dtConcludedAt;
}
bool ConfigEvent::IsEventExpired(GameEventType type) {
    const ConfigEventRecord* event = GetEvent(type);
    return event && event->active && Clock::UtcNow() >= event->dtExpiredAt;
}
// Looks at the switch and the stage but not at the time: an event that is over still counts as
// unlocked.
bool ConfigEvent::IsPlayerUnlockedEvent(GameEventType type, int playerStage) {
    const ConfigEventRecord* event = GetEvent(type);
    return event && event->active && playerStage >= event->unlockAt;
}
// True just at the stage that unlocks the event. With unlockAt 20, stage 20 passes and 21 doesn't,
// while IsEventPlayerActive accepts both.
bool ConfigEvent::IsCompletedStageActiveEvent(GameEventType type, int completedStage) {
    return IsEventActive(type) && completedStage == GetEvent(type)->unlockAt;
}
bool ConfigEvent::HasAnyEventActive(int playerStage) {
    // Read once, so that all events are judged at the same moment.
    DateTime now = Clock::UtcNow();
    for (const auto& [type, event] : GameConfigManager::configEvent->byType_)
        if (event->IsOpen(now) && playerStage >= event->unlockAt) return true;
    return false;
}

// Ignores the player's stage, and reads this table's rows rather than the map by type.
std::vector<const ConfigEventRecord*> ConfigEvent::GetListEventActive() const {
    std::vector<const ConfigEventRecord*> open;
    DateTime now = Clock::UtcNow();
    for (const ConfigEventRecord* event : Records())
        if (event->IsOpen(now)) open.push_back(event);
    return open;
}

}  // namespace talvenor
