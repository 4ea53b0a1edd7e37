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

/// Leads every battle through its phases: both sides walk in, fight until one has fallen or the time is up,
/// and the board is cleared for the next.
///
///     UnitLoader::LoadEnemyFromCampaignStage(305);        both sides stand on the board
///     GameManager::instance->BeginPreparation();          and the battle runs its course
///
/// In three sources: GameManager.cpp (phases and countdown), flow/BattleStart.cpp, flow/BattleEnd.cpp (the
/// end, and what comes after it).
class GameManager : public Component {
public:
    static inline Ref<GameManager> instance;  // of the loaded battlefield

    /// The player's stage in the campaign; before the login, its first one.
    static int GetCurrentStageId();

    // --- The battle that is set up, fought or watched
    BattleSetup setup;  // what is fought, and by whom
    BattleResult battleResult = BattleResult::NONE;
    bool isEndGame = false;                          // the fight is over, and the board not yet cleared
    int timeBattle = 90;                             // seconds until it is lost; effects last 99 at most
    int intCountdown = timeBattle;                   // seconds left
    bool IsCooldown = false;                         // the countdown runs
    int OldStage = 0, NextStage = 0;                 // campaign stage before and after the battle
    std::shared_ptr<PFBattleLogInfo> LastBattleLog;  // null until the battle is over
    const ConfigCampaignChapterRecord* confCampaign = nullptr;  // the stage that is fought
    const ConfigTowerRecord* confTower = nullptr;
    std::unique_ptr<TeamBattles> teamBattles;  // of a tournament, or of an attack on a castle
    int64_t clanWarBattleId = 0;               // the server's id of it
    int trialAscensionJustCompletedFloor = 0;  // kept until the trail's screen has shown it
    BossUpStatInit bossUpStat;                 // of the mystery boss, if there is one
    float speedMoveToFormation = 3;
    bool usingSpeedX2 = false;  // the player wants double speed, and may have it

    bool isReplay = false;  // a recording is played: nobody fights, and no server hears of it
    BattleResult ReplayResult = BattleResult::NONE;  // how that battle ended

    Ref<ChessBoardHexagon> chessBoard;
    std::unique_ptr<ChessManager> heroesManager;
    std::unique_ptr<InvisibleMaterials> InvisibleAssasin;  // hides assassins while they sneak up

    GameManager();
    ~GameManager() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    // --- Phases
    /// True until the board is cleared, so also during a replay and while the result is shown.
    static bool IsInBattle() { return instance && instance->gamePhase_ != GamePhase::NONE; }
    GamePhase gamePhase() const { return gamePhase_; }
    bool IsPreparePhase() const { return gamePhase_ == GamePhase::PREPARE; }
    bool IsBattlePhase() const { return gamePhase_ == GamePhase::BATTLE; }
    /// Enters a phase and tells everybody before it returns. If that phase is already the current one, it
    /// only sets the result.
    void ChangeGamePhase(GamePhase phase, BattleResult result);
    /// Ends the fight, maybe in the middle of a blow: the result is set at once, and HP no longer change.
    /// OnEndBattle follows when the current step is complete.
    void Decide(BattleResult result);
    bool IsDecided() const { return gamePhase_ == GamePhase::END && !isEndGame; }
    /// Begins a battle between the units on the board, with their walk-in.
    void BeginPreparation();
    /// Begins a battle without the walk-in: all fight at once, from where they stand.
    void StartBattle();
    /// Begins the battle in which the player tries a hero, and returns that hero. It goes on until somebody
    /// resets it (flow/TestHeroPhase.cpp).
    Ref<BaseCharacter> StartTestHeroPhase(const TestHeroParam& param);
    /// Steps fought so far.
    int Steps() const { return steps_; }
    int TimeElapsed() const { return timeBattle - intCountdown; }

    // --- After a battle (flow/BattleEnd.cpp)
    /// Opens the dialogs that lead to the battles of a mode, if there are any.
    static void ShowWayBack(GameMode mode);
    /// Clears the board and goes back to the menu, or to the screen of the mode.
    void ResetGame() { ResetGame(setup.gameMode); }
    /// Clears the board and opens the screen of another mode, or of none with NONE.
    void ResetGame(GameMode wayBack);
    /// Abandons the battle at any moment, without a result for the server.
    void ForceGotoMainMenu();
    /// Opens the team set-up for the same battle again, or plays the same replay again.
    void RetryGame();
    /// Begins the battle between the next teams of both sides.
    void ResetToNextTeamBattle(int team);
    /// Plays the battle that was recorded or downloaded last, and shows `result` at its end.
    void ReplayGame(BattleSetup fought, BattleResult result);

private:
    void DoUpdate(float deltaTime);
    void DoCountdown();

    // flow/BattleStart.cpp, in this order
    void PrepareClock();
    void OnPreparePhase();
    void SetUp(AIController& unit, bool isHelped);
    void WalkIn();
    void GetReady();
    void TakeCells();
    void JoinForces();
    void BeginFight();

    // flow/TestHeroPhase.cpp
    void GetReadyToTest();
    void BeginTest();

    // flow/BattleEnd.cpp
    void OnEndBattle();
    void OnEndReplay();
    void ClearBattle();
    void OnRetryGame() { RetryGame(); }

    GamePhase gamePhase_ = GamePhase::NONE;
    int steps_ = 0;          // of the fight
    int preparedSteps_ = 0;  // of the preparation
};

}  // namespace talvenor
