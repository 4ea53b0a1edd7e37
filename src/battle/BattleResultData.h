#pragma once

#include <memory>

#include "battle/BattleResult.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

struct PFBattleLogInfo;

/// What the headless battle server reports about a match. After an error the result is 0, which is WIN: look
/// at errCode first.
struct BattleResultData {
    int match = 0;
    BattleResult result{};  // for the first player
    int errCode = 0;
    List<std::shared_ptr<PFBattleLogInfo>> battleLogs;
    List<Text> messageLogs;
};

}  // namespace talvenor
