#pragma once

#include "battle/flow/BattleReport.h"
#include "data/Me.h"
#include "foundation/Utils.h"
#include "model/battle/PFBattleLogInfo.h"

namespace talvenor {

/// What the reports of fights against bosses share. The damage that the boss has taken counts in them.
struct BossReport {
    /// Returns false, and logs an error, if no boss was on the board. Then there is nothing to report.
    static bool HasBoss(const FinishedBattle& battle);
    /// Returns what the result dialog shows after a fight against a boss.
    static PopupResultParam VictoryOf(const BattleReport::Battle& battle, std::shared_ptr<GiftPack> reward);

    /// Returns the log of the player's fight, which other players can read.
    template <class Log>
    static std::shared_ptr<Log> LogOf(const FinishedBattle& battle) {
        const ClientDataPlayer& me = Me();
        auto log = std::make_shared<Log>();
        log->battleId = Utils::RandomLong();
        log->playfabId = me.Profile.playfabId;
        log->displayName = me.Profile.DisplayName();
        log->level = me.Statistic.Level;
        log->avatar = me.Statistic.Avatar;
        log->frame = me.Statistic.Frame;
        log->server = me.Statistic.Server;
        log->playerStatistics = battle.log->playerStatistics;
        log->opponentStatistics = battle.log->opponentStatistics;
        return log;
    }
};

}  // namespace talvenor
