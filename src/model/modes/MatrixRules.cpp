#include "model/modes/MatrixRules.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"

namespace talvenor {

using Helper = GameMatrixBoardHelper;

static void Add(List<int>& changed, const List<int>& more) {
    changed.insert(changed.end(), more.begin(), more.end());
}
static bool IsFrozen(const MatrixFloor& floor, int tile) {
    const auto info = floor.tilesInfo.Get(tile);
    return info && info->beDisabledAbility;
}

List<int> MatrixRules::Open(MatrixMode& run, const Stage& stage, int tile) {
    const auto floor = run.GetCurrentMatrixFloor();
    const int number = run.CurrentFloorNumber();
    const ConfigMatrixTileInfo* below = stage.GetTileInfoByFloorIndex(number, tile);
    if (!below) LogError("TileInfo index {} null. Stage {}, Floor {}", tile, stage.stage, number);
    if (!below || !floor || !Helper::IsHidden(floor->GetETileByIndex(tile))) return kEmpty;

    const bool isTaken = Helper::IsChestTile(below->tile) && run.IsClaimedRewardAtTile(tile);
    const EMatrixTile kind = isTaken ? EMatrixTile::EMPTY : below->tile;
    floor->matrix.Cells()[tile] = kind;
    if (kind == EMatrixTile::EMPTY) floor->tilesInfo.Remove(tile);

    List<int> changed = {tile};
    if (Helper::IsEnemyTile(kind)) {
        if (!IsFrozen(*floor, tile)) Add(changed, Helper::BlockNeightborTileByEnemy(tile, *floor));
        return changed;
    }
    // Enemies that were visible from the start only lock tiles once a tile next to them is open.
    const List<int> asleep = stage.GetListEnemyRevealAtStart(number);
    for (const int beside : Helper::Beside(floor->matrix, tile))
        if (asleep.Contains(beside) && Helper::IsEnemyTile(floor->GetETileByIndex(beside)) &&
            !IsFrozen(*floor, beside))
            Add(changed, Helper::BlockNeightborTileByEnemy(beside, *floor));
    return changed;
}

List<int> MatrixRules::RemoveDefeatedEnemy(MatrixMode& run, const Stage& stage, int tile) {
    const auto floor = run.GetCurrentMatrixFloor();
    if (!floor || !Helper::IsEnemyTile(floor->GetETileByIndex(tile))) return kEmpty;
    const auto info = floor->tilesInfo.Get(tile);
    floor->matrix.Cells()[tile] = info && !info->listRunesId.empty() ? EMatrixTile::RUNE : EMatrixTile::EMPTY;
    List<int> changed = {tile};
    Add(changed, Helper::UnblockNeightborTile(tile, *floor,
                                              stage.GetListEnemyRevealAtStart(run.CurrentFloorNumber())));
    return changed;
}

List<int> MatrixRules::Freeze(MatrixMode& run, int tile) {
    const auto floor = run.GetCurrentMatrixFloor();
    const auto info = floor ? floor->tilesInfo.Get(tile) : nullptr;
    if (!info) return kEmpty;
    info->beDisabledAbility = true;
    List<int> changed = {tile};
    Add(changed, Helper::UnblockNeightborTile(tile, *floor));
    return changed;
}

void MatrixRules::SetEmpty(MatrixMode& run, int tile) {
    const auto floor = run.GetCurrentMatrixFloor();
    if (floor && tile >= 0 && tile < floor->matrix.Cells().Count())
        floor->matrix.Cells()[tile] = EMatrixTile::EMPTY;
}

List<int> MatrixRules::LineOfFire(const MatrixMode& run, int cannon, int direction) {
    constexpr struct {
        int rows, columns;
    } kSteps[kDirections] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
    List<int> line = kEmpty;
    const auto floor = run.GetCurrentMatrixFloor();
    if (!floor || direction < 0 || direction >= kDirections) return line;
    const auto next = [&](int tile) {
        return Helper::Step(floor->matrix, tile, kSteps[direction].rows, kSteps[direction].columns);
    };
    for (int tile = next(cannon); tile >= 0; tile = next(tile)) line.push_back(tile);
    return line;
}

bool MatrixRules::HasTarget(const MatrixMode& run, int cannon, int direction) {
    return std::ranges::any_of(LineOfFire(run, cannon, direction), [&](int tile) {
        const EMatrixTile kind = run.GetCurrentMatrixFloor()->GetETileByIndex(tile);
        return Helper::IsHidden(kind) || Helper::IsEnemyTile(kind);
    });
}

}  // namespace talvenor
