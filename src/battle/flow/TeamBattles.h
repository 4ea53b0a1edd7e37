#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "foundation/QEVGameConst.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

struct PFBattleLogInfo;

/// A match in the tournament or for a castle. It has three battles, each with teams of its own. The side that
/// wins most of them wins the match.
struct TeamBattles {
    static constexpr int kTeams = QEVGameConst::MAX_TEAM_TOURNAMENT;

    // --- Set before the first battle
    List<int64_t> tournamentBattleId = kEmpty, castleLordBattleId = kEmpty;  // the server's ids
    int LastPlayerTP = 0;  // the player's tournament points before the match

    // --- How it has gone so far
    int battleTeam = 0;  // the round that is fought or watched, from 0
    int countWinTeam = 0;
    Text StrTimeBattleTeam, StrRoundResult;  // of battles really fought, such as "31;90;" and "WIN;LOSE;"
    List<std::shared_ptr<PFBattleLogInfo>> lastTeamBattleLog = kEmpty;      // also of battles without a fight
    HeroTeams LastTeamPlayerStatus = kEmpty, LastteamEnemyStatus = kEmpty;  // of a castle, after each battle

    void ClearResults() {
        battleTeam = countWinTeam = 0;
        StrTimeBattleTeam = StrRoundResult = {};
        lastTeamBattleLog = kEmpty;
        LastTeamPlayerStatus = LastteamEnemyStatus = kEmpty;
    }
};

}  // namespace talvenor
