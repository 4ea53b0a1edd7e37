#include "config/ConfigMatrixGameMode.h"

#include "config/Cells.h"
#include "config/Columns.h"
#include "engine/text/Strings.h"

namespace talvenor {

COLUMNS(ConfigMatrixGameModeRecord, stage, mapId, unlockAt, randomBrick, plane, hole, title, desc, icon,
        matrix, tileInfo);
TABLE(ConfigMatrixGameMode);

void ConfigMatrixGameModeRecord::ParseMatrixTile() {
    matrixParsed = ReadJson<List<ConfigMatrixFloor>>(matrix);
    gateIndex = kEmpty;
    for (const ConfigMatrixFloor& floor : matrixParsed)
        for (size_t i = 0; i < floor.matrix.Cells().size(); ++i)
            if (floor.matrix.Cells()[i] == EMatrixTile::GATE_CLOSED)
                gateIndex[floor.floor] = static_cast<int>(i);
}

void ConfigMatrixGameModeRecord::ParseTileInfo() {
    listTileInfo = ReadJson<Map<int, List<ConfigMatrixTileInfo>>>(tileInfo);
    if (!listTileInfo.empty()) return;
    listTileInfo = kEmpty;
    for (const ConfigMatrixFloor& floor : matrixParsed) {
        List<ConfigMatrixTileInfo>& tiles = listTileInfo[floor.floor];
        for (EMatrixTile tile : floor.matrix.Cells()) tiles.push_back({.index = tiles.Count(), .tile = tile});
    }
}

void ConfigMatrixGameModeRecord::ParseRandomBrick() {
    std::vector<std::string_view> names = Split(randomBrick, ';');
    randomBricks.assign(names.begin(), names.end());
}

void ConfigMatrixGameMode::RebuildIndex() {
    for (ConfigMatrixGameModeRecord* stage : records) {
        stage->ParseMatrixTile();
        stage->ParseTileInfo();
        stage->ParseRandomBrick();
    }
}

const ConfigMatrixGameModeRecord* ConfigMatrixGameMode::GetMaxNormalStage() const {
    if (Records().empty()) return nullptr;
    const ConfigMatrixGameModeRecord* highest = Records()[0];
    for (const ConfigMatrixGameModeRecord* record : Records())
        if (record->stage < 1000 && highest->stage < record->stage) highest = record;
    return highest;
}

}  // namespace talvenor
