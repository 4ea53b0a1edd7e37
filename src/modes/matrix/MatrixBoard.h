#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/values/List.h"
#include "model/modes/EMatrixTile.h"

namespace talvenor {

class MatrixBoardVisualizer;
class MatrixPlane;
class TileMatrixComp;
class UIMatrixDirectionHighlight;
struct ConfigMatrixGameModeRecord;
struct GiftPack;

/// An item that waits until the player has chosen its target, or the direction of the cannon.
struct ItemSelectTargetParam {
    EMatrixTile srcETile{};
    Ref<TileMatrixComp> srcTileItemChoosen;       // the cannon to fire, or the tile where the item lies
    Ref<TileMatrixComp> itemTileCombineSelected;  // the bullet on the board that goes into the cannon
    List<EMatrixTile> listTargets = kEmpty;       // what it may be used on
    int itemIndex = -1;                           // the player's slot, or -1
};

/// The board of tiles over the battlefield. It shows the player's current floor, applies what changes there
/// (see MatrixRules), and informs the tiles.
///
/// In two sources: MatrixBoard.cpp (the floor, taps), MatrixBoardEvents.cpp (signals of tiles and screens).
class MatrixBoard : public Component {
public:
    using Stage = ConfigMatrixGameModeRecord;
    enum class InteractType { TILE, SELECT_TARGET, DIRECTION };

    Ref<MatrixBoardVisualizer> Visualizer;
    Ref<MatrixPlane> plane;
    Ref<UIMatrixDirectionHighlight> directions;        // where the cannon may be fired
    Ref<TileMatrixComp> chestCrystal, doorFloorChest;  // the only tiles shown on a treasure floor
    std::vector<Ref<TileMatrixComp>> ListTileComp;     // by index
    const Stage* currConfigMatrixStage = nullptr;
    InteractType interactType = InteractType::TILE;
    ItemSelectTargetParam SelectTargetParam;

    /// Shows the current floor of the run.
    void SetupMatrixBoard(const Stage& stage);
    void SetActiveMatrixBoard(bool active);

    /// Returns null for an index outside the board.
    Ref<TileMatrixComp> GetTile(int index) const;
    Ref<TileMatrixComp> GetFirstTileByEMatrixTile(EMatrixTile kind) const;
    bool IsReachable(int index) const;
    void UpdateReachable();
    /// Adds a tile where paths begin.
    void AddPathSeed(int index);
    /// Lets paths lead through a tile whose enemy is frozen.
    void IgnoreObstacle(int index);

    // --- Taps and items. `source` is the item's tile, or null for an item in one of the player's slots.
    void SetItemSelectTargetParam(const Ref<TileMatrixComp>& source, List<EMatrixTile> targets, int slot);
    void SetSelectDirectionParam(const Ref<TileMatrixComp>& cannon, int slot,
                                 const Ref<TileMatrixComp>& bullet);
    void OnClickedChooseTile(TileMatrixComp& tile);

    // --- Delayed steps
    /// Runs `step` after some seconds, for example when a shot has arrived. FinishSteps runs all waiting
    /// steps at once.
    void Later(float seconds, std::function<void()> step);
    void FinishSteps();

    // --- Changes of the floor (MatrixBoardEvents.cpp)
    /// Opens a hidden tile, informs all others, and returns what it shows now.
    EMatrixTile DoOpenMatrixTile(int tile);
    void OnTileOpened(int tile) { DoOpenMatrixTile(tile); }
    void DoMatrixTileDefeatEnemySuccess(int tile);
    /// Updates the tiles that have changed on the floor.
    void ShowChanges(const List<int>& changed);

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    struct Step {
        double time;
        std::function<void()> run;
    };

    Ref<TileMatrixComp> MakeTile(std::string_view name);
    Vector3 PlaceOf(int tile) const;
    void SetupChestFloor(bool isChestFloor);
    void FindPathSeeds();
    void CancelSelection();
    void RunStepsUntil(double time);

    void OnMatrixTileDefeatEnemySuccess(int tile);
    void OnMatrixTileSetEmpty(int index);
    void OnMatrixTileBeDisabledAbility(int index);
    void OnMatrixInteractItemSuccess(int item, int target);
    void OnMatrixClaimedGoldChest(const std::shared_ptr<GiftPack>& rewards);
    void OnMatrixItemChooseTarget();
    void OnMatrixItemChooseDirection();
    void OnMatrixDirectionSelected(int direction);
    void OnClaimedAdsLuckyWheel();
    void OpenGateIfWon(int last);

    List<int> ListPathInteract = kEmpty;    // tiles where paths begin
    List<int> ListObstacleIgnore = kEmpty;  // frozen enemies, which block no path
    List<bool> reachable_ = kEmpty;
    std::vector<Step> steps_;
    bool isFinishing_ = false;  // all steps are being finished at once
    double now_ = 0;            // when the latest step was due
    int defeatedTile_ = -1;     // a tile whose enemies were beaten, until the board is shown again
    int pendingDefeats_ = 0;    // defeats that are being handled; an enemy's fall can make others fall
};

}  // namespace talvenor
