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

    // These take a tile's index, and return false for a tile outside the floor.
    bool ContainTile(int tile) const { return tile >= 0 && tile < matrix.Cells().Count(); }
    bool IsTileOpenedFromStart(int tile) const {
        return ContainTile(tile) && tile < tilesOpened.Cells().Count() && tilesOpened.Cells()[tile];
    }
};

/// The contents of a tile.
struct ConfigMatrixTileInfo {
    int index = 0;  // row * columns + column
    EMatrixTile tile{};
    Map<int, HeroConfigInfo> enemies;  // by slot
    Map<Text, int> listRewards;
    List<HeroConfigInfo> listHeroSupport;
    // How strong the enemies of an event are, compared with the player's best heroes.
    float levelRate = 1;
    int tierRate = 0, divisionRate = 0;

    /// These return texts for the player.
    std::string GetTileTitle() const;
    std::string GetTileInfo() const;
    /// Returns the highest level in `enemies`, or 0 if there are none.
    int GetHeroHighestLevel() const;
    /// Returns the tile's enemies as heroes of a battle.
    List<std::shared_ptr<BattleHeroInfo>> GetListBattleHeroInfo() const;
    /// Returns the tile's reward, or null if there is none.
    std::shared_ptr<GiftPack> GetGiftPack() const;
    /// Adds the tile's rewards to a bundle.
    void SetGiftPack(GiftPack& giftPack) const;
};

}  // namespace talvenor
