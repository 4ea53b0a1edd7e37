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

    /// Returns whether all enemies of the tile are dead. Also true if there are none.
    bool IsAllEnemiesDied() const;
    /// Returns the tile's support heroes as heroes of a run. Their instance ids begin with `instanceId`.
    List<std::shared_ptr<BattleHeroInfo>> ConvertListSupportToBattleHero(std::string_view instanceId) const;

    // These four change all living enemies of the tile, by a share of their health or attack.

    /// Enemies that die leave the tile.
    void TakeDamage(float share);
    void Heal(float share);
    /// Replaces the previous boost.
    void BoostDamage(float share);
    void LowerDamageBoost(float share);
    /// Stores the state of the tile's enemies after a fight that the player hasn't won.
    void ApplyFightResult(const List<std::shared_ptr<BattleHeroInfo>>& winners);

    float GetTotalHPPercent() const;  // the enemies' mean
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
    /// Returns the enemy tiles that have an entry in tilesInfo.
    Map<int, std::shared_ptr<MatrixTileInfo>> GetListTileInfoEnemy() const;
    /// Opens the first closed gate.
    void OpenGate();
    /// Returns a line for each row.
    std::string ToMapString() const;
};

}  // namespace talvenor
