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

    /// Where the player is in the campaign; at its first stage before the login.
    static int GetCurrentStageId();

    // --- The battle that is set up, fought or watched
    BattleSetup setup;  // what, and by whom
    BattleResult battleResult = BattleResult::NONE;
    bool isEndGame = false;                          // until the next reset
    int timeBattle = 90;                             // seconds until it is lost; some effects end after 99
    int intCountdown = timeBattle;                   // those that are left
    bool IsCooldown = false;                         // it is counted down
    int OldStage = 0, NextStage = 0;                 // of the campaign, before and after
    std::shared_ptr<PFBattleLogInfo> LastBattleLog;  // null until the battle is over
    const ConfigCampaignChapterRecord* confCampaign = nullptr;  // the stage that is fought
    const ConfigTowerRecord* confTower = nullptr;
    std::unique_ptr<TeamBattles> teamBattles;  // of a tournament, or of an attack on a castle
    int64_t clanWarBattleId = 0;               // as the server calls it
    int trialAscensionJustCompletedFloor = 0;  // of the trail, until its screen has shown it
    BossUpStatInit bossUpStat;                 // of the mystery boss, if there is one
    float speedMoveToFormation = 3;
    bool usingSpeedX2 = false;  // the player wants double speed, and may have it

    bool isReplay = false;  // what is seen was recorded: nobody fights, and no server hears of it
    BattleResult ReplayResult = BattleResult::NONE;  // how that battle ended

    Ref<ChessBoardHexagon> chessBoard;
    std::unique_ptr<ChessManager> heroesManager;
    std::unique_ptr<InvisibleMaterials> InvisibleAssasin;  // who sneaks up before the fight

    GameManager();
    ~GameManager() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    // --- Phases
    /// Also while the player looks at a recording or a result: until the board is cleared.
    static bool IsInBattle() { return instance && instance->gamePhase_ != GamePhase::NONE; }
    GamePhase gamePhase() const { return gamePhase_; }
    bool IsPreparePhase() const { return gamePhase_ == GamePhase::PREPARE; }
    bool IsBattlePhase() const { return gamePhase_ == GamePhase::BATTLE; }
    /// Does what the phase asks for and tells everybody, before it returns. The phase that holds already only
    /// takes the result.
    void ChangeGamePhase(GamePhase phase, BattleResult result);
    /// Ends the fight from within, maybe in the middle of a blow: the result stands at once, and nobody loses
    /// or gains life any more. The phase changes when whoever has this step is done with it.
    void Decide(BattleResult result);
    bool IsDecided() const { return gamePhase_ == GamePhase::END && !isEndGame; }
    /// A battle with those who stand on the board, from the walk-in on.
    void BeginPreparation();
    /// The same without the walk-in: all fight at once, from where they stand.
    void StartBattle();
    /// The battle in which the player tries a hero; it goes on until somebody resets it
    /// (flow/TestHeroPhase.cpp). Answers that hero.
    Ref<BaseCharacter> StartTestHeroPhase(const TestHeroParam& param);
    /// Steps fought so far.
    int Steps() const { return steps_; }
    int TimeElapsed() const { return timeBattle - intCountdown; }

    // --- After a battle (flow/BattleEnd.cpp)
    /// Opens the dialogs that lead to the battles of a mode, if there are any.
    static void ShowWayBack(GameMode mode);
    /// Back to the menu, or to the screen of the mode.
    void ResetGame() { ResetGame(setup.gameMode); }
    /// To the screen of another mode; with NONE the player goes elsewhere.
    void ResetGame(GameMode wayBack);
    /// The same when the server knows nothing of the battle, at whatever moment.
    void ForceGotoMainMenu();
    /// The same teams once more, as the player sets them up; or the same replay.
    void RetryGame();
    /// The next of several teams fights, of both sides.
    void ResetToNextTeamBattle(int team);
    /// Shows the battle that was recorded or downloaded last, and at its end that result.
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
