#include "modes/matrix/MatrixBoard.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "events/EventSignals.h"
#include "foundation/GameLayer.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixBoardVisualizer.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/MatrixPlane.h"
#include "modes/matrix/TileMatrixComp.h"
#include "modes/matrix/UIMatrixDirectionHighlight.h"

namespace talvenor {

using Game = MatrixGameManager;
using Helper = GameMatrixBoardHelper;

static constexpr float kTile = MatrixPlane::kTile;

void MatrixBoard::OnCreated() {
    using Me = MatrixBoard;
    using News = GameMatrixMessageType;
    Messages::Listen<&Me::OnTileOpened>(News::OnMatrixTileOpenSuccess, this);
    Messages::Listen<&Me::OnMatrixTileDefeatEnemySuccess>(News::OnMatrixTileDefeatEnemySuccess, this);
    Messages::Listen<&Me::OnMatrixTileSetEmpty>(News::OnMatrixTileSetEmpty, this);
    Messages::Listen<&Me::OnMatrixTileBeDisabledAbility>(News::OnMatrixTileBeDisabledAbility, this);
    Messages::Listen<&Me::OnMatrixInteractItemSuccess>(News::OnMatrixInteractItemSuccess, this);
    Messages::Listen<&Me::OnMatrixClaimedGoldChest>(News::OnMatrixClaimedGoldChest, this);
    Messages::Listen<&Me::OnMatrixItemChooseTarget>(News::OnMatrixItemChooseTarget, this);
    Messages::Listen<&Me::OnMatrixItemChooseDirection>(News::OnMatrixItemChooseDirection, this);
    Messages::Listen<&Me::OnMatrixDirectionSelected>(News::OnMatrixDirectionSelected, this);
    Messages::Listen<&Me::OnClaimedAdsLuckyWheel>(MessageType::OnClaimedAdsLuckyWheel, this);

    plane = &SceneObject::Create("Plane", &Owner())->Add<MatrixPlane>();
    Visualizer = &Owner().Add<MatrixBoardVisualizer>();
    directions = &SceneObject::Create("Directions", &Owner())->Add<UIMatrixDirectionHighlight>();
    chestCrystal = MakeTile("Chest");
    doorFloorChest = MakeTile("Door");
}

Ref<TileMatrixComp> MatrixBoard::MakeTile(std::string_view name) {
    const Ref<SceneObject> object = SceneObject::Create(name, &Owner());
    object->layer = GameLayer::MatrixTile;
    object->Add<BoxCollider>([](BoxCollider& box) { box.size = {kTile, 0.1f, kTile}; });
    return &object->Add<TileMatrixComp>([](TileMatrixComp& tile) { tile.sortingOrder = 1; });
}

Vector3 MatrixBoard::PlaceOf(int tile) const {
    const Grid<EMatrixTile>& grid = Game::PlayerFloor()->matrix;
    const int row = tile / grid.Columns(), column = tile % grid.Columns();
    const float aside = static_cast<float>(column) - static_cast<float>(grid.Columns() - 1) / 2;
    const float back = static_cast<float>(grid.Rows() - 1) / 2 - static_cast<float>(row);
    return {aside * kTile, 0, back * kTile + MatrixPlane::kBehindMiddle};
}

// --- The floor

void MatrixBoard::SetupMatrixBoard(const Stage& stage) {
    const auto floor = Game::PlayerFloor();
    if (!floor || floor->matrix.Cells().empty())
        return LogError("SetupMatrixBoard Stage {} Tiles null", stage.stage);
    const auto run = Game::PlayerMatrix();
    currConfigMatrixStage = &stage;
    steps_.clear();  // they were finished when the last floor was left
    CancelSelection();
    ListObstacleIgnore = kEmpty;
    defeatedTile_ = -1;
    const int number = run->CurrentFloorNumber();
    const bool isChestFloor = stage.GetFloorType(number) == MatrixFloorType::CHEST;

    plane->LoadPlaneByStage(stage);
    Visualizer->DespawnAllFx();
    const int count = floor->matrix.Cells().Count();
    while (std::cmp_less(ListTileComp.size(), count))
        ListTileComp.push_back(MakeTile("Tile " + std::to_string(ListTileComp.size())));
    for (; std::cmp_greater(ListTileComp.size(), count); ListTileComp.pop_back())
        Destroy(&ListTileComp.back()->Owner());
    for (int index = 0; index < count; ++index) {
        TileMatrixComp& tile = *ListTileComp[index];
        tile.Owner().SetActive(!isChestFloor);
        tile.Init(*this, index);
        tile.GetTransform().SetLocalPosition(PlaceOf(index));
        const EMatrixTile kind = floor->matrix.Cells()[index];
        const bool isTaken = Helper::IsChestTile(kind) && run->IsClaimedRewardAtTile(index);
        tile.SetTile(isTaken || isChestFloor ? EMatrixTile::EMPTY : kind);
        tile.PickRandomBrick();
    }
    SetupChestFloor(isChestFloor);
    FindPathSeeds();
    UpdateReachable();
    // The last enemy may have fallen just before the player left the game.
    OpenGateIfWon(-1);
}

/// Shows a floor with nothing but a treasure and, once that is taken, the way out.
void MatrixBoard::SetupChestFloor(bool isChestFloor) {
    const auto run = Game::PlayerMatrix();
    const int number = run->CurrentFloorNumber();
    const auto& tiles = Game::PlayerFloor()->matrix.Cells();
    const Stage& stage = *currConfigMatrixStage;
    chestCrystal->Owner().SetActive(isChestFloor);
    doorFloorChest->Owner().SetActive(false);
    if (!isChestFloor) return;
    const auto place = [&](TileMatrixComp& tile, int index, EMatrixTile kind, float back) {
        constexpr float kLarge = 2;
        tile.Init(*this, index);
        tile.ETile = kind;
        tile.scale = kLarge;
        tile.Owner().Get<BoxCollider>()->size = {kTile * kLarge, 0.1f, kTile * kLarge};
        tile.GetTransform().SetLocalPosition({0, 0, back});
    };
    const bool isClaimed = run->IsClaimedAllChestCurrentFloor(stage);
    const auto* laidOut = stage.FindFloor(number);
    const auto chest = std::ranges::find(laidOut->matrix.Cells(), EMatrixTile::GOLD_CHEST);
    if (chest != laidOut->matrix.Cells().end())
        place(*chestCrystal, static_cast<int>(chest - laidOut->matrix.Cells().begin()),
              EMatrixTile::GOLD_CHEST, -0.6f);
    if (const int gate = stage.GetGateTile(number); gate >= 0)
        place(*doorFloorChest, gate, tiles[gate], 3.4f);
    if (isClaimed && !stage.IsFinalFloor(number)) {
        doorFloorChest->ETile = EMatrixTile::GATE_OPENED;
        doorFloorChest->Owner().SetActive(true);
    }
    isClaimed ? Visualizer->PlayChestClaimedAlready() : Visualizer->PlayChestAppear();
}

/// Finds where paths begin: at the gate, and on all free tiles that are connected with the cannon.
void MatrixBoard::FindPathSeeds() {
    const Grid<EMatrixTile>& grid = Game::PlayerFloor()->matrix;
    ListPathInteract = {currConfigMatrixStage->GetGateTile(Game::PlayerMatrix()->CurrentFloorNumber())};
    const auto cannon = std::ranges::find(grid.Cells(), EMatrixTile::CANNON);
    if (cannon == grid.Cells().end()) return;
    const int at = static_cast<int>(cannon - grid.Cells().begin());
    const Grid<bool> reached = Helper::FindReachable(grid, {at}, ListObstacleIgnore);
    for (int tile = 0; tile < grid.Cells().Count(); ++tile)
        if (reached.Cells()[tile] && Helper::IsFreeTile(grid.Cells()[tile]) &&
            grid.Cells()[tile] != EMatrixTile::CANNON && !ListPathInteract.Contains(tile))
            ListPathInteract.push_back(tile);
}

void MatrixBoard::AddPathSeed(int tile) {
    if (!ListPathInteract.Contains(tile)) ListPathInteract.push_back(tile);
}
void MatrixBoard::IgnoreObstacle(int index) {
    if (!ListObstacleIgnore.Contains(index)) ListObstacleIgnore.push_back(index);
}

void MatrixBoard::UpdateReachable() {
    if (const auto floor = Game::PlayerFloor())
        reachable_ = Helper::FindReachable(floor->matrix, ListPathInteract, ListObstacleIgnore).Cells();
    Visualizer->UpdateHighlightTiles();
}
bool MatrixBoard::IsReachable(int index) const {
    return index >= 0 && index < reachable_.Count() && reachable_[index];
}

void MatrixBoard::SetActiveMatrixBoard(bool active) { Owner().SetActive(active); }

Ref<TileMatrixComp> MatrixBoard::GetTile(int index) const {
    return index >= 0 && std::cmp_less(index, ListTileComp.size()) ? ListTileComp[index] : nullptr;
}
Ref<TileMatrixComp> MatrixBoard::GetFirstTileByEMatrixTile(EMatrixTile kind) const {
    const auto found = std::ranges::find_if(
        ListTileComp, [kind](const auto& tile) { return tile->Owner().IsActive() && tile->ETile == kind; });
    return found == ListTileComp.end() ? nullptr : *found;
}

// --- Taps

void MatrixBoard::OnClickedChooseTile(TileMatrixComp& tile) {
    if (Game::GetOrCreate().IsAsking()) return;
    FinishSteps();
    switch (interactType) {
        case InteractType::TILE:
            return tile.OnChooseTile(IsReachable(tile.Index));
        case InteractType::DIRECTION:
            return;  // UIMatrixDirectionHighlight handles the tap
        case InteractType::SELECT_TARGET:
            if (!SelectTargetParam.listTargets.Contains(tile.ETile)) return CancelSelection();
            tile.OnSelectThisTarget(SelectTargetParam, [self = Ref(this)](bool) {
                if (self && self->interactType == InteractType::SELECT_TARGET) self->CancelSelection();
            });
    }
}

void MatrixBoard::CancelSelection() {
    interactType = InteractType::TILE;
    SelectTargetParam = {};
    directions->ResetHighlight();
    Visualizer->ResetHighlightTarget();
    Visualizer->UpdateHighlightTiles();
}

void MatrixBoard::SetItemSelectTargetParam(const Ref<TileMatrixComp>& source, List<EMatrixTile> targets,
                                           int slot) {
    directions->ResetHighlight();  // the player may have aimed the cannon before
    SelectTargetParam = {
        .srcETile = source ? source->ETile : Game::PlayerMatrix()->listItemsCollected.Get(slot),
        .srcTileItemChoosen = source,
        .listTargets = std::move(targets),
        .itemIndex = slot};
    interactType = InteractType::SELECT_TARGET;
}

void MatrixBoard::SetSelectDirectionParam(const Ref<TileMatrixComp>& cannon, int slot,
                                          const Ref<TileMatrixComp>& bullet) {
    Visualizer->ResetHighlightTarget();
    SelectTargetParam = {.srcETile = cannon->ETile,
                         .srcTileItemChoosen = cannon,
                         .itemTileCombineSelected = bullet,
                         .itemIndex = slot};
    interactType = InteractType::DIRECTION;
}

// --- Steps

void MatrixBoard::Later(float seconds, std::function<void()> step) {
    const double time = (isFinishing_ ? now_ : Clock::Time()) + seconds;
    const auto place = std::ranges::upper_bound(steps_, time, {}, &Step::time);
    steps_.insert(place, {time, std::move(step)});
}

void MatrixBoard::RunStepsUntil(double time) {
    while (!steps_.empty() && steps_.front().time <= time) {
        const Step step = std::move(steps_.front());
        steps_.erase(steps_.begin());
        now_ = step.time;
        step.run();
    }
}

void MatrixBoard::OnFrame() { RunStepsUntil(Clock::Time()); }

void MatrixBoard::FinishSteps() {
    if (std::exchange(isFinishing_, true)) return;
    RunStepsUntil(std::numeric_limits<double>::max());
    isFinishing_ = false;
}

}  // namespace talvenor
