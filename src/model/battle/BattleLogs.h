#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

struct PFBattleLogInfo;

// The player's battle logs, the newest first.

/// The battles of one match by round, 0 to 2.
using MatchLog = Map<int, std::shared_ptr<PFBattleLogInfo>>;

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
    List<MatchLog> teamBattleLog;
};

struct EventLunarBossLog {
    List<std::shared_ptr<PFBattleLogInfo>> battleLog;
};

struct CastleLordLog {
    Map<int, List<MatchLog>> teamBattleLog;  // by castle
};

}  // namespace talvenor
