#include "model/battle/BossBattleLog.h"

#include "engine/describe/Describe.h"
#include "model/battle/BattleStatisticsHeroData.h"

namespace talvenor {

DESCRIBE(BossBattleLog,
         Member<&Self::battleId>(0),
         Member<&Self::playfabId>(1),
         Member<&Self::displayName>(2),
         Member<&Self::level>(3),
         Member<&Self::avatar>(4),
         Member<&Self::frame>(5),
         Member<&Self::totalDealDamage>(6),
         Member<&Self::playerStatistics>(7),
         Member<&Self::opponentStatistics>(8),
         Member<&Self::server>(9));
DESCRIBE(ClanBattleLog, Extends<BossBattleLog>());
DESCRIBE(LunarBossBattleLog, Extends<BossBattleLog>(), Member<&Self::itemGot>(10));
DESCRIBE(NagaBossBattleLog, Extends<BossBattleLog>(), Member<&Self::itemGot>(10));
DESCRIBE(EventWorldBossLog, Extends<BossBattleLog>(), Member<&Self::itemGot>(10));

}  // namespace talvenor
