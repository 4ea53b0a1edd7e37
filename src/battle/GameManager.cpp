#include "battle/GameManager.h"

#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
#include "battle/flow/TeamBattles.h"
#include "battle/presentation/InvisibleMaterials.h"
#include "battle/replay/ReplayManager.h"
#include "data/Me.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scenes.h"
#include "foundation/MessageType.h"
#include "foundation/Timer.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

static constexpr int kStepsInASecond = 60;

GameManager::GameManager()
    : teamBattles(std::make_unique<TeamBattles>()),
      InvisibleAssasin(std::make_unique<InvisibleMaterials>()) {}
GameManager::~GameManager() = default;

void GameManager::OnCreated() {
    instance = this;
    setup = {};  // nothing is set up on a new battlefield
    if (!chessBoard) chessBoard = Scenes::Find<ChessBoardHexagon>();
    chessBoard->InitOnStart(this);
    chessBoard->Subscribe();
    heroesManager = std::make_unique<ChessManager>(this);
    heroesManager->InitializedOnStart();
    Messages::Listen<&GameManager::OnRetryGame>(MessageType::OnRetryGame, this);

    constexpr int kLastSlowStage = 216;
    usingSpeedX2 = Preferences::GetInt("X2Speed") == 1 && GetCurrentStageId() > kLastSlowStage;
    FormationStore::Instance().InitPlayerFormation();
    if (PlayerMe()) GameAnalytic::UserStageProperty(std::to_string(GetCurrentStageId()));
}

void GameManager::OnEnabled() { Timer::Follow<&GameManager::DoUpdate>(this); }
void GameManager::OnDisabled() { Timer::Leave<&GameManager::DoUpdate>(this); }

void GameManager::OnDestroyed() {
    heroesManager->Unsubscribe();
    if (chessBoard) chessBoard->UnSubscribe();
}

int GameManager::GetCurrentStageId() {
    const ClientDataPlayer* me = PlayerMe();
    return me ? me->Statistic.Stage : PFStatistic().Stage;
}

void GameManager::ChangeGamePhase(GamePhase phase, BattleResult result) {
    battleResult = result;
    if (gamePhase_ == phase) return;
    gamePhase_ = phase;
    if (phase == GamePhase::PREPARE) {
        OnPreparePhase();
        Messages::Send(MessageType::OnPreparePhase);
    } else if (phase == GamePhase::BATTLE) {
        Messages::Send(MessageType::OnBattlePhase);
        Messages::Send(MessageType::OnBattlePhaseInitialized);
        IsCooldown = true;
    } else if (phase == GamePhase::END) {
        OnEndBattle();
    }
}

void GameManager::Decide(BattleResult result) {
    battleResult = result;
    gamePhase_ = GamePhase::END;
    IsCooldown = false;
    Timer::EndStep([battle = Ref(this)] {
        if (battle && battle->IsDecided()) battle->OnEndBattle();
    });
}

void GameManager::DoUpdate(float deltaTime) {
    constexpr int kWalkIn = 6, kGetReady = 3 * kStepsInASecond, kFight = 4 * kStepsInASecond;
    if (ReplayManager::IsPlayBack()) return;  // which has steps of its own
    if (IsPreparePhase()) {
        ++preparedSteps_;
        if (preparedSteps_ == kWalkIn) WalkIn();
        const bool isSandbox = gameMode == GameMode::TEST_HERO;
        if (preparedSteps_ == kGetReady) isSandbox ? GetReadyToTest() : GetReady();
        if (preparedSteps_ == kFight && isSandbox) return BeginTest();
        if (preparedSteps_ == kFight) {
            if (const auto replay = ReplayManager::Instance()) replay->StartRecord();
            BeginFight();
        }
        return;
    }
    if (!IsBattlePhase()) return;
    ++steps_;
    heroesManager->UpdateOnBattlePhase(deltaTime);
    if (IsCooldown && steps_ % kStepsInASecond == 0) DoCountdown();
}

void GameManager::DoCountdown() {
    --intCountdown;
    Messages::Send(MessageType::OnCooldown, intCountdown, this);
    if (intCountdown > 0) return;
    Decide(BattleResult::LOSE);
}

}  // namespace talvenor
