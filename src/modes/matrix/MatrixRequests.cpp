// The requests to the game server while the player explores a floor of the matrix.

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "engine/values/OrEmpty.h"
#include "foundation/SessionReset.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/modes/GameMatrixBoardHelper.h"
#include "model/modes/MatrixMode.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/MatrixMessages.h"
#include "modes/matrix/AbstractTile.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixBoardVisualizer.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/MatrixGameSFXPlayer.h"
#include "modes/matrix/TileMatrixComp.h"
#include "net/NetSignals.h"
#include "net/api/ServerAPINetwork.h"
#include "ui/Confirm.h"

namespace talvenor {

using Game = MatrixGameManager;
using Helper = GameMatrixBoardHelper;

// --- Tiles and items

void Game::SendRequestInteractTile(TileMatrixComp& source, std::string customData,
                                   Done<MatrixInteractTileResponse> done) {
    if (source.ETile == EMatrixTile::GATE_CLOSED) return;
    askTile_.expectedError = NetAPIErrorCode::MATRIX_CLAIMED_CHEST_ALREADY;
    Ask(askTile_, MatrixInteractTileRequest{.tileIndex = source.Index, .customData = std::move(customData)},
        [this, source = Ref(&source), done = std::move(done)](MatrixInteractTileResponse* answer) {
            if (answer && source) TakeAnswer(*source, *answer);
            done(answer);
        });
}

void Game::TakeAnswer(const TileMatrixComp& source, MatrixInteractTileResponse& answer) {
    matrixBoard->Visualizer->PlayTileVFX(source);
    MatrixGameSFXPlayer::PlayOnInteract(source.ETile);
    const auto run = PlayerMatrix();
    if (!answer.listClaimedReward.IsNull()) run->listClaimedReward = answer.listClaimedReward;
    for (const auto& [stage, progression] : answer.stageProgression)
        if (const auto begun = run->stages.Get(stage)) begun->progression = progression;
}

void Game::SendRequestUseItem(int slot, std::string customData, Done<MatrixUseItemResponse> done) {
    const bool isGone = slot >= 0 && !PlayerMatrix()->listItemsCollected.Find(slot);  // tapped twice
    if (isGone || IsAsking()) return done(nullptr);
    Ask(askTile_, MatrixUseItemRequest{.itemIdx = slot, .customData = std::move(customData)},
        [done = std::move(done)](MatrixUseItemResponse* answer) {
            if (answer && answer->itemIndexToRemove >= 0)
                PlayerMatrix()->listItemsCollected.Remove(answer->itemIndexToRemove);
            done(answer);
        });
}

void Game::SendRequestDiscardItem(int slot, Done<MatrixDiscardItemResponse> done) {
    if (IsAsking()) return done(nullptr);  // the item may be in use already
    const EMatrixTile item = PlayerMatrix()->listItemsCollected.Get(slot);
    Confirm(
        Translate("UI_DISCARD_ITEM_DETAIL", Translate(ToString(item))), this,
        [this, slot, done = std::move(done)] {
            Ask(askTile_, MatrixDiscardItemRequest{.itemIdx = slot}, done);
        },
        "UI_DISCARD_ITEM", MessageBox::OK);
}

int Game::GetIndexItemOwned(EMatrixTile kind) {
    const auto run = PlayerMatrix();
    return run ? run->GetItemCollectedIndex(kind) : -1;
}

void Game::UseTileAbility(EMatrixTile kind, int target, const Text& customData) {
    const auto rule = TileRules::Of(kind, *matrixBoard, 0);
    rule->CustomData = customData;
    rule->DoTriggerOnInteractItem(target);
}

// --- Reports about the board

struct FloorReport {
    StageFloor floor;
    MatrixUpdateTileInfoRequest request;
};
/// Reports that the server hasn't answered yet.
static std::vector<std::shared_ptr<FloorReport>> unanswered;

static void Send(const std::shared_ptr<FloorReport>& report) {
    const auto answered = [report] { std::erase(unanswered, report); };
    ServerAPINetwork::Instance().SendRequest(
        report->request, {.success = [=](MatrixUpdateTileInfoResponse&, ClientDataPlayer&) { answered(); },
                          .error =
                              [=](MatrixUpdateTileInfoResponse&, int error) {
                                  LogError("The matrix board was not saved: error {}", error);
                                  answered();
                              },
                          .showError = false});
}

void Game::SendRequestUpdateTileInfo(int tileEnemyDied) {
    isChanged_ = true;
    if (tileEnemyDied >= 0) fallen_.push_back(tileEnemyDied);
}

/// Removes the records of open tiles that contain no information.
static void Prune(MatrixFloor& floor) {
    for (int tile = 0; tile < floor.matrix.Cells().Count(); ++tile) {
        const auto info = floor.tilesInfo.Get(tile);
        if (info && !Helper::IsHidden(floor.GetETileByIndex(tile)) && info->countdownProgress == 0 &&
            info->listEnemies.IsNull() && info->listRunesId.IsNull() && info->listHeroSupport.IsNull())
            floor.tilesInfo.Remove(tile);
    }
}

void Game::Report() {
    const auto floor = PlayerFloor();
    if (!std::exchange(isChanged_, false) || !floor) return;
    Prune(*floor);
    const auto run = PlayerMatrix();
    MatrixUpdateTileInfoRequest report{.tileInfo = floor->tilesInfo,
                                       .hpStatus = run->hpStatus,
                                       .listHeroesDied = std::exchange(unreportedDeaths_, {}),
                                       .listHeroesSetupHP = kEmpty};
    for (const auto& hero : run->listHeroes)
        if (hero) report.listHeroesSetupHP[hero->instanceId] = hero->hpPercent;
    // A message can only name one fallen tile, so each gets its own.
    if (fallen_.empty()) fallen_ = {-1};
    for (const int tile : std::exchange(fallen_, kEmpty)) {
        report.tileEnemyDied = tile;
        unanswered.push_back(std::make_shared<FloorReport>(FloorReport{*run->currentStageFloor, report}));
        Send(unanswered.back());
    }
}

/// Repeats the unanswered reports after a lost connection. Leaves out reports about earlier floors, because
/// the server got them before it let the player go on.
static void ReportAgain() {
    const StageFloor now = OrEmpty(Game::RunOrEmpty().currentStageFloor);
    std::erase_if(unanswered, [&](const auto& report) { return report->floor != now; });
    for (const auto& report : std::vector(unanswered)) Send(report);
}
static const bool follows = [] {
    OnSessionReset().Add([] { unanswered.clear(); });
    Messages::Of(MessageType::OnReLoginSuccessful).Add<&ReportAgain>();
    return true;
}();

void Game::FlushBoard() {
    matrixBoard->FinishSteps();
    Report();
}

void Game::SendRequestUpdateGateOpen() {
    Report();
    ServerAPINetwork::Instance().SendRequest(
        MatrixUpdateGateOpenRequest{},
        {.error = [](MatrixUpdateGateOpenResponse&,
                     int error) { LogError("The gate of the matrix was not opened: error {}", error); },
         .showError = false});
}

}  // namespace talvenor
