#include "model/pvp/LeaderboardInfo.h"

#include "engine/values/FindBy.h"
#include "model/data/PFStatistic.h"

namespace talvenor {

using Board = LeaderboardType;

static constexpr LeaderboardInfo kLeaderboards[] = {
    {Board::CAMPAIGN, "UI_CAMPAIGN", "icon_campaign", "stage", CacheDataType::Stage_Leaderboard,
     &PFStatistic::Stage, &PFStatistic::PowerCampaign},
    {Board::TOWER, "UI_TOWER", "icon_tower", "towerLevel", CacheDataType::Tower_Leaderboard,
     &PFStatistic::TowerLevel, &PFStatistic::PowerTower},
    {Board::ARENA, "UI_ARENA", "icon_trophy", nullptr, CacheDataType::All, &PFStatistic::LadderPoint,
     &PFStatistic::PowerArena},
    {Board::TOURNAMENT, "UI_TOURNAMENT", "icon_tower", "tournamentPoint",
     CacheDataType::Tournament_Leaderboard, &PFStatistic::TournamentPoint, &PFStatistic::PowerTournament},
    {Board::BEAST, "UI_BEAST", "icon_race_beast", "raceBeast", CacheDataType::Beast_Leaderboard,
     &PFStatistic::RaceBeastPoint},
    {Board::GOBLIN, "UI_GOBLIN", "icon_race_goblin", "raceGoblin", CacheDataType::Goblin_Leaderboard,
     &PFStatistic::RaceGoblinPoint},
    {Board::HUMAN, "UI_HUMAN", "icon_race_human", "raceHuman", CacheDataType::Human_Leaderboard,
     &PFStatistic::RaceHumanPoint},
    {Board::UNDEAD, "UI_UNDEAD", "icon_race_undead", "raceUndead", CacheDataType::Undead_Leaderboard,
     &PFStatistic::RaceUndeadPoint},
    {Board::ELF, "UI_ELF", "icon_race_elf", "raceElf", CacheDataType::Elf_Leaderboard,
     &PFStatistic::RaceElfPoint},
    {Board::TOWER_BEAST, "UI_TOWER_BEAST", "icon_tower", "towerLevelBeast",
     CacheDataType::TowerBeast_Leaderboard, &PFStatistic::TowerLevelBeast},
    {Board::TOWER_ELF, "UI_TOWER_ELF", "icon_tower", "towerLevelElf", CacheDataType::TowerElf_Leaderboard,
     &PFStatistic::TowerLevelElf},
    {Board::TOWER_GOBLIN, "UI_TOWER_GOBLIN", "icon_tower", "towerLevelGoblin",
     CacheDataType::TowerGoblin_Leaderboard, &PFStatistic::TowerLevelGoblin},
    {Board::TOWER_HUMAN, "UI_TOWER_HUMAN", "icon_tower", "towerLevelHuman",
     CacheDataType::TowerHuman_Leaderboard, &PFStatistic::TowerLevelHuman},
    {Board::TOWER_UNDEAD, "UI_TOWER_UNDEAD", "icon_tower", "towerLevelUndead",
     CacheDataType::TowerUndead_Leaderboard, &PFStatistic::TowerLevelUndead},
    {Board::CASTLE_LORD, "UI_CASTLE_LORD", "icon_fame_point", nullptr, CacheDataType::All,
     &PFStatistic::AccumulatedFamePoint, &PFStatistic::PowerCampaign}};

std::span<const LeaderboardInfo> LeaderboardInfo::All() { return kLeaderboards; }

const LeaderboardInfo* LeaderboardInfo::Of(LeaderboardType type) {
    return FindBy(kLeaderboards, &LeaderboardInfo::type, type);
}

}  // namespace talvenor
