#pragma once

#include <memory>

#include "battle/BattleResult.h"

namespace talvenor {

enum class GameMode : int;
struct ArenaCompletedResponse;
struct FinishedBattle;
struct GiftPack;

/// How often a mode was lost in a row before this battle, and whether it was never lost before it.
struct Losses {
    int before = 0;
    bool isFirst = false;
};

/// Tells the analytics services how battles begin and end. `result` and `reward` are the server's.
struct BattleAnalytics {
    using Reward = std::shared_ptr<GiftPack>;

    /// Once the server has allowed it.
    static void Begun(GameMode mode);

    static void CampaignEnded(const FinishedBattle& battle, BattleResult result, const Reward& reward,
                              int stage, Losses losses);
    static void TowerEnded(const FinishedBattle& battle, BattleResult result, const Reward& reward, int level,
                           Losses losses);
    static void ArenaEnded(const FinishedBattle& battle, const ArenaCompletedResponse& answer, Losses losses);
    static void TournamentEnded(const FinishedBattle& battle, BattleResult result);
    static void ClanBossEnded(const FinishedBattle& battle, const Reward& reward);
    static void DungeonEnded(const FinishedBattle& battle, int floor, int node, Losses losses);
    static void TrailEnded(const FinishedBattle& battle);
};

}  // namespace talvenor
