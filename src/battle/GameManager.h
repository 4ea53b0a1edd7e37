#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "battle/BattleSetup.h"
#include "battle/GamePhase.h"
#include "battle/flow/BossUpStatInit.h"
#include "engine/scene/Component.h"
#include "model/battle/BattleResult.h"

namespace talvenor {

class ChessBoardHexagon;
class ChessManager;
class InvisibleMaterials;
class AIController;
class BaseCharacter;
struct ConfigCampaignChapterRecord;
struct ConfigTowerRecord;
struct PFBattleLogInfo;
struct TeamBattles;
struct TestHeroParam;

/// Leads a battle through its phases: the units walk in and fight until one side has fallen or the time is
/// up. Then the board is cleared for the next battle.
///
///     UnitLoader::LoadEnemyFromCampaignStage(305);        puts the stage's enemies on the board
///     GameManager::instance->BeginPreparation();          and the battle runs its course
///
/// The code is in four files: GameManager.cpp (phases and countdown), flow/BattleStart.cpp,
/// flow/BattleEnd.cpp (the end, and what comes after it), and flow/TestHeroPhase.cpp.
class GameManager : public Component {
public:
    static inline Ref<GameManager> instance;  // of the loaded battlefield

    /// Returns the player's stage in the campaign, or the first stage before the login.
    static int GetCurrentStageId();

    // --- The battle that is set up, fought or watched
    BattleSetup setup;  // what is fought, and by whom
    BattleResult battleResult = BattleResult::NONE;
    bool isEndGame = false;                          // the fight is over, but the board not yet cleared
    int timeBattle = 90;                             // time limit; some lasting effects end after 99 s
    int intCountdown = timeBattle;                   // seconds left
    bool IsCooldown = false;                         // the countdown runs
    int OldStage = 0, NextStage = 0;                 // stage before and after the last campaign battle
    std::shared_ptr<PFBattleLogInfo> LastBattleLog;  // of a battle that is over or replayed
    const ConfigCampaignChapterRecord* confCampaign = nullptr;  // the campaign stage that is fought or next
    const ConfigTowerRecord* confTower = nullptr;
    std::unique_ptr<TeamBattles> teamBattles;  // the match, in a tournament or an attack on a castle
    int64_t clanWarBattleId = 0;               // the server's id of a battle in a clan war
    int trialAscensionJustCompletedFloor = 0;  // kept until the trail's screen has shown it
    BossUpStatInit bossUpStat;                 // of the mystery boss, if there is one
    float speedMoveToFormation = 3;
    bool usingSpeedX2 = false;  // the player has turned on double speed

    bool isReplay = false;  // a recording is played: no unit fights, and no server is told
    BattleResult ReplayResult = BattleResult::NONE;  // how the recorded battle ended

    Ref<ChessBoardHexagon> chessBoard;
    std::unique_ptr<ChessManager> heroesManager;
    std::unique_ptr<InvisibleMaterials> InvisibleAssasin;  // the look of assassins that sneak up

    GameManager();
    ~GameManager() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    // --- Phases
    /// Returns true from the preparation until the board is cleared, and during a replay.
    static bool IsInBattle() { return instance && instance->gamePhase_ != GamePhase::NONE; }
    GamePhase gamePhase() const { return gamePhase_; }
    bool IsPreparePhase() const { return gamePhase_ == GamePhase::PREPARE; }
    bool IsBattlePhase() const { return gamePhase_ == GamePhase::BATTLE; }
    /// Enters a phase, and calls all listeners before it returns. If that phase is already the current one,
    /// it only sets the result.
    void ChangeGamePhase(GamePhase phase, BattleResult result);
    /// Ends the fight, maybe in the middle of an attack, so HP no longer change. OnEndBattle follows when the
    /// current step is complete.
    void Decide(BattleResult result);
    bool IsDecided() const { return gamePhase_ == GamePhase::END && !isEndGame; }
    /// Begins a battle between the units on the board, with their walk-in.
    void BeginPreparation();
    /// Begins a battle without the walk-in: all units fight at once, from where they stand.
    void StartBattle();
    /// Begins the battle in which the player tries a hero, and returns that hero. The battle has no end of
    /// its own (flow/TestHeroPhase.cpp).
    Ref<BaseCharacter> StartTestHeroPhase(const TestHeroParam& param);
    /// Returns the number of steps fought so far.
    int Steps() const { return steps_; }
    int TimeElapsed() const { return timeBattle - intCountdown; }

    // --- Defined in flow/BattleEnd.cpp
    /// Opens the dialogs that lead to the battles of a mode, if there are any.
    static void OpenReturnDialogs(GameMode mode);
    /// Clears the board and goes back to the menu, or to the screen of the mode.
    void ResetGame() { ResetGame(setup.gameMode); }
    /// Clears the board and goes back to the screen of this mode, or to the menu if it has none.
    void ResetGame(GameMode returnMode);
    /// Leaves the battle at any moment, without reporting a result.
    void ForceGotoMainMenu();
    /// Opens the team set-up for the same battle again, or plays the same replay again.
    void RetryGame();
    /// Clears the board. If the player is fighting a match, also begins the battle between the next teams of
    /// both sides.
    void ResetToNextTeamBattle(int team);
    /// Plays the battle that was recorded or downloaded last. `result` tells how it ended.
    void ReplayGame(BattleSetup fought, BattleResult result);

private:
    void DoUpdate(float deltaTime);
    void DoCountdown();

    // flow/BattleStart.cpp, in this order
    void PrepareClock();
    void OnPreparePhase();
    void SetUp(AIController& unit, bool isHelped);
    void WalkIn();
    void PrepareUnits();
    void PlaceUnitsOnCells();
    void ApplySynergies();
    void BeginFight();

    // flow/TestHeroPhase.cpp
    void PrepareUnitsInSandbox();
    void BeginTest();

    // flow/BattleEnd.cpp
    void OnEndBattle();
    void OnEndReplay();
    void ClearBattle();
    void OnRetryGame() { RetryGame(); }

    GamePhase gamePhase_ = GamePhase::NONE;
    int steps_ = 0;          // steps of the fight so far
    int preparedSteps_ = 0;  // steps of the preparation so far
};

}  // namespace talvenor
