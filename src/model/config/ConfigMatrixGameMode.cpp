#include "model/config/ConfigMatrixGameMode.h"

#include <algorithm>
#include <chrono>

#include "engine/math/Random.h"
#include "engine/text/Strings.h"
#include "engine/values/FindBy.h"
#include "foundation/ExtensionMethods.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/modes/GameMatrixBoardHelper.h"

namespace talvenor {

COLUMNS(ConfigMatrixGameModeRecord, stage, mapId, unlockAt, randomBrick, plane, hole, title, desc, icon,
        matrix, tileInfo, color);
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

// --- Floors and tiles of a stage

using Record = ConfigMatrixGameModeRecord;
using Helper = GameMatrixBoardHelper;

const ConfigMatrixFloor* Record::FindFloor(int floor) const {
    return FindBy(matrixParsed, &ConfigMatrixFloor::floor, floor);
}
MatrixFloorType Record::GetFloorType(int floor) const {
    const ConfigMatrixFloor* laidOut = FindFloor(floor);
    return laidOut ? laidOut->type : MatrixFloorType::NORMAL;
}

Grid<EMatrixTile> Record::GetInitMatrixFloorFromStart(int floor) const {
    const ConfigMatrixFloor* laidOut = FindFloor(floor);
    if (!laidOut) return {};
    Grid<EMatrixTile> seen = laidOut->matrix;
    if (laidOut->type == MatrixFloorType::CHEST) return seen;
    for (int tile = 0; tile < seen.Cells().Count(); ++tile) {
        EMatrixTile& kind = seen.Cells()[tile];
        if (kind != EMatrixTile::UNUSED && kind != EMatrixTile::GATE_CLOSED &&
            !laidOut->IsTileOpenedFromStart(tile))
            kind = EMatrixTile::UNKNOWN;
    }
    return seen;
}
Grid<EMatrixTile> Record::GetMatrixFloorOpenedAll(int floor) const {
    const ConfigMatrixFloor* laidOut = FindFloor(floor);
    return laidOut ? laidOut->matrix : Grid<EMatrixTile>();
}

const ConfigMatrixTileInfo* Record::GetTileInfoByFloorIndex(int floor, int tile) const {
    const auto* tiles = listTileInfo.Find(floor);
    return tiles ? FindBy(*tiles, &ConfigMatrixTileInfo::index, tile) : nullptr;
}

int Record::GetGateTile(int floor) const {
    const List<int> gates = Helper::Find(GetMatrixFloorOpenedAll(floor), [](EMatrixTile tile) {
        return tile == EMatrixTile::GATE_CLOSED || tile == EMatrixTile::GATE_OPENED;
    });
    return gates.empty() ? -1 : gates.front();
}
List<int> Record::GetEnemyTiles(int floor) const {
    return Helper::Find(GetMatrixFloorOpenedAll(floor), Helper::IsEnemyTile);
}
List<int> Record::GetListEnemyRevealAtStart(int floor) const {
    List<int> enemies = GetEnemyTiles(floor);
    std::erase_if(enemies,
                  [laidOut = FindFloor(floor)](int tile) { return !laidOut->IsTileOpenedFromStart(tile); });
    return enemies;
}
int Record::GetTotalChestFromFloor(int floor) const {
    return Helper::Find(GetMatrixFloorOpenedAll(floor), Helper::IsChestTile).Count();
}
int Record::CountOf(EMatrixTile tile) const {
    int count = 0;
    for (const ConfigMatrixFloor& floor : matrixParsed)
        count += static_cast<int>(std::ranges::count(floor.matrix.Cells(), tile));
    return count;
}

std::string Record::GetRandomBrick() const {
    static Random rand(static_cast<uint64_t>(std::chrono::steady_clock::now().time_since_epoch().count()));
    return Extensions::GetRandom(randomBricks, rand);
}

// --- The table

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
