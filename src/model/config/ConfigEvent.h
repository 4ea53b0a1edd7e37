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
    bool active = false;  // switched off, it counts as no event at all
    int maxDailyActive = 0;

    DateTime dtActiveAt, dtConcludedAt, dtExpiredAt;

    bool IsOpen(DateTime now) const { return active && dtActiveAt <= now && now < dtExpiredAt; }
};

/// The static checks go by the last row of a type.
class ConfigEvent : public ZKConfigDataTable<ConfigEventRecord, &ConfigEventRecord::id> {
public:
    static const ConfigEventRecord* GetEvent(GameEventType type);
    static bool IsEventActive(GameEventType type);
    /// For a player who has come that far.
    static bool IsEventPlayerActive(GameEventType type, int playerStage);
    /// The playing is over, though rewards may still be fetched.
    static bool IsEventConcluded(GameEventType type);
    static bool IsEventExpired(GameEventType type);
    /// Whatever the time.
    static bool IsPlayerUnlockedEvent(GameEventType type, int playerStage);
    /// Whether the stage just passed is the one that opens a running event.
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
