#include "modes/dungeon/DungeonMode.h"

#include "battle/GameManager.h"
#include "config/ConfigCampaignChapter.h"
#include "config/GameConfigManager.h"
#include "engine/describe/Describe.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "items/PFItemRune.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(PFShopDungeonNode, Member<&PFShopDungeonNode::itemId>(0, "0"),
         Member<&PFShopDungeonNode::quantity>(1, "1"), Member<&PFShopDungeonNode::gemCost>(2, "2"),
         Member<&PFShopDungeonNode::saleOff>(3, "3"));
DESCRIBE(PFDungeonNode, Member<&PFDungeonNode::node>(0, "0"), Member<&PFDungeonNode::nodeChosen>(1, "1"),
         Member<&PFDungeonNode::nodeLeft>(2, "2"), Member<&PFDungeonNode::nodeRight>(3, "3"),
         Member<&PFDungeonNode::listEnemiesNormal>(4, "4"), Member<&PFDungeonNode::listEnemiesHard>(5, "5"),
         Member<&PFDungeonNode::listRecruits>(6, "6"), Member<&PFDungeonNode::listStoreItems>(7, "7"),
         Member<&PFDungeonNode::maskBought>(8, "8"), Member<&PFDungeonNode::giftPackNormal>(9, "9"),
         Member<&PFDungeonNode::giftPackHard>(10, "10"), Member<&PFDungeonNode::giftPackBoss>(11, "11"),
         Member<&PFDungeonNode::listRunesToChoose>(12, "12"), Member<&PFDungeonNode::itemReward>(13, "13"),
         Member<&PFDungeonNode::listEnemiesMysteryBoss>(14, "14"));
DESCRIBE(DungeonMode, Member<&DungeonMode::seedStage>(0, "0"), Member<&DungeonMode::sessionTime>(1, "1"),
         Member<&DungeonMode::currentNode>(2, "2"), Member<&DungeonMode::nextNode>(3, "3"),
         Member<&DungeonMode::listHeroes>(4, "4"), Member<&DungeonMode::listRunes>(5, "5"),
         Member<&DungeonMode::hardMode>(6, "6"), Member<&DungeonMode::pathChosen>(7, "7"),
         Member<&DungeonMode::floor>(8, "8"), Member<&DungeonMode::countChooseMystery>(9, "9"),
         Member<&DungeonMode::giftPackFinishedFloor>(10, "10"),
         Member<&DungeonMode::countRewardEndFloor>(11, "11"), Member<&DungeonMode::rateEnemyPower>(12, "12"),
         Member<&DungeonMode::resetByEvent>(13, "13"));

bool PFDungeonNode::IsHardBattle() const {
    return (nodeChosen == 0 && nodeLeft == DungeonNodeType::ELITE_BATTLE) ||
           (nodeChosen == 1 && nodeRight == DungeonNodeType::ELITE_BATTLE);
}

List<std::shared_ptr<BattleHeroInfo>> PFDungeonNode::GetListEnemies() const {
    switch (nodeChosen == 0 ? nodeLeft : nodeRight) {
        case DungeonNodeType::NORMAL_BATTLE:
            if (!listEnemiesNormal.empty()) return listEnemiesNormal;
            if (!listEnemiesHard.empty()) return listEnemiesHard;
            break;
        case DungeonNodeType::ELITE_BATTLE:
        case DungeonNodeType::BOSS:
            if (!listEnemiesHard.empty()) return listEnemiesHard;
            if (!listEnemiesNormal.empty()) return listEnemiesNormal;
            break;
        case DungeonNodeType::MYSTERY_BOSS:
            if (!listEnemiesMysteryBoss.IsNull()) return listEnemiesMysteryBoss;
            break;
        default:
            break;
    }
    return RandomHeroByCampaignStage(GameManager::GetCurrentStageId());
}

void PFDungeonNode::Reset() {
    const int chosen = nodeChosen;
    *this = {};
    nodeChosen = chosen;
}

List<std::shared_ptr<BattleHeroInfo>> PFDungeonNode::RandomHeroByCampaignStage(int stageId) {
    const auto& stages = *GameConfigManager::configCampaignChapter;
    const auto* stage = stages.GetConfigById(stageId);
    if (stage && stage->listEnemyInfo.empty() && stageId - 1 > 100) stage = stages.GetConfigById(stageId - 1);
    if (!stage || stage->listEnemyInfo.empty()) return nullptr;
    const int level = stage->listEnemyInfo.At(0).second->level;
    List<std::shared_ptr<BattleHeroInfo>> team = kEmpty;
    for (const auto& [slot, enemy] : stage->listEnemyInfo)
        team.push_back(
            std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = slot,
                                                            .id = enemy->id,
                                                            .instanceId = std::to_string(slot),
                                                            .level = level,
                                                            .tier = enemy->tier,
                                                            .division = enemy->division,
                                                            .listGearEquipped = nullptr,
                                                            .signatureLevel = enemy->signatureLevel}));
    return team;
}

}  // namespace talvenor
