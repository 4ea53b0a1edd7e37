#pragma once

#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/BattleReport.h"

namespace talvenor {

struct PlayerNotice;

/// What each mode reports of a battle, and what it does with the answer. BattleReport.cpp says which mode
/// calls what.
struct BattleReports {
    using Battle = BattleReport::Battle;

    /// How many battles of a mode this device has lost in a row. The player's notices keep that the first was
    /// lost, once they have been read. Answers how things were before this one.
    static Losses CountLosses(const char* preference, BattleResult result,
                              int PlayerNotice::*first = nullptr);

    // CampaignReports.cpp
    static void RequestCampaignCompleted(BattleReport& report, const Battle& battle);
    static void RequestTowerCompleted(BattleReport& report, const Battle& battle);

    // PlayerReports.cpp
    static void RequestArenaCompleted(BattleReport& report, const Battle& battle);
    static void HandleTournamentBattleComplete(BattleReport& report, const Battle& battle);
    static void HandleCastleLordBattleComplete(BattleReport& report, const Battle& battle);
    static void HandleFriendlyBattleComplete(BattleReport& report, const Battle& battle);

    // RunReports.cpp
    static void RequestDungeonCompleted(BattleReport& report, const Battle& battle);
    static void RequestMatrixBattleCompleted(BattleReport& report, const Battle& battle);
    static void RequestTrailAscensionCompletedBattle(BattleReport& report, const Battle& battle);
    static void RequestClanWarBattleCompleted(BattleReport& report, const Battle& battle);

    // BossReports.cpp
    static void RequestClanBossCompleted(BattleReport& report, const Battle& battle);
    static void RequestFriendExploreBossComplete(BattleReport& report, const Battle& battle);
    static void RequestEventLostSigilCompleted(BattleReport& report, const Battle& battle);
    static void HandleLunarBossComplete(BattleReport& report, const Battle& battle);
    static void HandleNagaBossComplete(BattleReport& report, const Battle& battle);
    static void HandleWorldBossBattleComplete(BattleReport& report, const Battle& battle);
};

}  // namespace talvenor
