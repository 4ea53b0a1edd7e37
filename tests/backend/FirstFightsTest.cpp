#include <gtest/gtest.h>

#include "StoredPlayer.h"
#include "answers/DungeonFloors.h"
#include "battle/GameManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/Loop.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/ConfigTower.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroConfigInfo.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/TowerKind.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {
namespace {

using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

struct FirstFightsTest : testing::Test {
    FirstFightsTest() { GameConfigManager::LoadAll(); }
    ~FirstFightsTest() override { Loop::Reset(); }

    static float PowerOf(const auto& heroes) {
        float power = 0;
        for (const BattleHeroInfo& hero : heroes)
            power += static_cast<float>(GameFormula::GetHeroPowerRating(hero));
        return power;
    }
    static float PowerOf(const Heroes& team) {
        std::vector<BattleHeroInfo> heroes;
        for (const auto& hero : team) heroes.push_back(*hero);
        return PowerOf(heroes);
    }
    static float PowerOf(const HeroTeam& team) {
        std::vector<BattleHeroInfo> heroes;
        for (const auto& [slot, hero] : team) heroes.push_back(*hero);
        return PowerOf(heroes);
    }
    /// Returns the power of a player at this stage. He is about as strong as the enemies whom he has just
    /// beaten.
    static float PowerAt(int stage) {
        const auto* row = GameConfigManager::configCampaignChapter->GetConfigById(stage);
        return PowerOf(row->listEnemyInfo);
    }
    static int OpeningOf(const char* feature) {
        return GameConfigManager::configFeatureUnlock->GetConfigByFeature(feature)->stage;
    }
    static void Expect(const std::string& mode, float enemies, int stage) {
        const float own = PowerAt(stage);
        EXPECT_LT(enemies, 1.1f * own) << mode << " can't be won where it opens";
        EXPECT_GT(enemies, 0.2f * own) << mode << " asks for nothing";
    }
};

TEST_F(FirstFightsTest, TheFirstFightOfEachModeCanBeWonWhenItOpens) {
    for (const TowerKind& tower : TowerKind::All())
        Expect("the tower of " + std::string(ToString(tower.race)),
               PowerOf(ConfigTower::Of(tower.race).GetRecordByIndex(1)->listEnemyInfo),
               OpeningOf(tower.race == TowerRace::Normal ? "Tower" : "TowerRace"));
    for (const auto* board : GameConfigManager::ConfigMatrixGameMode->Records())
        for (const ConfigMatrixTileInfo& tile : *board->listTileInfo.Find(0)) {
            std::vector<BattleHeroInfo> enemies;
            for (const auto& [slot, enemy] : tile.enemies) enemies.push_back(enemy.ToBattleHeroInfo());
            if (!enemies.empty())
                Expect("board " + std::to_string(board->stage), PowerOf(enemies), board->unlockAt);
        }
    StoredPlayer player;
    for (const int stage : {OpeningOf("Fortress") + 1, 404, 1204}) {
        player.statistics["stage"] = stage;
        for (int floor = 0; floor <= DungeonMode::kLastFloor; ++floor) {
            const auto step = DungeonFloors(player, {.floor = floor}).Step(1);
            const float enemies = PowerOf(step->listEnemiesNormal);
            Expect("floor " + std::to_string(floor) + " of the dungeon", enemies, stage);
            EXPECT_GT(PowerOf(step->listEnemiesHard), enemies)
                << "the hard battle on floor " << floor << " pays twice for nothing at " << stage;
        }
    }
}

/// Good heroes from the first summons, whom nobody ever trains.
TEST_F(FirstFightsTest, UntrainedHeroesCannotWinThreeChapters) {
    const auto isWon = [](int stage) {
        Loop::Reset();
        Random::Battle().Seed(7);
        Scenes::Load("scene_battle");
        Loop::Run(0.05);
        int slot = 0;
        for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
            if (slot < 7 && hero->GetHeroRarity() == ItemRarity::Epic)
                UnitLoader::Add(
                    {.idx = slot++, .id = hero->id, .level = 1, .tier = static_cast<int>(ItemRarity::Epic)},
                    "Player");
        UnitLoader::LoadEnemyFromCampaignStage(stage);
        GameManager& battle = *GameManager::instance;
        battle.BeginPreparation();
        for (int i = 0; i < 60 * 120 && !battle.isEndGame; ++i) Loop::Frame(1 / 60.f);
        return battle.battleResult == BattleResult::WIN;
    };
    EXPECT_TRUE(isWon(103));
    EXPECT_FALSE(isWon(401));
}

}  // namespace
}  // namespace talvenor::backend
