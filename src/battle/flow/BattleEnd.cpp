// How a battle ends, and how the board is cleared for what comes next.

#include <algorithm>

#include "assets/audio/AudioCassette.h"
#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/PopupResultParam.h"
#include "battle/flow/TeamBattles.h"
#include "battle/flow/UnitLoader.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/EffectManager.h"
#include "battle/presentation/InvisibleMaterials.h"
#include "battle/replay/ReplayManager.h"
#include "battle/skills/AbilityManager.h"
#include "battle/units/AIController.h"
#include "battle/units/CCharacterManager.h"
#include "battle/units/CharacterMovement.h"
#include "engine/core/Pooled.h"
#include "engine/time/After.h"
#include "foundation/GameSpeed.h"
#include "foundation/SceneName.h"
#include "foundation/Timer.h"
#include "heroes/signatures/SignatureManager.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"
#include "ui/UIDialog.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

/// The result of the battle that the player has fought just before a replay. After a replay from the menu,
/// such as that of an old defeat, it is NONE.
static BattleResult resultBeforeReplay = BattleResult::NONE;

/// Lets a unit cheer if its side has won. Beaten units of the player fall down.
static void PlayFinalAnimation(AIController& unit, bool isWon) {
    BaseCharacter& character = *unit.Character();
    if (character.IsDied() || (unit.IsPlayer() && !isWon)) {
        if (const auto animation = unit.CharAnimator()) animation->ForceAnimDead();
        if (unit.hudController) unit.hudController->Hide();  // units that lost by time still have a bar
    } else if (unit.IsPlayer() == isWon) {
        character.OnVictory();
    }
}

/// Lets a unit down to the ground, because the leap or throw that it was in has ended with the battle.
static Routine Land(Ref<AIController> unit) {
    constexpr float kSpeed = 12;
    while (unit && unit->GetTransform().Position().y > 0) {
        Vector3 place = unit->GetTransform().Position();
        place.y = std::max(0.0f, place.y - kSpeed * AbilityManager::DELTATIME());
        unit->GetTransform().SetPosition(place);
        co_await NextStep();
    }
}

void GameManager::OnEndBattle() {
    if (battleResult == BattleResult::NONE) battleResult = BattleResult::LOSE;
    const BattleModeTraits& mode = BattleMode::Of(setup.gameMode);
    if (mode.HasBoss()) battleResult = BattleResult::WIN;  // only the damage counts
    if (isReplay) battleResult = ReplayResult;
    isEndGame = true;
    IsCooldown = false;
    AudioCassette::Change(mode.menuMusic, 1);
    SignatureManager::Instance().EndBattle();
    AbilityManager::Instance().ClearAll();  // ends burns and everything else that lasts

    const bool isWon = battleResult == BattleResult::WIN;
    for (const Ref<AIController>& unit : heroesManager->listHeroOnBoard) {
        if (!unit) continue;
        if (!isReplay) PlayFinalAnimation(*unit, isWon);  // a recording shows the poses of its own battle
        unit->UnSubcribe();
        unit->Character()->DoIgnoreAllDamage(MakePooled<CCConst_>(0.0f, true), unit);
        if (unit->IsEnabledAndShown()) unit->Run(Land(unit));
    }
    CCharacterManager::Instance().Clear();
    if (isReplay) {
        OnEndReplay();
    } else if (const auto replay = ReplayManager::Instance()) {
        replay->EndReplay(battleResult);
    }
    Messages::Send(MessageType::OnEndBattle, battleResult);
}

void GameManager::OnEndReplay() {
    GameSpeed::Instance().SetPaused(false);
    constexpr float kLastLook = 0.5f;
    After(kLastLook, this, [this] {
        if (setup.gameMode == GameMode::GRAND_TOURNAMENT) return ResetGame();
        if (PlatformUtils::IsHeadless()) return;
        OpenDialog(UIDialogName::PopupResult, PopupResultParam{.result = battleResult,
                                                               .gameMode = setup.gameMode,
                                                               .oldStage = OldStage,
                                                               .currentStage = NextStage});
    });
}

