#include "battle/BattleResultData.h"

#include "battle/PFBattleLogInfo.h"
#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(BattleResultData, Member<&BattleResultData::match>(0), Member<&BattleResultData::result>(1),
         Member<&BattleResultData::errCode>(2), Member<&BattleResultData::battleLogs>(3),
         Member<&BattleResultData::messageLogs>(4));

}  // namespace talvenor
