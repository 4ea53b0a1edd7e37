#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

struct PFBattleLogInfo;

/// Battle logs of the player, the newest first.
struct CampaignLog {
    List<std::shared_ptr<PFBattleLogInfo>> battleLog;
};

struct TowerLog {
    List<std::shared_ptr<PFBattleLogInfo>> battleLog;
};

struct ArenaLog {
    List<std::shared_ptr<PFBattleLogInfo>> battleLog;
    int64_t timeFirstDefeatedInDay = 0;  // Unix seconds
};

struct TournamentLog {
    List<std::shared_ptr<PFBattleLogInfo>> battleLog;
    List<Map<int, std::shared_ptr<PFBattleLogInfo>>>
        teamBattleLog;  // one map for a match: number of the battle, 0 to 2, to its log
};

struct EventLunarBossLog {
    List<std::shared_ptr<PFBattleLogInfo>> battleLog;
};

struct CastleLordLog {
    Map<int, List<Map<int, std::shared_ptr<PFBattleLogInfo>>>>
        teamBattleLog;  // by castle; matches as in TournamentLog
};

}  // namespace talvenor
