#pragma once

#include <memory>

#include "engine/values/Grid.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "modes/matrix/EMatrixTile.h"

namespace talvenor {

struct BattleHeroInfo;
struct HeroConfigInfo;
struct PFItemRune;

struct StageFloor {
    int stage = 0, floor = 0;
};

/// What a tile needs beyond its kind.
struct MatrixTileInfo {
    int countdownProgress = 0;
    List<std::shared_ptr<BattleHeroInfo>> listEnemies;
    List<int> listRunesId;
    List<std::shared_ptr<HeroConfigInfo>> listHeroSupport;
    bool beDisabledAbility = false;
};

struct MatrixFloor {
    Grid<EMatrixTile> matrix;
    Map<int, std::shared_ptr<MatrixTileInfo>> tilesInfo;  // by row * columns + column
};

struct MatrixStage {
    Map<int, std::shared_ptr<MatrixFloor>> floors;
    float progression = 0;  // 0 to 1
};

struct MatrixClaimedReward {
    int stage = 0, floor = 0;
    List<int> listIndexClaimed;  // tiles
};

/// The player's runs on the matrix board.
struct MatrixMode {
    Map<int, std::shared_ptr<MatrixStage>> stages;
    List<std::shared_ptr<BattleHeroInfo>> listHeroes;  // with what HP and fury the run left them
    List<std::shared_ptr<PFItemRune>> listRunes;
    std::shared_ptr<StageFloor> currentStageFloor = std::make_shared<StageFloor>();
    Map<int, EMatrixTile> listItemsCollected;  // by slot
    List<std::shared_ptr<MatrixClaimedReward>> listClaimedReward;
    float hpStatus = 1;  // of heroes that aren't in the list, 0 to 1
    int manaStatus = 0;
    List<int> notifiedStages;  // the player has seen that they are open

    /// The highest stage that was begun, but for those of the event; 0 for none.
    int GetMaxCurrentStage() const;
    /// Whether the stage after it may be played by somebody who is that far in the campaign.
    bool IsNewestStageUnlocked(int playerStage) const;
    /// Whether the player has seen that.
    bool IsNewestStageTouched() const;

    /// The floor where the player is; null outside of a run.
    std::shared_ptr<MatrixFloor> CurrentFloor() const;
    /// On that floor; null when there is nothing special about the tile.
    std::shared_ptr<MatrixTileInfo> FindTile(int tileIndex) const;
    /// Who waits there; null for nobody.
    List<std::shared_ptr<BattleHeroInfo>> GetListEnemiesByCurrentStageFloor(int tileIndex) const;
};

}  // namespace talvenor
