#pragma once

#include <memory>
#include <string_view>

#include "battle/BattleResult.h"
#include "battle/GameMode.h"
#include "battle/GamePhase.h"
#include "engine/scene/Component.h"

namespace talvenor {

class AIController;
class ChessBoardHexagon;
class ChessManager;
struct BattleHeroInfo;

/// Runs one battle: puts both sides on the board, gives the units their skills, lets them fight step by step
/// and ends it when a side has fallen.
class GameManager : public Component {
public:
    static inline Ref<GameManager> instance;  // of the loaded battle

    /// The data of the message "OnResetGame".
    struct ResetParam {
        GameMode gameMode = GameMode::CAMPAIGN;
        BattleResult result = BattleResult::NONE;
    };
    /// Where the player is in the campaign; at its first stage before the login.
    static int GetCurrentStageId();

    GameMode gameMode = GameMode::CAMPAIGN;
    BattleResult battleResult = BattleResult::NONE;
    bool isEndGame = false;
    int timeBattle = 90;    // seconds that a battle may take; then it is lost
    int intCountdown = 90;  // those that are left
    bool IsCooldown = false;
    float speedMoveToFormation = 3;
    uint8_t replayObjectId = 0;
    Ref<ChessBoardHexagon> chessBoard;
    std::unique_ptr<ChessManager> heroesManager;

    GameManager();
    ~GameManager() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    GamePhase gamePhase() const { return gamePhase_; }
    bool IsBattlePhase() const { return gamePhase_ == GamePhase::BATTLE; }
    /// Steps fought so far.
    int Steps() const { return steps_; }

    /// Puts a hero on its side's formation cell. The tag names the side: "Player" or "Enemy".
    Ref<AIController> LoadAIController(const BattleHeroInfo& hero, std::string_view tag);
    /// The units that stand on the board begin to fight.
    void StartBattle();
    void EndBattle(BattleResult result);

private:
    void DoUpdate(float deltaTime);
    void CountDown();
    void Announce(GamePhase phase);

    GamePhase gamePhase_ = GamePhase::NONE;
    int steps_ = 0;
};

}  // namespace talvenor
