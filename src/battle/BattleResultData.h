#pragma once

#include <memory>

#include "engine/describe/Enum.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/battle/BattleResult.h"

namespace talvenor {

struct PFBattleLogInfo;

/// Why the battle server has no result.
ENUM(BattleServerErrorCode, int, INVALID_PARAM = 10, PARSE_PARAM_FAILED, UPLOAD_REPLAY_FAILED,
     GET_PLAYER_DATA_FAILED, BATTLE_UNKNOWN_CRASH, UNKNOWN_EXCEPTION = 20)

/// What the headless battle server reports about a match. After an error `result` is 0, which means WIN, so
/// check errCode first.
struct BattleResultData {
    int match = 0;
    BattleResult result{};  // for the first player
    int errCode = 0;        // a BattleServerErrorCode, or 0
    List<std::shared_ptr<PFBattleLogInfo>> battleLogs;
    List<Text> messageLogs;
};

}  // namespace talvenor
