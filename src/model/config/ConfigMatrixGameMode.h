#pragma once

#include "model/config/ZKConfigDataTable.h"
#include "model/modes/ConfigMatrixFloor.h"

namespace talvenor {

/// A stage of the matrix board.
struct ConfigMatrixGameModeRecord {
    static constexpr int kFirstEventStage = 1000;  // ids of stages in the event begin here

    int stage = 0;
    int mapId = 0;
    int unlockAt = 0;  // campaign stage
    std::string randomBrick;
    std::string plane, hole;
    std::string title, desc, icon;
    std::string matrix, tileInfo;
    std::string color;  // of the ground, such as "#2f9a94"

    List<ConfigMatrixFloor> matrixParsed = kEmpty;
    Map<int, List<ConfigMatrixTileInfo>> listTileInfo = kEmpty;  // by floor
    std::vector<std::string> randomBricks;
    Map<int, int> gateIndex = kEmpty;  // by floor: the last closed gate

    void ParseMatrixTile();
    /// Call this once the tiles are read: a stage without tile information gets a plain entry for each tile.
    void ParseTileInfo();
    void ParseRandomBrick();

    // Floors are numbered from 0, and tiles by row * columns + column; -1 is none. A missing floor counts as
    // empty.

    const ConfigMatrixFloor* FindFloor(int floor) const;  // null when there is none
    MatrixFloorType GetFloorType(int floor) const;
    bool IsFinalFloor(int floor) const { return !matrixParsed.empty() && matrixParsed.back().floor == floor; }
    /// Returns the floor as the player sees it at first.
    Grid<EMatrixTile> GetInitMatrixFloorFromStart(int floor) const;
    Grid<EMatrixTile> GetMatrixFloorOpenedAll(int floor) const;
    const ConfigMatrixTileInfo* GetTileInfoByFloorIndex(int floor, int tile) const;

    int GetGateIndex(int floor) const { return gateIndex.Get(floor, -1); }
    int GetGateTile(int floor) const;  // the first gate, open or closed
    List<int> GetEnemyTiles(int floor) const;
    List<int> GetListEnemyRevealAtStart(int floor) const;
    int GetTotalWoodChest() const { return CountOf(EMatrixTile::WOOD_CHEST); }
    int GetTotalGoldChest() const { return CountOf(EMatrixTile::GOLD_CHEST); }
    int GetTotalChestFromFloor(int floor) const;

    /// Returns a random one of the stage's pictures for closed tiles.
    std::string GetRandomBrick() const;

private:
    int CountOf(EMatrixTile tile) const;  // on all floors
};

class ConfigMatrixGameMode
    : public ZKConfigDataTable<ConfigMatrixGameModeRecord, &ConfigMatrixGameModeRecord::stage> {
public:
    const ConfigMatrixGameModeRecord* GetConfigByStage(int stage) const { return GetRecordByIndex(stage); }
    /// Returns the highest stage that isn't part of the event, or null if the table is empty.
    const ConfigMatrixGameModeRecord* GetMaxNormalStage() const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
