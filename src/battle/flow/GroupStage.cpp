#include "battle/flow/GroupStage.h"

#include <algorithm>

#include "battle/PFBattleLogInfo.h"
#include "foundation/SessionReset.h"

namespace talvenor {

static const bool follows = (OnSessionReset().Add<&GroupStage::Forget>(), true);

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
