#include "battle/GameManager.h"

#include "assets/Modeling.h"
#include "assets/audio/AudioCassette.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/FlowInitSkill.h"
#include "battle/synergies/RaceClassBuffGiver.h"
#include "battle/units/AIController.h"
#include "battle/units/BossCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "battle/units/CharacterData.h"
#include "data/ClientDataPlayer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "foundation/GameLayer.h"
#include "foundation/MessageType.h"
#include "foundation/Timer.h"
#include "heroes/signatures/SignatureManager.h"
#include "heroes/team_setup/BattleHeroInfo.h"

namespace talvenor {

static constexpr int kStepsInASecond = 60;

GameManager::GameManager() = default;
GameManager::~GameManager() = default;

void GameManager::OnCreated() {
    instance = this;
    if (!chessBoard) chessBoard = Scenes::Find<ChessBoardHexagon>();
    chessBoard->InitOnStart(this);
    chessBoard->Subscribe();
    heroesManager = std::make_unique<ChessManager>(this);
    heroesManager->InitializedOnStart();
}

void GameManager::OnEnabled() { Timer::Follow<&GameManager::DoUpdate>(this); }
void GameManager::OnDisabled() { Timer::Leave<&GameManager::DoUpdate>(this); }

void GameManager::OnDestroyed() {
    heroesManager->Unsubscribe();
    if (chessBoard) chessBoard->UnSubscribe();
}

int GameManager::GetCurrentStageId() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    return me ? me->Statistic.Stage : PFStatistic().Stage;
}

Ref<AIController> GameManager::LoadAIController(const BattleHeroInfo& hero, std::string_view tag) {
    const bool isPlayer = tag == "Player";
    auto data = std::make_shared<CharacterData>(hero.id);
    Ref<SceneObject> object = Modeling::LoadPrefab(
        data->Path(), isPlayer ? BoardGeometryHexagon::DIR_UP : BoardGeometryHexagon::DIR_DOWN, tag);
    object->SetLayerOfAll(GameLayer::Character);
    AIController& controller = object->GetOrAdd<AIController>();
    BaseCharacter& unit = *controller.Character();
    unit.SetId(hero.id);
    unit.InstanceId = std::string(std::string_view(hero.instanceId));
    unit.level = hero.level;
    unit.tier = hero.tier;
    unit.division = hero.division;
    unit.levelStrengthen = hero.levelStrengthen;
    unit.listGearEquipped = hero.listGearEquipped;
    unit.levelSignature = hero.signatureLevel;
    unit.levelTree = hero.levelTree;
    unit.skinId = hero.skinId;
    controller.Init(this, data);
    controller.idxFormation = hero.idx;

    const auto& formation =
        isPlayer ? ChessBoardHexagon::PLAYER_FORMATION : ChessBoardHexagon::ENEMY_FORMATION;
    const Vector2Int cell = formation.at(hero.idx);
    chessBoard->SetPiece(object, cell);
    object->transform.SetPosition(BoardGeometryHexagon::KPointFromGrid(cell));
    heroesManager->listHeroOnBoard.push_back(&controller);
    return &controller;
}

void GameManager::Announce(GamePhase phase) {
    gamePhase_ = phase;
    if (phase == GamePhase::PREPARE) AudioCassette::Change("music_battle", 3);
    if (phase == GamePhase::END) AudioCassette::ChangeAfterBattle(gameMode, 1);
    if (phase == GamePhase::PREPARE) Messages::Send(MessageType::OnPreparePhase);
    if (phase == GamePhase::BATTLE) Messages::Send(MessageType::OnBattlePhase);
    if (phase == GamePhase::END) Messages::Send(MessageType::OnEndBattle, battleResult);
}

void GameManager::StartBattle() {
    battleResult = BattleResult::NONE;
    isEndGame = false;
    steps_ = 0;
    intCountdown = timeBattle;
    AbilityManager::Instance().ClearAll();
    Announce(GamePhase::PREPARE);
    chessBoard->InitOnBattlePhase();
    Timer::RestartBattleTime();
    heroesManager->InitOnBattlePhase();
    RaceClassBuffGiver& synergies = RaceClassBuffGiver::Instance();
    synergies.Recalculate();
    synergies.ShowEffect();
    synergies.InitBattle();
    Announce(GamePhase::BATTLE);
    IsCooldown = true;
    ShieldManager::Instance().InitCharacters_();
    const ChessManager::Units units = heroesManager->listUnitOnBoard;
    for (const Ref<AIController>& controller : units) {
        if (!controller) continue;
        Ref<BaseCharacter> unit = controller->Character();
        if (unit->IsMysteryBoss || unit.As<BossCharacter>()) {
            FlowInitSkill::InitBossSkill(unit);
        } else {
            FlowInitSkill::InitSkill(unit, unit->level);
        }
    }
    SignatureManager::Instance().Set(units);
}

void GameManager::DoUpdate(float deltaTime) {
    if (isEndGame || !IsBattlePhase()) return;
    ++steps_;
    heroesManager->UpdateOnBattlePhase(deltaTime);
    if (IsCooldown && steps_ % kStepsInASecond == 0) CountDown();
}

void GameManager::CountDown() {
    --intCountdown;
    Messages::Send(MessageType::OnCooldown, intCountdown, this);
    if (intCountdown > 0) return;
    IsCooldown = false;
    EndBattle(BattleResult::LOSE);
}

void GameManager::EndBattle(BattleResult result) {
    if (isEndGame) return;
    isEndGame = true;
    IsCooldown = false;
    battleResult = result;
    gamePhase_ = GamePhase::END;
    SignatureManager::Instance().EndBattle();
    AbilityManager::Instance().ClearAll();  // nobody burns on
    const bool isWon = result == BattleResult::WIN;
    for (const Ref<AIController>& unit : heroesManager->listHeroOnBoard) {
        if (!unit) continue;
        if (!unit->Character()->IsDied() && unit->IsPlayer() == isWon) unit->Character()->OnVictory();
        unit->UnSubcribe();
    }
    CCharacterManager::Instance().Clear();
    Announce(GamePhase::END);
}

}  // namespace talvenor
