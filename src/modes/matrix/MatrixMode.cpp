#include "modes/matrix/MatrixMode.h"

#include <algorithm>

#include "config/ConfigMatrixGameMode.h"
#include "config/GameConfigManager.h"
#include "engine/describe/Describe.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "heroes/team_setup/HeroConfigInfo.h"
#include "items/PFItemRune.h"

namespace talvenor {

DESCRIBE(StageFloor, Member<&Self::stage>(0, "s"), Member<&Self::floor>(1, "f"));
DESCRIBE(MatrixTileInfo,
         Member<&Self::countdownProgress>(0, "c"),
         Member<&Self::listEnemies>(1, "l"),
         Member<&Self::listRunesId>(2, "r"),
         Member<&Self::listHeroSupport>(3, "h"),
         Member<&Self::beDisabledAbility>(4, "d"));
DESCRIBE(MatrixFloor, Member<&Self::matrix>(0, "m"), Member<&Self::tilesInfo>(1, "t"));
DESCRIBE(MatrixStage, Member<&Self::floors>(0, "f"), Member<&Self::progression>(1, "p"));
DESCRIBE(MatrixClaimedReward,
         Member<&Self::stage>(0, "s"),
         Member<&Self::floor>(1, "f"),
         Member<&Self::listIndexClaimed>(2, "r"));
DESCRIBE(MatrixMode,
         Member<&Self::stages>(0, "0"),
         Member<&Self::listHeroes>(1, "1"),
         Member<&Self::listRunes>(2, "2"),
         Member<&Self::currentStageFloor>(3, "3"),
         Member<&Self::listItemsCollected>(4, "4"),
         Member<&Self::listClaimedReward>(5, "5"),
         Member<&Self::hpStatus>(6, "6"),
         Member<&Self::manaStatus>(7, "7"),
         Member<&Self::notifiedStages>(8, "8"));

int MatrixMode::GetMaxCurrentStage() const {
    constexpr int kFirstOfEvent = 1000;
    int highest = 0;
    for (const auto& [stage, progress] : stages)
        if (stage < kFirstOfEvent) highest = std::max(highest, stage);
    return highest;
}

bool MatrixMode::IsNewestStageUnlocked(int playerStage) const {
    constexpr float kEnough = 0.6f;  // of the stage before
    const int before = GetMaxCurrentStage();
    const auto* record = GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(before + 1);
    if (!record || playerStage < record->unlockAt) return false;
    const auto progress = stages.Get(before);
    return before == 0 || (progress && progress->progression >= kEnough);
}

bool MatrixMode::IsNewestStageTouched() const {
    const int newest = GetMaxCurrentStage() + 1;
    const auto* last = GameConfigManager::ConfigMatrixGameMode->GetMaxNormalStage();
    return last && newest <= last->stage && notifiedStages.Contains(newest);
}

std::shared_ptr<MatrixFloor> MatrixMode::CurrentFloor() const {
    const auto stage = currentStageFloor ? stages.Get(currentStageFloor->stage) : nullptr;
    return stage ? stage->floors.Get(currentStageFloor->floor) : nullptr;
}

std::shared_ptr<MatrixTileInfo> MatrixMode::FindTile(int tileIndex) const {
    const auto floor = CurrentFloor();
    return floor ? floor->tilesInfo.Get(tileIndex) : nullptr;
}

List<std::shared_ptr<BattleHeroInfo>> MatrixMode::GetListEnemiesByCurrentStageFloor(int tileIndex) const {
    const auto tile = FindTile(tileIndex);
    return tile ? tile->listEnemies : List<std::shared_ptr<BattleHeroInfo>>();
}

}  // namespace talvenor
