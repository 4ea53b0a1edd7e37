#include "model/modes/TowerKind.h"

#include "engine/values/FindBy.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFStatistic.h"
#include "model/data/PlayerSections.h"
#include "model/data/SyncEntityName.h"
#include "model/modes/QuestActionID.h"
#include "model/pvp/Leaderboards.h"

namespace talvenor {

std::span<const TowerKind> TowerKind::All() {
    using Board = LeaderboardType;
    using Entity = SyncEntityName;
    using Goal = AchievementID;
    using Key = KeyGameMode;
    using Race = TowerRace;
    using Statistic = PFStatistic;
    using Tables = GameConfigManager;
    static constexpr TowerKind all[] = {
        {Race::Normal, "towerLevel", &Statistic::TowerLevel, &Tables::configTower, Board::TOWER,
         Goal::MaxMadnessTowerFloor, Entity::TOWER_FORMATION},
        {Race::Beast, "towerLevelBeast", &Statistic::TowerLevelBeast, &Tables::configTowerBeast,
         Board::TOWER_BEAST, Goal::MaxRaceBeastTowerFloor, Entity::TOWER_BEAST_FORMATION,
         Entity::TOWER_BEAST_MODE, &Key::TowerBeast},
        {Race::Elf, "towerLevelElf", &Statistic::TowerLevelElf, &Tables::configTowerElf, Board::TOWER_ELF,
         Goal::MaxRaceElfTowerFloor, Entity::TOWER_ELF_FORMATION, Entity::TOWER_ELF_MODE, &Key::TowerElf},
        {Race::Goblin, "towerLevelGoblin", &Statistic::TowerLevelGoblin, &Tables::configTowerGoblin,
         Board::TOWER_GOBLIN, Goal::MaxRaceGoblinTowerFloor, Entity::TOWER_GOBLIN_FORMATION,
         Entity::TOWER_GOBLIN_MODE, &Key::TowerGoblin},
        {Race::Human, "towerLevelHuman", &Statistic::TowerLevelHuman, &Tables::configTowerHuman,
         Board::TOWER_HUMAN, Goal::MaxRaceHumanTowerFloor, Entity::TOWER_HUMAN_FORMATION,
         Entity::TOWER_HUMAN_MODE, &Key::TowerHuman},
        {Race::Undead, "towerLevelUndead", &Statistic::TowerLevelUndead, &Tables::configTowerUndead,
         Board::TOWER_UNDEAD, Goal::MaxRaceUndeadTowerFloor, Entity::TOWER_UNDEAD_FORMATION,
         Entity::TOWER_UNDEAD_MODE, &Key::TowerUndead},
    };
    return all;
}

const TowerKind& TowerKind::Of(TowerRace race) {
    const TowerKind* tower = FindBy(All(), &TowerKind::race, race);
    return tower ? *tower : All().front();
}

}  // namespace talvenor
