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
    bool active = false;  // false: as if there were no such event
    int maxDailyActive = 0;

    DateTime dtActiveAt, dtConcludedAt, dtExpiredAt;

    bool IsOpen(DateTime now) const { return active && dtActiveAt <= now && now < dtExpiredAt; }
};

/// For the static checks the last row of a type counts.
class ConfigEvent : public ZKConfigDataTable<ConfigEventRecord, &ConfigEventRecord::id> {
public:
    static const ConfigEventRecord* GetEvent(GameEventType type);
    static bool IsEventActive(GameEventType type);
    /// True if the event runs and the player has reached its stage.
    static bool IsEventPlayerActive(GameEventType type, int playerStage);
    /// True if the event is over. Its rewards may still be claimed for a while.
    static bool IsEventConcluded(GameEventType type);
    static bool IsEventExpired(GameEventType type);
    /// True if the player has reached its stage, even if it isn't running.
    static bool IsPlayerUnlockedEvent(GameEventType type, int playerStage);
    /// True if the stage just passed is the one that opens a running event.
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
