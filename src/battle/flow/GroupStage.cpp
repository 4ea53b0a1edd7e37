#include "battle/flow/GroupStage.h"

#include <algorithm>
#include <map>

#include "foundation/SessionReset.h"
#include "model/battle/PFBattleLogInfo.h"

namespace talvenor {

static const bool follows = (OnSessionReset().Add<&GroupStage::Forget>(), true);

/// Sorts by team, because a team that has lost fights again after the others.
List<GroupStage::Log> GroupStage::LogsByTeam() {
    List<Log> logs = kEmpty;
    for (const auto& [team, log] : std::map<int, Log>(logs_.begin(), logs_.end())) logs.push_back(log);
    return logs;
}

bool GroupStage::HasWon(int team) {
    const Log* log = logs_.Find(team);
    return log && (*log)->isPlayerWin;
}

int GroupStage::Victories() {
    return static_cast<int>(
        std::ranges::count_if(logs_, [](const auto& battle) { return battle.second->isPlayerWin; }));
}

int GroupStage::NextTeam(int team, int teams) {
    if (!HasWon(team)) return team;
    for (int other = 0; other < teams; ++other)
        if (!HasWon(other)) return other;
    return team;
}

}  // namespace talvenor
