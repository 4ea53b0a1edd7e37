#pragma once

#include "Answers.h"
#include "model/battle/PFBattleLogInfo.h"

namespace talvenor::backend {

/// Keeps the log of each winner's last victory on each floor of the trail, so that others can learn from it.
/// The logs of computer players are made up when somebody asks.
struct TrailLogs {
    using Log = std::shared_ptr<PFBattleLogInfo>;

    /// Returns a copy of a log that names its winner, whatever the client has sent; null if there is no log.
    static Log Sign(const StoredPlayer& winner, const Log& log);
    static void Keep(StoredPlayer& winner, int floor, const Log& log);
    static void ForgetAll(StoredPlayer& player);
    static Log GenerateLog(const StoredPlayer& computerPlayer, int floor);
};

}  // namespace talvenor::backend
