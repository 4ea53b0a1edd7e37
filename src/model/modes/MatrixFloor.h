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

/// What a tile needs beyond its kind.
struct MatrixTileInfo {
    int countdownProgress = 0;
    List<std::shared_ptr<BattleHeroInfo>> listEnemies;
    List<int> listRunesId;  // that it leaves behind
    List<std::shared_ptr<HeroConfigInfo>> listHeroSupport;
    bool beDisabledAbility = false;  // frozen for good

    /// Also when there is nobody.
    bool IsAllEnemiesDied() const;
    /// As heroes of a run, whose instance ids begin with this.
    List<std::shared_ptr<BattleHeroInfo>> ConvertListSupportToBattleHero(std::string_view instanceId) const;

    // What happens to all its enemies who live, as shares of their health or attack.

    /// The dead leave the tile.
    void TakeDamage(float share);
    void Heal(float share);
    /// A boost takes the place of the one before.
    void BoostDamage(float share);
    void LowerDamageBoost(float share);
    /// They have won a fight, and are as it has left them.
    void TakeFight(const List<std::shared_ptr<BattleHeroInfo>>& winners);

    float GetTotalHPPercent() const;  // the mean
    float GetTotalBuffPercent() const;
};

struct MatrixFloor {
    Grid<EMatrixTile> matrix;
    Map<int, std::shared_ptr<MatrixTileInfo>> tilesInfo;  // by row * columns + column

    EMatrixTile GetETileByIndex(int tile) const;  // EMPTY beside the board
    bool HasAnyEnemyOnBoard() const;
    // Three that know nothing of a floor without information about its tiles.
    int GetCountEMatrixTile(EMatrixTile kind) const;
    List<int> GetListIndexEMatrixTile(EMatrixTile kind) const;
    List<int> GetListTileIndexEnemy() const;
    /// Those enemies about whom there is something to know.
    Map<int, std::shared_ptr<MatrixTileInfo>> GetListTileInfoEnemy() const;
    /// The first closed one.
    void OpenGate();
    /// A line for each row, for logs.
    std::string ToMapString() const;
};

}  // namespace talvenor
