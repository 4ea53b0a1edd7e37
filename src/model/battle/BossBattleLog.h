#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

struct BattleStatisticsHeroData;

/// One player's fight against a boss.
struct BossBattleLog {
    int64_t battleId = 0;
    Text playfabId, displayName;
    int level = 0, avatar = 0, frame = 0;
    int64_t totalDealDamage = 0;
    List<std::shared_ptr<BattleStatisticsHeroData>> playerStatistics, opponentStatistics;
    int server = 1;
};

struct ClanBattleLog : BossBattleLog {};

struct LunarBossBattleLog : BossBattleLog {
    int itemGot = 0;  // event items that the fight brought
};

struct NagaBossBattleLog : BossBattleLog {
    int itemGot = 0;
};

struct EventWorldBossLog : BossBattleLog {
    int itemGot = 0;
};

}  // namespace talvenor
