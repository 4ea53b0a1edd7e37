#pragma once

#include "engine/values/Grid.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "heroes/team_setup/HeroConfigInfo.h"
#include "modes/matrix/EMatrixTile.h"

namespace talvenor {

ENUM(MatrixFloorType, int, NORMAL, BOSS, CHEST)

/// A floor of the matrix board as it is laid out.
struct ConfigMatrixFloor {
    int floor = 0;
    MatrixFloorType type{};
    Grid<EMatrixTile> matrix;
    Grid<bool> tilesOpened;  // from the start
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
};

}  // namespace talvenor
