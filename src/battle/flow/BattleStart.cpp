// How a battle begins: the first four seconds after all units have been put on the board.

#include "assets/audio/AudioCassette.h"
#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/Death.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/AssassinJumps.h"
#include "battle/flow/SavedStates.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/InvisibleMaterials.h"
#include "battle/replay/ReplayManager.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/FlowInitSkill.h"
#include "battle/synergies/RaceClassBuffGiver.h"
#include "battle/units/AIController.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CharacterMovement.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"
#include "heroes/elder_tree/ElderTreeManager.h"
#include "heroes/signatures/SignatureManager.h"
#include "items/artifacts/ArtifactManager.h"

namespace talvenor {
namespace {

constexpr float kOutOfSight = 1000;

/// Returns points at equal distances on a straight way from outside the board to a cell.
std::vector<Vector3> WaypointsFromOutside(Vector3 cell, Vector3 ahead) {
    constexpr int kStretches = 6;
    constexpr float kLength = 9;
    std::vector<Vector3> way;
    for (int i = 0; i <= kStretches; ++i)
        way.push_back(cell - ahead * (kLength * static_cast<float>(kStretches - i) / kStretches));
    return way;
}

/// Returns true if the player's heroes weren't on the board before, so that they walk in from outside, too.
bool DoPlayerHeroesWalkIn(GameMode mode) {
    return BattleMode::Of(mode).hasRounds || BattleMode::Of(mode).isSandbox;
}

Vector3 CellOf(const AIController& unit) {
    return BoardGeometryHexagon::KPointFromGrid(const_cast<AIController&>(unit).Character()->GridPoint());
}

}  // namespace

void GameManager::BeginPreparation() {
    gamePhase_ = GamePhase::NONE;  // a preparation that was running ends here
    ChangeGamePhase(GamePhase::PREPARE, BattleResult::NONE);
}

void GameManager::PrepareClock() {
    if (const auto replay = ReplayManager::Instance()) replay->StopPlayBack();
    isReplay = false;
    steps_ = preparedSteps_ = 0;
    isEndGame = IsCooldown = false;
    intCountdown = timeBattle;
    AbilityManager::Instance().ClearAll();
    chessBoard->InitOnBattlePhase();
    Timer::RestartBattleTime();
    AudioCassette::Change("music_battle", 3);
}

void GameManager::OnPreparePhase() {
    PrepareClock();
    constexpr int kFirstWithoutHelp = 300;  // before this stage, heroes begin with fury
    const bool isHelped = GetCurrentStageId() < kFirstWithoutHelp;
    const SavedStates saved(*this);
    const ChessManager::Units units = heroesManager->listHeroOnBoard;
    for (const Ref<AIController>& unit : units) {
        if (!unit) continue;
        SetUp(*unit, isHelped);
        saved.Restore(*unit);
    }
}

void GameManager::SetUp(AIController& unit, bool isHelped) {
    unit.Init(this, nullptr);
    Transform& place = unit.GetTransform();
    if (unit.IsPlayer()) {
        if (isHelped) unit.Character()->SetFury(50);
        unit.Owner().SetActive(true);
    }
    if (!unit.IsPlayer() || DoPlayerHeroesWalkIn(setup.gameMode))
        place.SetPosition(place.Position() - kOutOfSight * place.Forward());
}

void GameManager::WalkIn() {
    for (const Ref<AIController>& unit : heroesManager->listHeroOnBoard) {
        if (!unit || unit->Character()->IsDied()) continue;
        const Vector3 cell = CellOf(*unit);
        const Quaternion facing = BoardGeometryHexagon::FacingOf(unit->IsPlayer());
        CharacterMovement& movement = *unit->CharacterMovement();
        if (!unit->IsPlayer() || DoPlayerHeroesWalkIn(setup.gameMode)) {
            unit->Owner().SetActive(true);
            movement.MoveToPositionOnPreparePhase(WaypointsFromOutside(cell, facing * kForward));
        } else if (Distance(unit->Character()->Position(), cell) > 0.01f) {
            movement.dirAtDesPos = facing;
            movement.MoveTo(cell);
            unit->Character()->OnStartMove(1);
            unit->GetTransform().LookAt(cell);
        } else {
            unit->GetTransform().SetRotation(facing);
        }
    }
}

void GameManager::PrepareUnits() {
    PlaceUnitsOnCells();
    ApplySynergies();
    AssassinJumps::Start(*this);
}

void GameManager::PlaceUnitsOnCells() {
    for (const Ref<AIController>& unit : heroesManager->listHeroOnBoard) {
        if (!unit || unit->Character()->IsDied()) continue;
        unit->GetTransform().SetPosition(CellOf(*unit));
        if (unit->hudController) unit->hudController->SetActiveByGamePhase(GamePhase::BATTLE);
    }
}

/// Registers the units that take part in the fight, and starts the synergies.
void GameManager::ApplySynergies() {
    heroesManager->InitOnBattlePhase();
    Death::_Before.clear();
    RaceClassBuffGiver& synergies = RaceClassBuffGiver::Instance();
    synergies.Recalculate();
    synergies.ShowEffect();
    synergies.InitBattle();
}

void GameManager::BeginFight() {
    ChangeGamePhase(GamePhase::BATTLE, BattleResult::NONE);
    InvisibleAssasin->Reset();
    ShieldManager::Instance().InitCharacters_();
    const ChessManager::Units units = heroesManager->listUnitOnBoard;
    for (const Ref<AIController>& controller : units) {
        if (!controller) continue;
        const Ref<BaseCharacter> unit = controller->Character();
        if (unit->IsMysteryBoss || unit.As<BossCharacter>()) {
            FlowInitSkill::InitBossSkill(unit);
        } else {
            FlowInitSkill::InitSkill(unit, unit->level);
        }
    }
    SignatureManager::Instance().Set(units);
    ArtifactManager::Instance().InitArtifactEffect(units);
    if (IsBattlePhase()) {
        ElderTreeManager::Instance().SetupNode();
        ElderTreeManager::Instance().OnStart();
    }
    // A team may be empty, or all its units may have died already.
    if (Condition::IsEnd(0) || Condition::IsEnd(1)) Condition::End();
}

void GameManager::StartBattle() {
    PrepareClock();
    gamePhase_ = GamePhase::PREPARE;
    Messages::Send(MessageType::OnPreparePhase);
    ApplySynergies();
    BeginFight();
}

}  // namespace talvenor
