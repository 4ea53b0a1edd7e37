#include "model/modes/MatrixMode.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigEnemyGearSignature.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroConfigInfo.h"
#include "model/items/EnemyGear.h"
#include "model/items/HeroGearInfo.h"
#include "model/items/PFItemRune.h"
#include "model/modes/GameMatrixBoardHelper.h"

namespace talvenor {

DESCRIBE(StageFloor, Member<&Self::stage>(0, "s"), Member<&Self::floor>(1, "f"));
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

using Helper = GameMatrixBoardHelper;

// --- The run

void MatrixMode::InitMatrixStagexFloor(const Stage& stage, int floor, std::shared_ptr<MatrixFloor> data) {
    if (!stages.Get(stage.stage)) stages[stage.stage] = std::make_shared<MatrixStage>();
    // Heroes that only joined for the last run leave.
    std::erase_if(listHeroes, [](const auto& hero) {
        return !hero || hero->idx == -1 || hero->instanceId.find("sp_") != std::string::npos;
    });
    if (listHeroes.IsNull()) listHeroes = kEmpty;
    for (const auto& hero : listHeroes) {
        hero->hpPercent = 1;
        hero->mana = 0;
        hero->status = HeroStatus::ALIVE;
    }
    hpStatus = 1;
    manaStatus = 0;
    listRunes = kEmpty;
    listItemsCollected = kEmpty;
    currentStageFloor = std::make_shared<StageFloor>(StageFloor{stage.stage, floor});
    InitMatrixFloor(stage, std::move(data));
}

/// Returns an enemy's gear, which depends on its level. Only enemies in the event's stages have any.
static List<std::shared_ptr<HeroGearInfo>> GearOf(const BattleHeroInfo& enemy, int stage) {
    const auto* hero = GameConfigManager::configHero->GetConfigRecordById(enemy.id);
    const auto* worn = GameConfigManager::ConfigEnemyGearSignature->GetRecordByLevel(enemy.level);
    if (stage < ConfigMatrixGameModeRecord::kFirstEventStage || !hero || !worn) return kEmpty;
    return EnemyGear(hero->catalogId, *worn);
}

static void PlaceEnemies(MatrixTileInfo& tile, const ConfigMatrixTileInfo& laidOut, int stage) {
    if (!tile.listEnemies.empty()) return;  // a resumed run keeps its enemies
    tile.listEnemies = laidOut.GetListBattleHeroInfo();
    for (const auto& hero : tile.listEnemies) {
        hero->instanceId = std::to_string(hero->idx);  // there may be two of a kind
        hero->listGearEquipped = GearOf(*hero, stage);
    }
}

void MatrixMode::InitMatrixFloor(const Stage& stage, std::shared_ptr<MatrixFloor> data) {
    const int number = CurrentFloorNumber();
    if (stage.listTileInfo.empty()) return LogError("Empty List Tile Info Stage {}", stage.stage);
    const auto* tiles = stage.listTileInfo.Find(number);
    if (!tiles || tiles->empty()) return LogError("Empty Tiles at floor {}", number);

    if (!data) {
        data = std::make_shared<MatrixFloor>();
        data->matrix = stage.GetInitMatrixFloorFromStart(number);
    }
    MatrixFloor& floor = *data;
    std::shared_ptr<MatrixStage>& reached = stages[CurrentStage()];
    if (!reached) reached = std::make_shared<MatrixStage>();
    reached->floors[number] = std::move(data);
    if (floor.tilesInfo.IsNull()) floor.tilesInfo = kEmpty;

    bool hasEnemy = false;
    for (const ConfigMatrixTileInfo& tile : *tiles) {
        if (!Helper::IsEnemyTile(tile.tile)) continue;
        hasEnemy = true;
        if (tile.enemies.empty()) {
            LogError("Enemy Tile {} not found", tile.index);
            continue;
        }
        const EMatrixTile kind = floor.GetETileByIndex(tile.index);
        if (!Helper::IsHidden(kind) && !Helper::IsEnemyTile(kind)) continue;  // the enemy has fallen
        std::shared_ptr<MatrixTileInfo>& info = floor.tilesInfo[tile.index];
        if (!info) info = std::make_shared<MatrixTileInfo>();
        PlaceEnemies(*info, tile, stage.stage);
    }
    const bool isChestFloor = stage.GetFloorType(number) == MatrixFloorType::CHEST;
    if (!hasEnemy && !isChestFloor) LogWarning("Enemy Tile not found");
    if (isChestFloor && IsClaimedAllChestCurrentFloor(stage)) {
        if (stage.GetGateTile(number) < 0) return LogError("Gate not found");
        floor.OpenGate();
    }
}

std::shared_ptr<MatrixFloor> MatrixMode::GetCurrentMatrixFloor() const {
    const auto stage = stages.Get(CurrentStage());
    return stage ? stage->floors.Get(CurrentFloorNumber()) : nullptr;
}
std::shared_ptr<MatrixTileInfo> MatrixMode::GetCurrentStageFloorTileInfo(int tile) const {
    const auto floor = GetCurrentMatrixFloor();
    return floor ? floor->tilesInfo.Get(tile) : nullptr;
}
List<std::shared_ptr<BattleHeroInfo>> MatrixMode::GetListEnemiesByCurrentStageFloor(int tile) const {
    const auto info = GetCurrentStageFloorTileInfo(tile);
    return info ? info->listEnemies : List<std::shared_ptr<BattleHeroInfo>>();
}
EMatrixTile MatrixMode::GetETileByCurrentStageFloor(int tile) const {
    const auto floor = GetCurrentMatrixFloor();
    if (!floor) LogError("GetCurrentMatrixFloor null");
    return floor ? floor->GetETileByIndex(tile) : EMatrixTile::EMPTY;
}
int MatrixMode::GetCountdownProgressAtTile(int tile) const {
    const auto info = GetCurrentStageFloorTileInfo(tile);
    return info ? info->countdownProgress : 0;
}

bool MatrixMode::HasEnemyInBoard(const Stage& stage) const {
    const auto floor = GetCurrentMatrixFloor();
    return floor && std::ranges::any_of(stage.GetEnemyTiles(CurrentFloorNumber()), [&](int tile) {
               const EMatrixTile kind = floor->GetETileByIndex(tile);
               return kind == EMatrixTile::UNKNOWN || Helper::IsEnemyTile(kind);
           });
}

bool MatrixMode::IsAtTheEnd(const Stage& stage) const {
    return stage.IsFinalFloor(CurrentFloorNumber()) && IsClaimedAllChestCurrentFloor(stage) &&
           !HasEnemyInBoard(stage);
}

int MatrixMode::GetItemCollectedIndex(EMatrixTile item) const {
    for (const auto& [slot, kind] : listItemsCollected)
        if (kind == item) return slot;
    return -1;
}

// --- Chests

const MatrixClaimedReward* MatrixMode::FindClaimed(int stage, int floor) const {
    const auto claimed = std::ranges::find_if(listClaimedReward, [=](const auto& one) {
        return one && one->stage == stage && one->floor == floor;
    });
    return claimed == listClaimedReward.end() ? nullptr : claimed->get();
}
bool MatrixMode::IsClaimedRewardAtTile(int tile) const {
    const auto* claimed = FindClaimed(CurrentStage(), CurrentFloorNumber());
    return claimed && claimed->listIndexClaimed.Contains(tile);
}
bool MatrixMode::IsClaimedAllChestCurrentFloor(const Stage& stage) const {
    const int chests = stage.GetTotalChestFromFloor(CurrentFloorNumber());
    const auto* claimed = FindClaimed(CurrentStage(), CurrentFloorNumber());
    return chests < 1 || (claimed && claimed->listIndexClaimed.Count() >= chests);
}
int MatrixMode::GetCountChestClaimed(const Stage& stage, bool isGold) const {
    int count = 0;
    for (const auto& claimed : listClaimedReward)
        if (claimed && claimed->stage == stage.stage &&
            (stage.GetFloorType(claimed->floor) == MatrixFloorType::CHEST) == isGold)
            count += claimed->listIndexClaimed.Count();
    return count;
}

// --- Stages

float MatrixMode::GetStageProgression(int stage) const {
    const auto begun = stages.Get(stage);
    return begun ? begun->progression : 0;
}

bool MatrixMode::IsStageUnlocked(int playerStage, int stage) const {
    const auto* record = GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(stage);
    if (!record || playerStage < record->unlockAt) return false;
    return stage < 2 || stages.Contains(stage) || GetStageProgression(stage - 1) >= kProgressionToOpenNext;
}
bool MatrixMode::IsStageNotified(int stage) const {
    const auto* last = GameConfigManager::ConfigMatrixGameMode->GetMaxNormalStage();
    return last && stage <= last->stage && notifiedStages.Contains(stage);
}

int MatrixMode::GetMaxCurrentStage() const {
    int highest = 0;
    for (const auto& [stage, progress] : stages)
        if (stage < ConfigMatrixGameModeRecord::kFirstEventStage) highest = std::max(highest, stage);
    return highest;
}
bool MatrixMode::IsNewestStageUnlocked(int playerStage) const {
    return IsStageUnlocked(playerStage, GetMaxCurrentStage() + 1);
}
bool MatrixMode::IsNewestStageTouched() const { return IsStageNotified(GetMaxCurrentStage() + 1); }

}  // namespace talvenor