/// Clears what has to be cleared on every way out of a battle. The units on the board are left to the caller.
void GameManager::ClearBattle() {
    isEndGame = IsCooldown = false;
    CancelStepsOf(this);
    gamePhase_ = GamePhase::NONE;
    battleResult = BattleResult::NONE;
    intCountdown = timeBattle;
    SignatureManager::Instance().listSignatureAfterStart.clear();
    AbilityManager::Instance().ClearAll();
    CCharacterManager::Instance().Clear();
    InvisibleAssasin->Reset();
    EffectManager::ClearAllSkillEffect();
    chessBoard->ResetMap();
    for (const Ref<AIController>& unit : heroesManager->listHeroOnBoard)
        if (unit) unit->CharacterMovement()->StopRoutines();
    constexpr float kUsualSpeed = 60;
    Timer::SetTimeUpdate(kUsualSpeed);
}

static void ForgetReplay() {
    if (const auto replay = ReplayManager::Instance()) replay->ClearData();
}

/// Opens the dialogs without fading them in, or else the battlefield would shine through.
void GameManager::OpenReturnDialogs(GameMode mode) {
    if (PlatformUtils::IsHeadless()) return;
    for (UIDialogName name : BattleMode::Of(mode).returnDialogs) {
        OpenDialog(name);
        if (const auto page = UIDialogManager::Instance().GetDialogShownByDialogName(name))
            page->CanvasAlpha(1);
    }
}

void GameManager::ResetGame(GameMode returnMode) {
    const ResetParam reset{returnMode, isReplay ? resultBeforeReplay : battleResult};
    if (returnMode == GameMode::CAMPAIGN)
        confCampaign = GameConfigManager::configCampaignChapter->GetConfigById(GetCurrentStageId());
    ClearBattle();
    ForgetReplay();
    if (std::exchange(isReplay, false)) heroesManager->ClearAll();  // units of a replay are no longer needed
    teamBattles->ClearResults();
    heroesManager->Reset(returnMode);
    LastBattleLog = nullptr;
    Messages::Send(MessageType::OnResetGame, reset);
    OpenReturnDialogs(returnMode);
}

void GameManager::ForceGotoMainMenu() {
    GameSpeed::Instance().SetPaused(false);
    battleResult = BattleResult::NONE;
    ResetGame();
}

void GameManager::RetryGame() {
    if (isReplay) return ReplayGame(setup, ReplayResult);
    // The player may leave the team set-up for the menu. At the end of a battle, the music already changes.
    if (!isEndGame) AudioCassette::Change(BattleMode::Of(setup.gameMode).menuMusic, 0.5f);
    ClearBattle();
    ForgetReplay();
    LastBattleLog = nullptr;
    heroesManager->ResetHeroFromRetry();
    PopupSetupTeam::Open(setup);
}

void GameManager::ResetToNextTeamBattle(int team) {
    ClearBattle();
    ForgetReplay();
    LastBattleLog = nullptr;
    Messages::Send(MessageType::OnCooldown, intCountdown);
    heroesManager->Reset(setup.gameMode);
    if (SceneName::IsServerScene()) return;  // the server has both teams, and puts them on the board itself
    if (setup.gameMode != GameMode::CASTLE_LORD && setup.gameMode != GameMode::TOURNAMENT) return;
    if (setup.gameMode == GameMode::CASTLE_LORD)
        UnitLoader::LoadEnemyFromList(setup.opponentCastleDefenseList.Get(team));
    else if (team < setup.opponentTeam.Count())
        UnitLoader::LoadEnemyFromList(setup.opponentTeam[team]);
    setup.team = team;
    UnitLoader::LoadPlayerHeroes(setup, false);
    BeginPreparation();
}

void GameManager::ReplayGame(BattleSetup fought, BattleResult result) {
    setup = std::move(fought);
    Messages::Send(MessageType::OnStartReplay);
    ReplayManager::Instance()->BeginPlayBack();
    if (!isReplay) resultBeforeReplay = battleResult;
    const auto log = LastBattleLog;  // of the battle that is replayed
    ClearBattle();
    LastBattleLog = log;
    heroesManager->ClearAll();
    gamePhase_ = GamePhase::BATTLE;
    isReplay = true;
    ReplayResult = result;  // what the player sees at the end of the replay
    AudioCassette::ChangeBattle();
    Messages::Send(MessageType::OnReplayGame, setup.gameMode);
}

}  // namespace talvenor
