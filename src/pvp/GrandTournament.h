#pragma once

#include <memory>

#include "battle/BattleResult.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

struct PFGrandTournamentTopPlayerInfo {
    Text playfabId, displayName;
    int level = 0, avatar = 0, powerRating = 0, server = 0, frame = 0;
};

struct GrandTournamentBetInfo {
    int season = 0, match = 0;
    int phase = 0;  // 1: quarter-finals, 2: semi-finals, 3: final
    int idx = -1;   // whom it backs: 0 or 1; -1: nobody yet
    int costGold = 0;
    BattleResult result{};  // for the first player
    std::shared_ptr<PFGrandTournamentTopPlayerInfo> p1, p2;
    bool viewed = false;
};

struct GrandTournamentBetMode {
    List<std::shared_ptr<GrandTournamentBetInfo>> listBetRecord;
    bool checkWinAllBet = false;
};

}  // namespace talvenor
