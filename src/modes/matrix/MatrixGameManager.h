#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/values/List.h"
#include "foundation/ManualSingletonMono.h"
#include "model/heroes/HeroConfigInfo.h"
#include "model/modes/EMatrixTile.h"
#include "net/api/Asking.h"

namespace talvenor {

class MatrixBoard;
class TileMatrixComp;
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

/// Leads a run over the matrix board: from floor to floor, to the game server and back, and through what the
/// board does to the player's heroes.
///
/// In three sources: MatrixGameManager.cpp (stages and floors), MatrixRequests.cpp, MatrixParty.cpp (the
/// heroes).
class MatrixGameManager : public ManualSingletonMono<MatrixGameManager> {
public:
    using Stage = ConfigMatrixGameModeRecord;
    /// Gets null when the server has refused, or was silent. The player knows why by then.
    template <class Answer>
    using Done = std::function<void(Answer*)>;

    /// The scene's own, made with its board when somebody asks for it first.
    static MatrixGameManager& InScene();

    // --- What everybody may know
    static std::shared_ptr<MatrixMode> PlayerMatrix();  // null without a player
    /// For screens that are also looked at without one: an empty run then.
    static MatrixMode& ShownRun();
    static std::shared_ptr<MatrixFloor> PlayerFloor();  // null outside of a run
    /// Heroes who join, and enemies of the event, are measured by this hero and this power.
    static inline HeroConfigInfo PlayerHeroStrongest;
    static inline int playerBestPowerRating = 0;
    static inline bool IsEventMatrix = false;
    /// How strong enemies are in the event: level, tier and division.
    static HeroConfigInfo EnemyOfEvent(float levelRate, int tierRate, int divisionRate);
    static HeroConfigInfo EnemyOfEvent(const ConfigMatrixTileInfo& tile);

    Ref<MatrixBoard> matrixBoard;
    const Stage* confCurrentStage = nullptr;
    /// Or in a fight that began there.
    bool IsOnBoard() const;
    bool isFinalFloor = false;

    // --- Stages
    void SendRequestInitMatrix(const Stage& stage, Done<MatrixInitStageResponse> done = {});
    void SendRequestFinishMatrix(const Stage& stage, Done<MatrixFinishStageResponse> done = {});
    static void ShowCompleted();

    // --- Tiles and items (MatrixRequests.cpp)
    /// The server is asked about a tile, which may lead to another floor.
    bool IsAsking() { return askTile_.IsAwaited(); }
    /// One at a time; nothing is asked of a closed gate.
    void SendRequestInteractTile(TileMatrixComp& source, std::string customData,
                                 Done<MatrixInteractTileResponse> done);
    void SendRequestUseItem(int slot, std::string customData, Done<MatrixUseItemResponse> done);
    /// Asks the player first.
    void SendRequestDiscardItem(int slot, Done<MatrixDiscardItemResponse> done);
    static int GetIndexItemOwned(EMatrixTile kind);  // its slot, or -1
    /// What an item does that comes out of the player's pocket.
    void UseTileAbility(EMatrixTile kind, int target, const Text& customData);

    /// Something has changed on the board that the server doesn't know, such as an enemy's tile that has
    /// fallen. It hears of it at the end of the frame, or just before anything else is asked.
    void SendRequestUpdateTileInfo(int tileEnemyDied = -1);
    void SendRequestUpdateGateOpen();
    /// Whatever still flies has arrived, and the server knows.
    void SettleBoard();

    void OnCreated() override;
    void OnLateFrame() override { Report(); }

private:
    void SetupMatrixGame(const Stage& stage, bool initFromStart, std::shared_ptr<MatrixFloor> data,
                         int nextFloor);
    static void MeasurePlayer();
    void ShowBoard();
    void HideBoard();
    void OnMatrixEnterGateOpened(const MatrixInteractTileResponse& answer);
    void OnCloseMatrixGameSuccess();
    void OnShowPopupSetupTeam(GameMode mode);
    void OnClosePopupSetupTeam(GameMode mode);
    void OnResetGame(const ResetParam& battle);

    void TakeAnswer(const TileMatrixComp& source, MatrixInteractTileResponse& answer);
    void Report();

    void ListenForParty();
    void OnTileEnemyStrike(float share);
    void LoseEverybody(MatrixMode& run);
    void OnTileHealPlayerHP(float share);
    void OnTileHealPlayerMana(int fury);
    void OnTileResurrectPlayerHero(const Text& instanceId);

    /// Asks about the run, once the server has heard of everything that has happened on the board.
    template <class Question>
    void Ask(Asking& ask, Question question, Done<typename Question::Answer> done) {
        using Answer = typename Question::Answer;
        if (ask.IsAwaited()) return;
        SettleBoard();
        ask.Send(
            std::move(question), [done](Answer& answer) { done(&answer); }, [done] { done(nullptr); });
    }

    Asking askStage_{this}, askTile_{this};
    bool isOpen_ = false;  // the player is on the board, or in a fight that began there
    // What the server doesn't know yet:
    bool isChanged_ = false;
    List<int> fallen_ = kEmpty;  // tiles of enemies
    List<Text> died_;            // heroes who stood in the team
};

}  // namespace talvenor
