#pragma once

#include <cstdint>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

enum class ClanBossType : int;
enum class TowerRace : int;

/// What a server could remember about a battle that is being fought.
struct BattleSession {
    int64_t battleId = 0;
    Text opponentId, opponentName;
    int opponentLevel = 0, opponentAvatar = 0;
    DateTime timeSinceStartBattle;
    int botTournamentPoint = 0;
    bool isBot = false;
    TowerRace towerType{};
    List<int64_t> tournamentBattleId;
    ClanBossType clanBossType{};
};

}  // namespace talvenor
