#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

struct PFBattleLogInfo;

/// The player's progress in a campaign stage that several teams fight, each against enemies of its own. Only
/// the last victory is reported to the server, so a player who gives up before that has to begin again.
class GroupStage {
public:
    using Log = std::shared_ptr<PFBattleLogInfo>;

    /// Returns the log of each team's newest battle.
    static const Map<int, Log>& Logs() { return logs_; }
    static List<Log> LogsByTeam();  // sorted by team
    static bool HasWon(int team);
    static int Victories();
    /// Returns the same team until it has won, and then the first team that hasn't won yet.
    static int NextTeam(int team, int teams);

    static void Note(int team, const Log& log) { logs_[team] = log; }
    static void Forget() { logs_ = kEmpty; }

private:
    static inline Map<int, Log> logs_ = kEmpty;
};

}  // namespace talvenor
