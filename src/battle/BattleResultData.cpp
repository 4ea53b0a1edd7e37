#include "battle/BattleResultData.h"

#include "engine/describe/Describe.h"
#include "model/battle/PFBattleLogInfo.h"

namespace talvenor {

DESCRIBE(BattleResultData,
         Member<&Self::match>(0),
         Member<&Self::result>(1),
         Member<&Self::errCode>(2),
         Member<&Self::battleLogs>(3),
         Member<&Self::messageLogs>(4));

}  // namespace talvenor
