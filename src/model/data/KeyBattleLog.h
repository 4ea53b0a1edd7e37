#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"

namespace talvenor {

enum class GameMode : int;
struct ArenaLog;
struct CampaignLog;
struct CastleLordLog;
struct PFBattleLogInfo;
struct TournamentLog;
struct TowerLog;

/// Logs of the player's battles, the newest first.
struct KeyBattleLog {
    using Log = std::shared_ptr<PFBattleLogInfo>;
    static constexpr int MAX_LOG = 10;  // entries for each kind of battle, and for each castle

    KeyBattleLog();

    std::shared_ptr<CampaignLog> camp;
    std::shared_ptr<TowerLog> tower;
    std::shared_ptr<ArenaLog> arena;
    std::shared_ptr<TournamentLog> tournament;
    std::shared_ptr<CastleLordLog> castleLord;

    void InsertCampaignLog(const Log& battle);
    void InsertTowerLog(const Log& battle);
    void InsertArenaLog(const Log& battle);
    // These add a match of three battles. They return false if there are fewer.
    bool InsertTournamentLog(const List<Log>& match);
    bool InsertCastleLordLog(const List<Log>& match, int castleId);

    /// Returns the log of a single battle, or null if there is none. Battles of a match don't count.
    Log FindBattleLogById(GameMode mode, int64_t battleId) const;
};

}  // namespace talvenor
