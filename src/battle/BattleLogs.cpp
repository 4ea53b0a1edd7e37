#include "battle/BattleLogs.h"

#include "battle/PFBattleLogInfo.h"
#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(CampaignLog, Member<&CampaignLog::battleLog>(0, "l"));
DESCRIBE(TowerLog, Member<&TowerLog::battleLog>(0, "l"));
DESCRIBE(ArenaLog, Member<&ArenaLog::battleLog>(0, "l"), Member<&ArenaLog::timeFirstDefeatedInDay>(1, "t"));
DESCRIBE(TournamentLog, Member<&TournamentLog::battleLog>(1, "l"),
         Member<&TournamentLog::teamBattleLog>(2, "t"));
DESCRIBE(EventLunarBossLog, Member<&EventLunarBossLog::battleLog>(1));
DESCRIBE(CastleLordLog, Member<&CastleLordLog::teamBattleLog>(0, "t"));

}  // namespace talvenor
