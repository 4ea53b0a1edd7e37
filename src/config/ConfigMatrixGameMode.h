#pragma once

#include "config/ZKConfigDataTable.h"
#include "modes/matrix/ConfigMatrixFloor.h"

namespace talvenor {

/// A stage of the matrix board. Those from 1000 on belong to the event.
struct ConfigMatrixGameModeRecord {
    int stage = 0;
    int mapId = 0;
    int unlockAt = 0;  // campaign stage
    std::string randomBrick;
    std::string plane, hole;
    std::string title, desc, icon;
    std::string matrix, tileInfo;

    List<ConfigMatrixFloor> matrixParsed = kEmpty;
    Map<int, List<ConfigMatrixTileInfo>> listTileInfo = kEmpty;  // by floor
    std::vector<std::string> randomBricks;
    Map<int, int> gateIndex = kEmpty;  // by floor: the last closed gate, as row * columns + column

    void ParseMatrixTile();
    /// After the tiles: a stage without information gets a plain one for each of them.
    void ParseTileInfo();
    void ParseRandomBrick();
};

class ConfigMatrixGameMode
    : public ZKConfigDataTable<ConfigMatrixGameModeRecord, &ConfigMatrixGameModeRecord::stage> {
public:
    const ConfigMatrixGameModeRecord* GetConfigByStage(int stage) const { return GetRecordByIndex(stage); }
    /// The highest stage that isn't the event's. Null in an empty table.
    const ConfigMatrixGameModeRecord* GetMaxNormalStage() const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
