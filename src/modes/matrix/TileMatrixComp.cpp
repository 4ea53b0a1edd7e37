#include "modes/matrix/TileMatrixComp.h"

#include "data/Me.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"
#include "model/shop/AdsReward.h"
#include "modes/matrix/AbstractTile.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixBoardVisualizer.h"
#include "modes/matrix/MatrixGameManager.h"
#include "platform/RewardedAds.h"

namespace talvenor {

using Game = MatrixGameManager;
using Helper = GameMatrixBoardHelper;

TileMatrixComp::TileMatrixComp() : rule_(std::make_unique<AbstractTile>()) {}
TileMatrixComp::~TileMatrixComp() = default;

void TileMatrixComp::Init(MatrixBoard& board, int index) {
    board_ = &board;
    Index = index;
    ETile = EMatrixTile::EMPTY;
    runesToChoose = kEmpty;
    isChestOpen = isMirrored = false;
}

std::shared_ptr<MatrixTileInfo> TileMatrixComp::TileInfo() const {
    const auto floor = Game::PlayerFloor();
    if (!floor) return std::make_shared<MatrixTileInfo>();
    std::shared_ptr<MatrixTileInfo>& info = floor->tilesInfo[Index];
    if (!info) info = std::make_shared<MatrixTileInfo>();
    return info;
}

const ConfigMatrixTileInfo* TileMatrixComp::confTileInfo() const {
    const auto* stage = board_ ? board_->currConfigMatrixStage : nullptr;
    return stage ? stage->GetTileInfoByFloorIndex(Game::PlayerMatrix()->CurrentFloorNumber(), Index)
                 : nullptr;
}

/// Returns true if a video is ready, and the wheel on this tile has given nothing yet. Otherwise the wheel
/// isn't shown.
static bool CanSpinWheel(int tile) {
    RewardedAds& ads = *RewardedAds::Instance();
    if (!ads.IsAvailable()) return false;
    if (!ads.IsReady()) {
        ads.Load();
        return false;
    }
    const auto run = Game::PlayerMatrix();
    const auto& wheel = Me().Data.KeyAds.matrixLuckyWheel;
    if (!wheel) return true;
    for (const auto& claimed : wheel->listClaimedReward)
        if (claimed && claimed->stage == run->CurrentStage() && claimed->floor == run->CurrentFloorNumber() &&
            claimed->listIndexClaimed.Contains(tile))
            return false;
    return true;
}

void TileMatrixComp::SetTile(EMatrixTile kind) {
    if (kind == EMatrixTile::ADS_LUCKY_WHEEL && !CanSpinWheel(Index)) kind = EMatrixTile::EMPTY;
    ETile = kind;
    rule_ = TileRules::Of(kind, *board_, Index);
    rule_->IsDisabledAbility = TileInfo()->beDisabledAbility;
    if (!rule_->IsDisabledAbility)
        rule_->DoInitOnSetTile();
    else if (Helper::IsEnemyTile(kind))
        board_->IgnoreObstacle(Index);
}

bool TileMatrixComp::DoTriggerOnOpenTile(EMatrixTile opened) {
    return !rule_->IsDisabledAbility && rule_->DoTriggerOnOpenTile(opened);
}
bool TileMatrixComp::DoTriggerOnDefeatEnemy() {
    return !rule_->IsDisabledAbility && rule_->DoTriggerOnDefeatEnemy();
}
bool TileMatrixComp::DoTriggerOnSelfDestroy() {
    return !rule_->IsDisabledAbility && rule_->DoTriggerOnSelfDestroy();
}
bool TileMatrixComp::DoTriggerOnInteractItem(int target) {
    return !rule_->IsDisabledAbility && rule_->DoTriggerOnInteractItem(target);
}
bool TileMatrixComp::DoTriggerOnBeDisabledAbility() {
    return !rule_->IsDisabledAbility && rule_->DoTriggerOnBeDisabledAbility();
}

// --- Its enemies

void TileMatrixComp::TakeDamage(float share) {
    if (!Helper::IsEnemyTile(ETile)) return;
    const auto info = TileInfo();
    info->TakeDamage(share);
    const bool hasFallen = info->IsAllEnemiesDied();
    Game::GetOrCreate().SendRequestUpdateTileInfo(hasFallen ? Index : -1);
    if (hasFallen) board_->DoMatrixTileDefeatEnemySuccess(Index);
}
void TileMatrixComp::Heal(float share) { Change(&MatrixTileInfo::Heal, share); }
void TileMatrixComp::BuffDamage(float share) { Change(&MatrixTileInfo::BoostDamage, share); }
void TileMatrixComp::DeBuffDamage(float share) { Change(&MatrixTileInfo::LowerDamageBoost, share); }

void TileMatrixComp::Change(void (MatrixTileInfo::*change)(float), float share) {
    if (!Helper::IsEnemyTile(ETile)) return;
    ((*TileInfo()).*change)(share);
    Game::GetOrCreate().SendRequestUpdateTileInfo();
}

}  // namespace talvenor
