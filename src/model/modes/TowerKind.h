#pragma once

#include <memory>
#include <span>

#include "model/data/StatisticName.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

class ConfigTower;
class PFStatistic;
enum class AchievementID : int;
enum class LeaderboardType : int;
struct KeyGameMode;
struct TowerRaceMode;

/// What belongs to one of the six towers. ConfigTower::Of returns its floors.
struct TowerKind {
    TowerRace race{};
    StatisticName statistic;            // "towerLevelElf": the next floor, on the server, where 0 means 1
    int PFStatistic::*level = nullptr;  // the same in the client's data, from 1 on
    ConfigTower** floors = nullptr;
    LeaderboardType board{};
    AchievementID goal{};  // of quests that ask for a floor
    int teamEntity = 0;    // the SyncEntityName of the saved team
    // The floors that were won today, which are only counted in the towers of races.
    int todayEntity = 0;
    std::shared_ptr<TowerRaceMode> KeyGameMode::*today = nullptr;

    /// Returns all towers, beginning with the one for all heroes.
    static std::span<const TowerKind> All();
    static std::span<const TowerKind> OfRaces() { return All().subspan(1); }
    /// Returns the tower of a race, or the one for all heroes if the race is unknown.
    static const TowerKind& Of(TowerRace race);
};

}  // namespace talvenor
