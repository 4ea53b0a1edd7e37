// The battle in which the player tries a hero. It begins like any other, but has no time limit, and isn't
// recorded. As a rule, neither side has synergies of races and classes.

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/AssassinJumps.h"
#include "battle/presentation/InvisibleMaterials.h"
#include "battle/replay/ReplayManager.h"
#include "battle/services/ShieldManager.h"
#include "battle/synergies/RaceClassBuffGiver.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "heroes/test_hero/TestHeroUnits.h"

namespace talvenor {

Ref<BaseCharacter> GameManager::StartTestHeroPhase(const TestHeroParam& param) {
    Messages::Send(MessageType::OnPrepareTestHeroPhase);
    gamePhase_ = GamePhase::PREPARE;
    if (ReplayManager::IsPlayBack()) return nullptr;
    PrepareClock();
    const Ref<BaseCharacter> hero = TestHeroUnits::Load(param);
    for (const Ref<AIController>& unit : heroesManager->listHeroOnBoard)
        if (unit) SetUp(*unit, true);
    return hero;
}

void GameManager::PrepareUnitsInSandbox() {
    PlaceUnitsOnCells();
    RaceClassBuffGiver& synergies = RaceClassBuffGiver::Instance();
    synergies.IsDisable = !TestHeroUnits::HaveSynergies();
    ApplySynergies();
    synergies.IsDisable = false;
    ShieldManager::Instance().InitCharacters_();
    AssassinJumps::StartInSandbox(*this);
}

void GameManager::BeginTest() {
    const ChessManager::Units units = heroesManager->listUnitOnBoard;
    for (const Ref<AIController>& unit : units)
        if (unit) unit->aIBehavior->Init();
    gamePhase_ = GamePhase::BATTLE;
    TestHeroUnits::BeginFight();
    Messages::Send(MessageType::OnBattleTestHeroPhase);
    Messages::Send(MessageType::OnBattlePhaseInitialized);
    InvisibleAssasin->Reset();
}

}  // namespace talvenor
