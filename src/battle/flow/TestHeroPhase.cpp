// The battle of the sandbox: it begins like any other, but only the hero that is tried has skills, nobody
// counts the time, and nothing is recorded.

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/AssassinJumps.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/InvisibleMaterials.h"
#include "battle/replay/ReplayManager.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/FlowInitSkill.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "foundation/MessageType.h"
#include "heroes/signatures/SignatureManager.h"
#include "heroes/test_hero/TestHeroManager.h"

namespace talvenor {

Ref<BaseCharacter> GameManager::StartTestHeroPhase(const TestHeroParam& param) {
    using Sandbox = TestHeroManager;
    Messages::Send(MessageType::OnPrepareTestHeroPhase);
    gamePhase_ = GamePhase::PREPARE;
    if (ReplayManager::IsPlayBack()) return nullptr;
    PrepareClock();
    const Ref<BaseCharacter> hero = Sandbox::loadTestHeroPlayerTeamCharacter(param.playerHero);
    testHeroAllyCachingForTestSonata.clear();
    for (const TestHeroData& ally : param.supportHeroes)
        testHeroAllyCachingForTestSonata.push_back(Sandbox::loadTestHeroPlayerTeamCharacter(ally));
    for (const TestHeroData& enemy : param.enemyHeroes) Sandbox::loadTestHeroEnemyTeamCharacter(enemy);
    for (const Ref<AIController>& unit : heroesManager->listHeroOnBoard)
        if (unit) SetUp(*unit, true);
    return hero;
}

void GameManager::GetReadyToTest() {
    TakeCells();
    for (const Ref<AIController>& unit : heroesManager->listHeroOnBoard)
        if (unit && unit->hudController) unit->hudController->SetActiveByGamePhase(GamePhase::BATTLE);
    JoinForces();
    ShieldManager::Instance().InitCharacters_();
    AssassinJumps::StartInSandbox(*this);
}

void GameManager::BeginTest() {
    using Sandbox = TestHeroManager;
    const ChessManager::Units units = heroesManager->listUnitOnBoard;
    for (const Ref<AIController>& controller : units) {
        if (!controller) continue;
        controller->aIBehavior->Init();
        const Ref<BaseCharacter> unit = controller->Character();
        if (!controller->IsPlayer()) {
            if (Sandbox::setupState->isEnableEnemySkill) FlowInitSkill::InitSkill(unit, unit->level);
            continue;
        }
        Sandbox::setupState->SetupCallBackOnDead(unit);
        if (!Sandbox::currentHeroCharacter || Sandbox::currentHeroCharacter->Id() != unit->Id()) continue;
        FlowInitSkill::InitSkill(unit, unit->level);
        if (Sandbox::isTestingSignature)
            SignatureManager::Instance().Set(unit, Sandbox::playerSignatureLevel);
    }
    gamePhase_ = GamePhase::BATTLE;
    Messages::Send(MessageType::OnBattleTestHeroPhase);
    Messages::Send(MessageType::OnBattlePhaseInitialized);
    InvisibleAssasin->Reset();
}

}  // namespace talvenor
