#include "model/battle/BattleLogs.h"

#include "engine/describe/Describe.h"
#include "model/battle/PFBattleLogInfo.h"

namespace talvenor {

DESCRIBE(CampaignLog, Member<&Self::battleLog>(0, "l"));
DESCRIBE(TowerLog, Member<&Self::battleLog>(0, "l"));
DESCRIBE(ArenaLog, Member<&Self::battleLog>(0, "l"), Member<&Self::timeFirstDefeatedInDay>(1, "t"));
DESCRIBE(TournamentLog, Member<&Self::battleLog>(1, "l"), Member<&Self::teamBattleLog>(2, "t"));
DESCRIBE(EventLunarBossLog, Member<&Self::battleLog>(1));
DESCRIBE(CastleLordLog, Member<&Self::teamBattleLog>(0, "t"));

}  // namespace talvenor
