#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

struct PFBattleLogInfo;

/// How far the player has come with a stage of the campaign that several teams fight, each against enemies of
/// its own. The server hears of the last victory alone: whoever gives up before that begins anew.
class GroupStage {
public:
    using Log = std::shared_ptr<PFBattleLogInfo>;

    /// By team, of each its newest battle.
    static const Map<int, Log>& Logs() { return logs_; }
    static List<Log> ByTeam();  // in their order
    static bool HasWon(int team);
    static int Victories();
    /// The same team until it has won, then the first that has not.
    static int NextTeam(int team, int teams);

    static void Note(int team, const Log& log) { logs_[team] = log; }
    static void Forget() { logs_ = kEmpty; }

private:
    static inline Map<int, Log> logs_ = kEmpty;
};

}  // namespace talvenor
