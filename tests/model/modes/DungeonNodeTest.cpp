#include <gtest/gtest.h>

#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/DungeonMode.h"

namespace talvenor {
namespace {

using Team = List<std::shared_ptr<BattleHeroInfo>>;

TEST(DungeonNode, FieldsTheTeamOfTheChosenBranch) {
    GameConfigManager::LoadAll();
    const Team normal(1, std::make_shared<BattleHeroInfo>()), hard(1, std::make_shared<BattleHeroInfo>());
    PFDungeonNode node{.nodeLeft = DungeonNodeType::NORMAL_BATTLE,
                       .nodeRight = DungeonNodeType::ELITE_BATTLE,
                       .listEnemiesNormal = normal};
    EXPECT_EQ(node.GetListEnemies(101), normal)
        << "the right one before the choice, which has none of its own";
    EXPECT_FALSE(node.IsHardBattle());
    node.nodeChosen = 1;
    node.listEnemiesHard = hard;
    EXPECT_EQ(node.GetListEnemies(101), hard);
    EXPECT_TRUE(node.IsHardBattle());
    node.nodeChosen = 0;
    EXPECT_EQ(node.GetListEnemies(101), normal);

    node.nodeLeft = DungeonNodeType::HEAL;
    EXPECT_EQ(node.GetListEnemies(101).size(),
              GameConfigManager::configCampaignChapter->GetConfigById(101)->listEnemyInfo.size());
    node.nodeLeft = DungeonNodeType::MYSTERY_BOSS;
    node.listEnemiesMysteryBoss = kEmpty;
    EXPECT_TRUE(node.GetListEnemies(101).empty());

    node.node = 11;
    EXPECT_FALSE(node.IsBossNode());
    node.Reset();
    EXPECT_TRUE(node.IsBossNode());
    EXPECT_EQ(node.nodeChosen, 0);
}

TEST(DungeonNode, TakesEnemiesFromTheCampaign) {
    GameConfigManager::LoadAll();
    const auto& stages = *GameConfigManager::configCampaignChapter;
    for (const auto* stage : stages.Records()) {
        if (!stage->listEnemyInfo.empty() || stage->id <= 101) continue;
        const Team team = PFDungeonNode::RandomHeroByCampaignStage(stage->id);
        EXPECT_EQ(team.size(), stages.GetConfigById(stage->id - 1)->listEnemyInfo.size())
            << "the way to the next chapter has none of its own";
        for (const auto& enemy : team) {
            EXPECT_EQ(enemy->level, team[0]->level);
            EXPECT_EQ(enemy->instanceId, std::to_string(enemy->idx));
        }
        break;
    }
    EXPECT_TRUE(PFDungeonNode::RandomHeroByCampaignStage(99999).IsNull());
}

}  // namespace
}  // namespace talvenor
