#pragma once

#include "engine/values/DateTime.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

enum class GameEventType : int;

/// When an event runs, by UTC.
struct ConfigEventRecord {
    int id = 0;
    std::string eventType;  // a GameEventType
    int unlockAt = 0;       // campaign stage
    std::string activeAt, concludedAt, expiredAt;
    bool active = false;  // false: it never opens
    int maxDailyActive = 0;

    DateTime dtActiveAt, dtConcludedAt, dtExpiredAt;

    bool IsOpen(DateTime now) const { return active && dtActiveAt <= now && now < dtExpiredAt; }
};

/// The schedule of events. If several rows have the same type, the static functions use the last one.
class ConfigEvent : public ZKConfigDataTable<ConfigEventRecord, &ConfigEventRecord::id> {
public:
    static const ConfigEventRecord* GetEvent(GameEventType type);
    static bool IsEventActive(GameEventType type);
    /// Returns whether the event is open and the player has reached its stage.
    static bool IsEventPlayerActive(GameEventType type, int playerStage);
    /// Returns whether the event is over. Its rewards may still be claimed for a while.
    static bool IsEventConcluded(GameEventType type);
    static bool IsEventExpired(GameEventType type);
    /// Returns the same as IsEventPlayerActive, but also before the event begins and after it ends.
    static bool IsPlayerUnlockedEvent(GameEventType type, int playerStage);
    /// Returns whether the event is open, and the stage that was just completed is the event's stage.
    static bool IsCompletedStageActiveEvent(GameEventType type, int completedStage);
    static bool HasAnyEventActive(int playerStage);

    const ConfigEventRecord* GetConfigRecordById(int id) const {
        return id < 1 ? nullptr : GetRecordByIndex(id);
    }
    std::vector<const ConfigEventRecord*> GetListEventActive() const;

protected:
    void RebuildIndex() override;

private:
    Map<GameEventType, const ConfigEventRecord*> byType_;
};

}  // namespace talvenor
