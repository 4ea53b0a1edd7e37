#include "model/modes/DungeonMode.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/data/ClientDataPlayer.h"
#include "model/items/GiftPack.h"
#include "model/items/PFItemRune.h"

namespace talvenor {

DESCRIBE(PFShopDungeonNode,
         Member<&Self::itemId>(0, "0"),
         Member<&Self::quantity>(1, "1"),
         Member<&Self::gemCost>(2, "2"),
         Member<&Self::saleOff>(3, "3"));
DESCRIBE(PFDungeonNode,
         Member<&Self::node>(0, "0"),
         Member<&Self::nodeChosen>(1, "1"),
         Member<&Self::nodeLeft>(2, "2"),
         Member<&Self::nodeRight>(3, "3"),
         Member<&Self::listEnemiesNormal>(4, "4"),
         Member<&Self::listEnemiesHard>(5, "5"),
         Member<&Self::listRecruits>(6, "6"),
         Member<&Self::listStoreItems>(7, "7"),
         Member<&Self::maskBought>(8, "8"),
         Member<&Self::giftPackNormal>(9, "9"),
         Member<&Self::giftPackHard>(10, "10"),
         Member<&Self::giftPackBoss>(11, "11"),
         Member<&Self::listRunesToChoose>(12, "12"),
         Member<&Self::itemReward>(13, "13"),
         Member<&Self::listEnemiesMysteryBoss>(14, "14"));
DESCRIBE(DungeonMode,
         Member<&Self::seedStage>(0, "0"),
         Member<&Self::sessionTime>(1, "1"),
         Member<&Self::currentNode>(2, "2"),
         Member<&Self::nextNode>(3, "3"),
         Member<&Self::listHeroes>(4, "4"),
         Member<&Self::listRunes>(5, "5"),
         Member<&Self::hardMode>(6, "6"),
         Member<&Self::pathChosen>(7, "7"),
         Member<&Self::floor>(8, "8"),
         Member<&Self::countChooseMystery>(9, "9"),
         Member<&Self::giftPackFinishedFloor>(10, "10"),
         Member<&Self::countRewardEndFloor>(11, "11"),
         Member<&Self::rateEnemyPower>(12, "12"),
         Member<&Self::resetByEvent>(13, "13"));

bool PFDungeonNode::IsHardBattle() const {
    return (nodeChosen == 0 && nodeLeft == DungeonNodeType::ELITE_BATTLE) ||
           (nodeChosen == 1 && nodeRight == DungeonNodeType::ELITE_BATTLE);
}

List<std::shared_ptr<BattleHeroInfo>> PFDungeonNode::GetListEnemies(int stage) const {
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
    return RandomHeroByCampaignStage(stage);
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

bool DungeonMode::IsAnybodyHurt(const ClientDataPlayer& player) const {
    return std::ranges::any_of(listHeroes, [&](const auto& hero) {
        return hero && (hero->status == HeroStatus::DIED || hero->hpPercent < 1) &&
               player.GetUsableBattleHeroInfo(hero->instanceId, GameMode::DUNGEON);
    });
}

bool DungeonMode::OffersHardMode(int stage) const {
    return floor == kLastFloor - 1 && ConfigFeatureUnlock::IsUnlocked(GameFeature::DungeonHardMode, stage);
}

}  // namespace talvenor
