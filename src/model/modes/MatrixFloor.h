#pragma once

#include <memory>

#include "engine/values/Grid.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/modes/EMatrixTile.h"

namespace talvenor {

struct BattleHeroInfo;
struct HeroConfigInfo;

/// What is known about a tile beyond its kind.
struct MatrixTileInfo {
    int countdownProgress = 0;
    List<std::shared_ptr<BattleHeroInfo>> listEnemies;
    List<int> listRunesId;  // left on the tile when its enemies fall
    List<std::shared_ptr<HeroConfigInfo>> listHeroSupport;
    bool beDisabledAbility = false;  // frozen for good

    /// Also true when there are none.
    bool IsAllEnemiesDied() const;
    /// Its support heroes as heroes of a run. Their instance ids begin with `instanceId`.
    List<std::shared_ptr<BattleHeroInfo>> ConvertListSupportToBattleHero(std::string_view instanceId) const;

    // These change all living enemies of the tile, by a share of their health or attack.

    /// Enemies that die leave the tile.
    void TakeDamage(float share);
    void Heal(float share);
    /// Replaces the previous boost.
    void BoostDamage(float share);
    void LowerDamageBoost(float share);
    /// Takes over the state in which its enemies have won a fight.
    void TakeFight(const List<std::shared_ptr<BattleHeroInfo>>& winners);

    float GetTotalHPPercent() const;  // the mean
    float GetTotalBuffPercent() const;
};

struct MatrixFloor {
    Grid<EMatrixTile> matrix;
    Map<int, std::shared_ptr<MatrixTileInfo>> tilesInfo;  // by row * columns + column

    EMatrixTile GetETileByIndex(int tile) const;  // EMPTY outside the board
    bool HasAnyEnemyOnBoard() const;
    // These three find nothing while tilesInfo is empty.
    int GetCountEMatrixTile(EMatrixTile kind) const;
    List<int> GetListIndexEMatrixTile(EMatrixTile kind) const;
    List<int> GetListTileIndexEnemy() const;
    /// The enemy tiles that have an entry in tilesInfo.
    Map<int, std::shared_ptr<MatrixTileInfo>> GetListTileInfoEnemy() const;
    /// Opens the first closed gate.
    void OpenGate();
    /// A line for each row, for logs.
    std::string ToMapString() const;
};

}  // namespace talvenor
