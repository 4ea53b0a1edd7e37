#pragma once

#include "Answers.h"
#include "model/battle/PFBattleLogInfo.h"

namespace talvenor::backend {

/// Each winner keeps the log of his last victory on each floor of the trail; the others learn from them.
/// Those of house players are made up when somebody asks.
struct TrailLogs {
    using Log = std::shared_ptr<PFBattleLogInfo>;

    /// Says who has fought, whatever the client says. Null when there is no log.
    static Log Sign(const StoredPlayer& winner, const Log& log);
    static void Keep(StoredPlayer& winner, int floor, const Log& log);
    static void ForgetAll(StoredPlayer& player);
    static Log MakeUp(const StoredPlayer& house, int floor);
};

}  // namespace talvenor::backend
