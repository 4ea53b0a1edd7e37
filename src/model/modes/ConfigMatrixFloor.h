#pragma once

#include "engine/values/Grid.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/heroes/HeroConfigInfo.h"
#include "model/modes/EMatrixTile.h"

namespace talvenor {

struct BattleHeroInfo;
struct GiftPack;

ENUM(MatrixFloorType, int, NORMAL, BOSS, CHEST)

/// A floor of the matrix board as designers laid it out.
struct ConfigMatrixFloor {
    int floor = 0;
    MatrixFloorType type{};
    Grid<EMatrixTile> matrix;
    Grid<bool> tilesOpened;  // from the start

    // By a tile's index. False for one outside the floor.
    bool ContainTile(int tile) const { return tile >= 0 && tile < matrix.Cells().Count(); }
    bool IsTileOpenedFromStart(int tile) const {
        return ContainTile(tile) && tile < tilesOpened.Cells().Count() && tilesOpened.Cells()[tile];
    }
};

/// What one of its tiles holds.
struct ConfigMatrixTileInfo {
    int index = 0;  // row * columns + column
    EMatrixTile tile{};
    Map<int, HeroConfigInfo> enemies;  // by slot
    Map<Text, int> listRewards;
    List<HeroConfigInfo> listHeroSupport;
    float levelRate = 1;                 // of the enemies
    int tierRate = 0, divisionRate = 0;  // added to theirs

    /// Texts for the player.
    std::string GetTileTitle() const;
    std::string GetTileInfo() const;
    /// Of its enemies; 0 when there are none.
    int GetHeroHighestLevel() const;
    /// Its enemies as they stand in a battle.
    List<std::shared_ptr<BattleHeroInfo>> GetListBattleHeroInfo() const;
    /// Null when the tile has no reward.
    std::shared_ptr<GiftPack> GetGiftPack() const;
    /// Adds the tile's rewards to a bundle.
    void SetGiftPack(GiftPack& giftPack) const;
};

}  // namespace talvenor
