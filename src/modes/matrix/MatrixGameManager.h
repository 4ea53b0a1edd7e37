#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/values/List.h"
#include "foundation/ManualSingletonMono.h"
#include "model/heroes/HeroConfigInfo.h"
#include "model/modes/EMatrixTile.h"
#include "net/api/RequestSender.h"

namespace talvenor {

class MatrixBoard;
class TileMatrixComp;
struct BattleHeroInfo;
struct ConfigMatrixGameModeRecord;
struct ConfigMatrixTileInfo;
struct MatrixDiscardItemResponse;
struct MatrixFinishStageResponse;
struct MatrixFloor;
struct MatrixInitStageResponse;
struct MatrixInteractTileResponse;
struct MatrixMode;
struct MatrixUseItemResponse;
struct ResetParam;

/// Controls a run through the matrix: its floors, the requests about its tiles and items, and what the board
/// does to the player's heroes.
///
/// In three sources: MatrixGameManager.cpp (stages and floors), MatrixRequests.cpp, MatrixParty.cpp (the
/// heroes).
class MatrixGameManager : public ManualSingletonMono<MatrixGameManager> {
public:
    using Stage = ConfigMatrixGameModeRecord;
    /// Gets the server's answer, or null if the request has failed.
    template <class Answer>
    using Done = std::function<void(Answer*)>;

    /// Returns the scene's manager. The first call creates it with its board.
    static MatrixGameManager& GetOrCreate();

    // --- The state of the run
    static std::shared_ptr<MatrixMode> PlayerMatrix();  // null if the player has none
    /// Returns an empty run if the player has none.
    static MatrixMode& RunOrEmpty();
    static std::shared_ptr<MatrixFloor> PlayerFloor();  // null outside of a run
    /// The strength by which heroes who join and the event's enemies are scaled.
    static inline HeroConfigInfo PlayerHeroStrongest;
    static inline int playerBestPowerRating = 0;
    static inline bool IsEventMatrix = false;
    /// Returns the level, tier and division of enemies in the event.
    static HeroConfigInfo EnemyOfEvent(float levelRate, int tierRate, int divisionRate);
    static HeroConfigInfo EnemyOfEvent(const ConfigMatrixTileInfo& tile);
    /// Gives enemies this level, tier and division.
    static void Adapt(const List<std::shared_ptr<BattleHeroInfo>>& enemies, const HeroConfigInfo& like);

    Ref<MatrixBoard> matrixBoard;
    const Stage* confCurrentStage = nullptr;
    /// Returns true while the player is on the board, or in a fight that began there.
    bool IsOnBoard() const;
    bool isFinalFloor = false;

    // --- Stages
    /// Opens the board of a stage, unless `visit` has ended when the server answers.
    void SendRequestInitMatrix(const Stage& stage, Done<MatrixInitStageResponse> done = {},
                               StepOwner visit = kForever);
    void SendRequestFinishMatrix(const Stage& stage, Done<MatrixFinishStageResponse> done = {});
    static void ShowCompleted();

    // --- Tiles and items (MatrixRequests.cpp)
    /// Returns true while a request about a tile or an item is awaited. Its answer may lead to another floor.
    bool IsAsking() { return askTile_.IsAwaited(); }
    /// Asks the server to use a tile. Does nothing while IsAsking() is true, or for a closed gate.
    void SendRequestInteractTile(TileMatrixComp& source, std::string customData,
                                 Done<MatrixInteractTileResponse> done);
    void SendRequestUseItem(int slot, std::string customData, Done<MatrixUseItemResponse> done);
    /// Discards an item once the player has confirmed it.
    void SendRequestDiscardItem(int slot, Done<MatrixDiscardItemResponse> done);
    static int GetIndexItemOwned(EMatrixTile kind);  // its slot, or -1
    /// Applies the effect of an item from one of the player's slots, or of the tree of life.
    void UseTileAbility(EMatrixTile kind, int target, const Text& customData);

    /// Remembers that the board has changed, for example because an enemy has fallen. The server is told by
    /// the end of the frame.
    void SendRequestUpdateTileInfo(int tileEnemyDied = -1);
    void SendRequestUpdateGateOpen();
    /// Finishes all delayed steps of the board, and tells the server what has changed.
    void FlushBoard();

    void OnCreated() override;
    void OnLateFrame() override { Report(); }

private:
    void SetupMatrixGame(const Stage& stage, bool initFromStart, std::shared_ptr<MatrixFloor> data,
                         int nextFloor);
    static void UpdatePlayerStrength();
    void ShowBoard();
    void HideBoard();
    void OnMatrixEnterGateOpened(const MatrixInteractTileResponse& answer);
    void OnCloseMatrixGameSuccess();
    void OnShowPopupSetupTeam(GameMode mode);
    void OnClosePopupSetupTeam(GameMode mode);
    void OnResetGame(const ResetParam& battle);

    void TakeAnswer(const TileMatrixComp& source, MatrixInteractTileResponse& answer);
    void Report();

    void SubscribePartyEvents();
    void OnTileEnemyStrike(float share);
    void MarkOtherHeroesDead(MatrixMode& run);
    void OnTileHealPlayerHP(float share);
    void OnTileHealPlayerMana(int fury);
    void OnTileResurrectPlayerHero(const Text& instanceId);

    /// Sends a request about the run, after telling the server what has happened on the board.
    template <class Question>
    void Ask(RequestSender& ask, Question question, Done<typename Question::Answer> done) {
        using Answer = typename Question::Answer;
        if (ask.IsAwaited()) return;
        FlushBoard();
        ask.Send(
            std::move(question), [done](Answer& answer) { done(&answer); }, [done] { done(nullptr); });
    }

    RequestSender askStage_{this}, askTile_{this};
    bool isOpen_ = false;  // the player is on the board, or in a fight that began there
    // What the server doesn't know yet:
    bool isChanged_ = false;
    List<int> fallen_ = kEmpty;    // tiles of enemies
    List<Text> unreportedDeaths_;  // heroes who stood in the team, or hadn't joined the run
};

}  // namespace talvenor
