#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/battle/GameMode.h"

namespace talvenor {

struct BattleStatisticsHeroData;

/// One battle in a log. Each kind of log decides who counts as the player, and who as the opponent.
struct PFBattleLogInfo {
    int64_t battleId = 0;  // also the name of the battle's replay
    Text opponentId, opponentName;
    bool isPlayerWin = false;
    int opponentLevel = 0, pointChanged = 0;
    int64_t time = 0;  // Unix seconds
    int avatar = 0;    // the opponent's
    /// In the arena, 0 while the player may still take revenge for a lost battle. In the trail ascension, a
    /// bit for each tab that shows the entry.
    int revenge = 0;
    List<std::shared_ptr<BattleStatisticsHeroData>> playerStatistics, opponentStatistics;
    GameMode gameMode{};
    int frame = 0;  // the opponent's
    int playerPoint = 0, opponentPoint = 0;

    // These return the player's hero with the highest value, the first one if several are equal, or null if
    // there are no heroes.
    std::shared_ptr<BattleStatisticsHeroData> GetPlayerHeroDealHighestDamage() const;
    std::shared_ptr<BattleStatisticsHeroData> GetPlayerHeroHighestAmountHealed() const;
    std::shared_ptr<BattleStatisticsHeroData> GetPlayerHeroHighestTakenDamage() const;
};

}  // namespace talvenor
