#include "battle/BossBattleLog.h"

#include "battle/BattleStatisticsHeroData.h"
#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(BossBattleLog, Member<&BossBattleLog::battleId>(0), Member<&BossBattleLog::playfabId>(1),
         Member<&BossBattleLog::displayName>(2), Member<&BossBattleLog::level>(3),
         Member<&BossBattleLog::avatar>(4), Member<&BossBattleLog::frame>(5),
         Member<&BossBattleLog::totalDealDamage>(6), Member<&BossBattleLog::playerStatistics>(7),
         Member<&BossBattleLog::opponentStatistics>(8), Member<&BossBattleLog::server>(9));
DESCRIBE(ClanBattleLog, Extends<BossBattleLog>());
DESCRIBE(LunarBossBattleLog, Extends<BossBattleLog>(), Member<&LunarBossBattleLog::itemGot>(10));
DESCRIBE(NagaBossBattleLog, Extends<BossBattleLog>(), Member<&NagaBossBattleLog::itemGot>(10));
DESCRIBE(EventWorldBossLog, Extends<BossBattleLog>(), Member<&EventWorldBossLog::itemGot>(10));

}  // namespace talvenor
