// Handles the signals that tiles and screens send to the matrix board.

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "items/Claim.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/MatrixRules.h"
#include "model/modes/TileItemCustomData.h"
#include "model/net/messages/MatrixMessages.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixBoardVisualizer.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/MatrixGameSFXPlayer.h"
#include "modes/matrix/TileMatrixComp.h"
#include "modes/matrix/UIMatrixDirectionHighlight.h"
#include "ui/UIManager.h"

namespace talvenor {

using Game = MatrixGameManager;
using News = GameMatrixMessageType;

void MatrixBoard::ShowChanges(const List<int>& changed) {
    const auto floor = Game::PlayerFloor();
    if (!floor) return;
    for (const int index : changed)
        if (const Ref<TileMatrixComp> tile = GetTile(index)) tile->SetTile(floor->GetETileByIndex(index));
    UpdateReachable();
}

// --- Hidden tiles

EMatrixTile MatrixBoard::DoOpenMatrixTile(int index) {
    const List<int> changed = MatrixRules::Open(*Game::PlayerMatrix(), *currConfigMatrixStage, index);
    if (changed.empty()) return EMatrixTile::EMPTY;
    ShowChanges(changed);
    const EMatrixTile opened = ListTileComp[index]->ETile;
    bool isToBeSaved = false;
    for (const Ref<TileMatrixComp>& tile : ListTileComp)
        if (tile->Index != index && tile->DoTriggerOnOpenTile(opened)) isToBeSaved = true;
    if (isToBeSaved) Game::GetOrCreate().SendRequestUpdateTileInfo();
    return opened;
}

// --- Enemies

/// Waits until the board is shown again after the battle, so that the player sees the enemy fall.
void MatrixBoard::OnMatrixTileDefeatEnemySuccess(int tile) {
    defeatedTile_ = tile;
    if (IsEnabledAndShown()) OnEnabled();
}
void MatrixBoard::OnEnabled() {
    if (defeatedTile_ >= 0)
        After(0, this, [this] { DoMatrixTileDefeatEnemySuccess(std::exchange(defeatedTile_, -1)); });
}

void MatrixBoard::DoMatrixTileDefeatEnemySuccess(int index) {
    const Ref<TileMatrixComp> tile = GetTile(index);
    // Changes the floor first, so that the explosion of a fallen bomber leaves out its own tile.
    const List<int> changed =
        MatrixRules::RemoveDefeatedEnemy(*Game::PlayerMatrix(), *currConfigMatrixStage, index);
    if (!tile || changed.empty()) return;
    ++pendingDefeats_;
    tile->runesToChoose = tile->TileInfo()->listRunesId;
    tile->DoTriggerOnSelfDestroy();
    ShowChanges(changed);
    Visualizer->SpawnFx("RemoveTile_Item", *tile);
    bool isToBeSaved = false;
    for (const Ref<TileMatrixComp>& other : ListTileComp)
        if (other->ETile != EMatrixTile::EMPTY && other->DoTriggerOnDefeatEnemy()) isToBeSaved = true;
    if (isToBeSaved) Game::GetOrCreate().SendRequestUpdateTileInfo();
    if (--pendingDefeats_ == 0) OpenGateIfWon(index);  // after the last defeat of a chain
}

void MatrixBoard::OpenGateIfWon(int last) {
    const auto run = Game::PlayerMatrix();
    const Stage& stage = *currConfigMatrixStage;
    const int number = run->CurrentFloorNumber();
    if (run->HasEnemyInBoard(stage) || stage.GetFloorType(number) == MatrixFloorType::CHEST) return;
    if (stage.IsFinalFloor(number)) return LogInfo("End stage roi???");
    const Ref<TileMatrixComp> gate = GetFirstTileByEMatrixTile(EMatrixTile::GATE_CLOSED);
    if (!gate) return;
    Game::GetOrCreate().SendRequestUpdateGateOpen();
    constexpr float kFlight = 0.5f;
    if (const Ref<TileMatrixComp> tile = GetTile(last)) Visualizer->PlayKeyOpenGate(*tile, *gate, kFlight);
    Later(kFlight, [this, gate = gate->Index] {
        Game::PlayerFloor()->OpenGate();
        ShowChanges({gate});
        MatrixGameSFXPlayer::PlayOnHit(EMatrixTile::GATE_OPENED);
    });
}

void MatrixBoard::OnMatrixTileBeDisabledAbility(int index) {
    const Ref<TileMatrixComp> tile = GetTile(index);
    if (!tile || !tile->DoTriggerOnBeDisabledAbility()) return;  // it was frozen already
    IgnoreObstacle(index);
    ShowChanges(MatrixRules::Freeze(*Game::PlayerMatrix(), index));
    Game::GetOrCreate().SendRequestUpdateTileInfo();
}

// --- Items

void MatrixBoard::OnMatrixTileSetEmpty(int index) {
    const Ref<TileMatrixComp> tile = GetTile(index);
    if (!tile) return;
    MatrixRules::SetEmpty(*Game::PlayerMatrix(), index);
    tile->runesToChoose = kEmpty;
    ShowChanges({index});
}

void MatrixBoard::OnMatrixInteractItemSuccess(int item, int target) {
    if (const Ref<TileMatrixComp> tile = GetTile(item)) tile->DoTriggerOnInteractItem(target);
}

void MatrixBoard::OnMatrixItemChooseTarget() { Visualizer->HighlightTarget(); }

void MatrixBoard::OnMatrixItemChooseDirection() {
    if (const Ref<TileMatrixComp> cannon = SelectTargetParam.srcTileItemChoosen)
        directions->SetHighlightDirection(*cannon);
}

void MatrixBoard::OnMatrixDirectionSelected(int direction) {
    const ItemSelectTargetParam item = SelectTargetParam;
    if (!item.srcTileItemChoosen) return LogError("OnMatrixDirectionSelected SelectTargetParam null");
    if (direction < 0) return CancelSelection();
    const Ref<TileMatrixComp> bullet = item.itemTileCombineSelected;
    const TileItemCustomData use{.listTargets = {direction},
                                 .fromInventory = item.itemIndex >= 0,
                                 .isCannon = item.srcETile == EMatrixTile::CANNON,
                                 .indexItemCombined = bullet ? bullet->Index : -1};
    Game::GetOrCreate().SendRequestUseItem(
        item.itemIndex, use.ToJson(), [self = Ref(this), item, direction](MatrixUseItemResponse* answer) {
            if (!self) return;
            self->CancelSelection();
            if (!answer || !item.srcTileItemChoosen) return;
            if (answer->itemIndexToRemove >= 0) {
                Messages::Send(News::OnUsedItemFromSlot, answer->itemIndexToRemove);
            } else if (answer->itemIndexCombined >= 0) {
                Messages::Send(News::OnMatrixTileSetEmpty, answer->itemIndexCombined);
            } else {
                return;
            }
            item.srcTileItemChoosen->DoTriggerOnInteractItem(direction);
        });
}

// --- Treasures

void MatrixBoard::OnMatrixClaimedGoldChest(const std::shared_ptr<GiftPack>& rewards) {
    constexpr float kOpens = 1, kUntilEnd = 0.2f;  // seconds
    const bool isFinal = currConfigMatrixStage->IsFinalFloor(Game::PlayerMatrix()->CurrentFloorNumber());
    if (Game::PlayerMatrix()->IsClaimedAllChestCurrentFloor(*currConfigMatrixStage))
        Game::PlayerFloor()->OpenGate();
    doorFloorChest->ETile = EMatrixTile::GATE_CLOSED;
    doorFloorChest->Owner().SetActive(!isFinal);
    Visualizer->PlayChestOpen();
    const Ref<MatrixBoard> self = this;
    After(kOpens, this, [self, isFinal, rewards] {
        const auto closed = [self, isFinal] {
            if (!self) return;
            if (!isFinal) {
                self->doorFloorChest->ETile = EMatrixTile::GATE_OPENED;
                return self->Visualizer->PlayDoorOpen();
            }
            After(kUntilEnd, self, [] { Game::ShowCompleted(); });
        };
        Claim::ShowReward({.rewards = rewards, .callbacks = closed});
    });
}

void MatrixBoard::OnClaimedAdsLuckyWheel() {
    for (const Ref<TileMatrixComp>& tile : ListTileComp)
        if (tile->ETile == EMatrixTile::ADS_LUCKY_WHEEL) tile->SetTile(EMatrixTile::EMPTY);
}

}  // namespace talvenor
