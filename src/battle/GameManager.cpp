#include "battle/GameManager.h"

#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/SavedFormations.h"
#include "battle/flow/TeamBattles.h"
#include "battle/presentation/InvisibleMaterials.h"
#include "battle/replay/ReplayManager.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scenes.h"
#include "foundation/PlayerPrefKeys.h"
#include "foundation/Timer.h"
#include "model/data/TeamRecords.h"
#include "model/net/messages/FormationMessages.h"
#include "model/rules/GameFormula.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

static constexpr int kStepsInASecond = 60;

GameManager::GameManager()
    : teamBattles(std::make_unique<TeamBattles>()),
      InvisibleAssasin(std::make_unique<InvisibleMaterials>()) {}
GameManager::~GameManager() = default;

/// Updates the power of the player's arena team on the server, because its heroes may have grown since the
/// team was saved. Other players see this number when they choose an opponent.
static void UpdateArenaTeamPower() {
    const ClientDataPlayer& me = Me();
    const auto& saved = me.Data.KeyFormation.arena;
    if (!saved || saved->defFormation.IsNull()) return;
    for (const auto& [slot, id] : saved->defFormation)
        if (!me.Inventory.FindFromInstanceId(id)) LogError("Cannot find hero with instanceId = {}", id);
    int power = 0;
    for (const auto& [slot, hero] : SavedFormations::Of(TeamName{GameMode::ARENA, true}))
        if (const auto info = me.GetBattleHeroInfo(hero.instanceId, GameMode::ARENA))
            power += GameFormula::GetHeroPowerRating(*info);
    if (power != me.Statistic.PowerArena)
        ServerAPINetwork::Tell(
            UpdateFormationPowerRatingRequest{.gameMode = GameMode::ARENA, .powerRating = power});
}

void GameManager::OnCreated() {
    instance = this;
    if (!chessBoard) chessBoard = Scenes::Find<ChessBoardHexagon>();
    chessBoard->InitOnStart(this);
    chessBoard->Subscribe();
    heroesManager = std::make_unique<ChessManager>(this);
    Messages::Listen<&GameManager::OnRetryGame>(MessageType::OnRetryGame, this);

    // MainGameUI turns it off while it is locked.
    usingSpeedX2 = Preferences::GetInt(PlayerPrefKeys::X2Speed) == 1;
    if (!PlayerMe()) return;
    UpdateArenaTeamPower();
    GameAnalytic::UserStageProperty(std::to_string(GetCurrentStageId()));
}

void GameManager::OnEnabled() { Timer::Follow<&GameManager::DoUpdate>(this); }
void GameManager::OnDisabled() { Timer::Leave<&GameManager::DoUpdate>(this); }

void GameManager::OnDestroyed() {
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
    if (ReplayManager::IsPlayBack()) return;  // the recording has steps of its own
    if (IsPreparePhase()) {
        ++preparedSteps_;
        if (preparedSteps_ == kWalkIn) WalkIn();
        const bool isSandbox = BattleMode::Of(setup.gameMode).isSandbox;
        if (preparedSteps_ == kGetReady) isSandbox ? PrepareUnitsInSandbox() : PrepareUnits();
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
    Messages::Send(MessageType::OnCooldown, intCountdown);
    if (intCountdown > 0) return;
    Decide(BattleResult::LOSE);
}

}  // namespace talvenor
