#include "modes/matrix/MatrixGameManager.h"

#include <algorithm>
#include <utility>

#include "assets/audio/AudioCassette.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/math/Numbers.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "heroes/HeroSignals.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigMatrixGameMode.h"
#include "model/items/GameShareUtils.h"
#include "model/modes/MatrixMode.h"
#include "model/net/messages/MatrixMessages.h"
#include "model/rules/GameFormula.h"
#include "modes/ModeSignals.h"
#include "modes/PopupAdventureCompleted.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixBoard.h"
#include "platform/GameAnalytic.h"
#include "ui/UIManager.h"
#include "ui/menu/MenuSignals.h"

namespace talvenor {

using News = GameMatrixMessageType;

MatrixGameManager& MatrixGameManager::GetOrCreate() {
    if (!Instance()) SceneObject::Create("MatrixGame")->Add<MatrixGameManager>();
    return *Instance();
}

std::shared_ptr<MatrixMode> MatrixGameManager::PlayerMatrix() { return Me().Data.KeyMatrix.matrix; }
MatrixMode& MatrixGameManager::RunOrEmpty() {
    static MatrixMode none;
    const auto run = PlayerMatrix();
    return run ? *run : none;
}
std::shared_ptr<MatrixFloor> MatrixGameManager::PlayerFloor() {
    const auto run = PlayerMatrix();
    return run ? run->GetCurrentMatrixFloor() : nullptr;
}

bool MatrixGameManager::IsOnBoard() const {
    const auto run = PlayerMatrix();
    return isOpen_ && run && run->CurrentStage() == confCurrentStage->stage;
}

void MatrixGameManager::OnCreated() {
    ManualSingletonMono::OnCreated();
    if (Instance().Get() != this) return;
    using Me = MatrixGameManager;
    matrixBoard = &SceneObject::Create("MatrixBoard", &Owner())->Add<MatrixBoard>();
    matrixBoard->SetActiveMatrixBoard(false);
    Messages::Listen<&Me::OnMatrixEnterGateOpened>(News::OnMatrixEnterGateOpened, this);
    Messages::Listen<&Me::OnCloseMatrixGameSuccess>(MessageType::OnCloseMatrixGameSuccess, this);
    Messages::Listen<&Me::OnShowPopupSetupTeam>(MessageType::OnShowPopupSetupTeam, this);
    Messages::Listen<&Me::OnClosePopupSetupTeam>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&Me::OnResetGame>(MessageType::OnResetGame, this);
    SubscribePartyEvents();
}

// --- Stages

void MatrixGameManager::SendRequestInitMatrix(const Stage& stage, Done<MatrixInitStageResponse> done,
                                              StepOwner visit) {
    Ask(askStage_, MatrixInitStageRequest{.stage = stage.stage},
        [this, &stage, done = std::move(done), visit](MatrixInitStageResponse* answer) {
            if (answer && talvenor::IsAlive(visit.identity))
                SetupMatrixGame(stage, answer->initFromStart, answer->data, 0);
            if (done) done(answer);
        });
}

void MatrixGameManager::SendRequestFinishMatrix(const Stage& stage, Done<MatrixFinishStageResponse> done) {
    Ask(askStage_, MatrixFinishStageRequest{.stage = stage.stage},
        [done = std::move(done)](MatrixFinishStageResponse* answer) {
            if (const auto run = PlayerMatrix(); answer && run) {
                run->currentStageFloor = std::make_shared<StageFloor>();
                Messages::Send(News::OnMatrixDoneAdventuring);
            }
            if (done) done(answer);
        });
}

void MatrixGameManager::ShowCompleted() {
    OpenDialog<PopupAdventureCompleted>({.gameMode = GameMode::MATRIX});
}

// --- Floors

/// Measures the player's seven best heroes. Their strength determines how strong the event's enemies are, and
/// the heroes who join the run.
void MatrixGameManager::UpdatePlayerStrength() {
    const ClientDataPlayer& me = Me();
    playerBestPowerRating = std::max(me.Statistic.PowerLostSigil, me.Statistic.PowerCampaign);
    PlayerHeroStrongest = {.level = 100, .tier = 2};
    constexpr int kBest = 7, kHighestLevel = 500;
    const Items best =
        GameShareUtils::GetHeroesHighestLevel(me.Inventory, kBest, me.Data.KeyShop.shopResonate.get()).heroes;
    if (best.empty()) return;
    int levels = 0;
    for (const ItemRef& hero : best) levels += me.GetLevelHero(*hero);
    PlayerHeroStrongest.level = std::clamp(levels / static_cast<int>(best.size()), 1, kHighestLevel);
    PlayerHeroStrongest.tier = me.TierAverage;
    PlayerHeroStrongest.division = me.DivisionAverage;
}

HeroConfigInfo MatrixGameManager::EnemyOfEvent(float levelRate, int tierRate, int divisionRate) {
    const HeroConfigInfo& like = PlayerHeroStrongest;
    HeroConfigInfo enemy{.tier = std::clamp(tierRate + like.tier, 0, 5),
                         .division = std::clamp(divisionRate + like.division, 0, 5)};
    if (enemy.tier < 5 && enemy.division > 2) {
        enemy.division = std::min(enemy.division - 3, 2);
        ++enemy.tier;
    }
    const float power = (levelRate > 0 ? levelRate : 1) * static_cast<float>(playerBestPowerRating) / 7;
    enemy.level =
        GameFormula::GetLevelFromPowerRating(enemy.tier, enemy.division, RoundHalfEven(power), like.level);
    return enemy;
}
HeroConfigInfo MatrixGameManager::EnemyOfEvent(const ConfigMatrixTileInfo& tile) {
    return EnemyOfEvent(tile.levelRate, tile.tierRate, tile.divisionRate);
}
void MatrixGameManager::Adapt(const List<std::shared_ptr<BattleHeroInfo>>& enemies,
                              const HeroConfigInfo& like) {
    for (const auto& enemy : enemies) {
        enemy->level = like.level;
        enemy->tier = like.tier;
        enemy->division = like.division;
    }
}

void MatrixGameManager::SetupMatrixGame(const Stage& stage, bool initFromStart,
                                        std::shared_ptr<MatrixFloor> data, int nextFloor) {
    isOpen_ = true;
    confCurrentStage = &stage;
    IsEventMatrix = stage.stage >= ConfigMatrixGameModeRecord::kFirstEventStage;
    UpdatePlayerStrength();
    const int floor = initFromStart ? 0 : nextFloor > 0 ? nextFloor : PlayerMatrix()->CurrentFloorNumber();
    isFinalFloor = stage.IsFinalFloor(floor);
    GameAnalytic::EventMatrixEnterFloor(Me().Statistic.Stage, floor);

    const Ref<MatrixGameManager> self = this;
    UIManager::Instance().ShowFadeUI(
        Translate("UI_FLOOR_NAME", floor + 1),
        [self, &stage, initFromStart, data = std::move(data), floor] {
            const auto run = PlayerMatrix();
            if (!self || !run) return;
            // Closes the dialogs that led here only now, because a picture covers the screen.
            using enum UIDialogName;
            for (const UIDialogName door : {PopupMatrixStageInfo, PopupEventMatrix, PopupEvents})
                UIManager::Instance().HideDialog(door);
            if (const auto arena = ArenaManager::Instance()) arena->LoadMapByArenaId(stage.mapId);
            if (initFromStart) {
                run->InitMatrixStagexFloor(stage, floor, data);
            } else {
                run->currentStageFloor = std::make_shared<StageFloor>(StageFloor{stage.stage, floor});
                run->InitMatrixFloor(stage, data);
            }
            self->matrixBoard->SetupMatrixBoard(stage);
            Messages::Send(MessageType::OnSetupMatrixGameSuccess);
            AudioCassette::Change("Music_Tower_Menu", 1);
            self->ShowBoard();
        },
        [self, &stage] {
            Messages::Send(News::OnMatrixDoneUpdateplayerFloor);
            // If the last chest was taken on an earlier adventure, there is nothing left to do on its floor.
            constexpr float kFadesIn = 1.5f;
            if (self && RunOrEmpty().IsAtTheEnd(stage)) After(kFadesIn, self, [] { ShowCompleted(); });
        });
}

void MatrixGameManager::OnMatrixEnterGateOpened(const MatrixInteractTileResponse& answer) {
    if (isFinalFloor) return ShowCompleted();
    SetupMatrixGame(*confCurrentStage, false, answer.nextFloorData, answer.nextFloor);
}

// --- The board and what takes its place

void MatrixGameManager::ShowBoard() {
    matrixBoard->SetActiveMatrixBoard(true);
    Messages::Send(MessageType::ShowMenu, false);
    OpenDialog(UIDialogName::PopupMatrixGame);
}
void MatrixGameManager::HideBoard() {
    FlushBoard();
    matrixBoard->SetActiveMatrixBoard(false);
}

void MatrixGameManager::OnCloseMatrixGameSuccess() {
    HideBoard();
    isOpen_ = false;
}
void MatrixGameManager::OnShowPopupSetupTeam(GameMode mode) {
    if (mode != GameMode::MATRIX) return;
    HideBoard();
    UIManager::Instance().HideDialog(UIDialogName::PopupMatrixGame);
}
void MatrixGameManager::OnClosePopupSetupTeam(GameMode mode) {
    if (mode == GameMode::MATRIX && isOpen_) ShowBoard();
}
void MatrixGameManager::OnResetGame(const ResetParam& battle) {
    if (battle.gameMode != GameMode::MATRIX) isOpen_ = false;  // the player has gone to the menu
    if (!isOpen_) return;
    ShowBoard();
    AudioCassette::Change("Music_Tower_Menu", 1);
}

}  // namespace talvenor
