// How a battle ends, and how the board is cleared for what comes next.

#include "assets/audio/AudioCassette.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
#include "battle/flow/TeamBattles.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/EffectManager.h"
#include "battle/skills/AbilityManager.h"
#include "battle/units/AIController.h"
#include "battle/units/CCharacterManager.h"
#include "battle/units/CharacterMovement.h"
#include "config/ConfigCampaignChapter.h"
#include "config/GameConfigManager.h"
#include "engine/core/Pooled.h"
#include "engine/time/Clock.h"
#include "foundation/MessageType.h"
#include "foundation/Timer.h"
#include "heroes/signatures/SignatureManager.h"
#include "platform/UICachedDataManager.h"

namespace talvenor {

static bool IsClanBoss(GameMode mode) {
    return mode == GameMode::CLAN_BOSS_KOL || mode == GameMode::CLAN_BOSS_QOD;
}

void GameManager::OnEndBattle() {
    if (battleResult == BattleResult::NONE) battleResult = BattleResult::LOSE;
    if (IsClanBoss(gameMode)) battleResult = BattleResult::WIN;  // only the damage counts
    isEndGame = true;
    IsCooldown = false;
    AudioCassette::ChangeAfterBattle(gameMode, 1);
    SignatureManager::Instance().EndBattle();
    AbilityManager::Instance().ClearAll();  // nobody burns on

    const bool isWon = battleResult == BattleResult::WIN;
    for (const Ref<AIController>& unit : heroesManager->listHeroOnBoard) {
        if (!unit) continue;
        BaseCharacter& character = *unit->Character();
        const auto animation = unit->CharAnimator();
        if (character.IsDied() || (unit->IsPlayer() && !isWon)) {
            if (animation) animation->ForceAnimDead();
        } else if (unit->IsPlayer() == isWon) {
            character.OnVictory();
        }
        unit->UnSubcribe();
        character.DoIgnoreAllDamage(MakePooled<CCConst_>(0.0f, true), unit);
    }
    CCharacterManager::Instance().Clear();
}

/// What all ways out of a battle have in common. Who stands on the board stays for the caller.
void GameManager::ClearBattle() {
    isEndGame = IsCooldown = false;
    gamePhase_ = GamePhase::NONE;
    battleResult = BattleResult::NONE;
    intCountdown = timeBattle;
    LastBattleLog = nullptr;
    SignatureManager::Instance().listSignatureAfterStart.clear();
    AbilityManager::Instance().ClearAll();
    CCharacterManager::Instance().Clear();
    EffectManager::ClearAllSkillEffect();
    chessBoard->ResetMap();
    for (const Ref<AIController>& unit : heroesManager->listHeroOnBoard)
        if (unit) unit->CharacterMovement()->StopRoutines();
    FormationStore& formations = FormationStore::Instance();
    formations.listPlayerBattle = std::make_shared<Formation>(kEmpty);
    formations.listEnemyBattle = std::make_shared<Formation>(kEmpty);
    constexpr float kUsualSpeed = 60;
    Timer::SetTimeUpdate(kUsualSpeed);
}

void GameManager::ResetGame() {
    const ResetParam reset{gameMode, battleResult};
    if (gameMode == GameMode::CAMPAIGN)
        confCampaign = GameConfigManager::configCampaignChapter->GetConfigById(GetCurrentStageId());
    ClearBattle();
    teamBattles->ForgetCourse();
    UICachedDataManager::cachedListCastleBattleLog = kEmpty;
    heroesManager->Reset(gameMode);
    Messages::Send(MessageType::OnResetGame, reset, this);
}

void GameManager::ForceGotoMainMenu() {
    Clock::SetTimeScale(1);
    battleResult = BattleResult::NONE;
    ResetGame();
}

void GameManager::RetryGame() {
    ClearBattle();
    heroesManager->ResetHeroFromRetry();
}

}  // namespace talvenor
