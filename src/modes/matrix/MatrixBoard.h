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
    Ref<TileMatrixComp> srcTileItemChoosen;  // where it lies, or the cannon; empty for the player's slots
    Ref<TileMatrixComp> itemTileCombineSelected;  // the bullet on the board that goes into the cannon
    List<EMatrixTile> listTargets = kEmpty;       // what it may be used on
    int itemIndex = -1;                           // the player's slot, or -1
};

/// The board of tiles over the battlefield. It shows the floor where the player is, keeps up with what
/// changes there (see MatrixRules), and lets the tiles know.
///
/// In two sources: MatrixBoard.cpp (the floor, taps), MatrixBoardEvents.cpp (what tiles and screens tell it).
class MatrixBoard : public Component {
public:
    using Stage = ConfigMatrixGameModeRecord;
    enum class InteractType { TILE, SELECT_TARGET, DIRECTION };

    Ref<MatrixBoardVisualizer> Visualizer;
    Ref<MatrixPlane> plane;
    Ref<UIMatrixDirectionHighlight> directions;        // where the cannon may be fired
    Ref<TileMatrixComp> chestCrystal, doorFloorChest;  // of the last floor, which has no other tiles
    std::vector<Ref<TileMatrixComp>> ListTileComp;     // by index
    const Stage* currConfigMatrixStage = nullptr;
    InteractType interactType = InteractType::TILE;
    ItemSelectTargetParam SelectTargetParam;

    /// Shows the current floor of the run.
    void SetupMatrixBoard(const Stage& stage);
    void SetActiveMatrixBoard(bool active);

    /// Empty beside the board.
    Ref<TileMatrixComp> GetTile(int index) const;
    Ref<TileMatrixComp> GetFirstTileByEMatrixTile(EMatrixTile kind) const;
    /// Whether the player can get there.
    bool IsReachable(int index) const;
    void UpdateReachable();
    /// Ways begin there, too.
    void AddPathSeed(int index);
    /// A frozen enemy stands in nobody's way.
    void LetPass(int index);

    // --- Items. `source`: where it lies, or empty for one of the player's slots.
    void SetItemSelectTargetParam(const Ref<TileMatrixComp>& source, List<EMatrixTile> targets, int slot);
    void SetSelectDirectionParam(const Ref<TileMatrixComp>& cannon, int slot,
                                 const Ref<TileMatrixComp>& bullet);
    void OnClickedChooseTile(TileMatrixComp& tile);

    // --- What takes its time
    /// A step that comes when a shot or spell has arrived. With the next tap, or when the floor is left, all
    /// that still flies arrives at once: nothing is lost, and the server hears of everything in its order.
    void Later(float seconds, std::function<void()> step);
    void FinishSteps();

    // --- Changes of the floor (MatrixBoardEvents.cpp)
    /// Opens a hidden tile, and lets all others know. Answers what was there.
    EMatrixTile DoOpenMatrixTile(int tile);
    void OnTileOpened(int tile) { DoOpenMatrixTile(tile); }
    void DoMatrixTileDefeatEnemySuccess(int tile);
    /// Brings tiles in line with the floor.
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
    void StopChoosing();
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

    List<int> ListPathInteract = kEmpty;    // where ways begin
    List<int> ListObstacleIgnore = kEmpty;  // enemies that stand in nobody's way
    List<bool> reachable_ = kEmpty;
    std::vector<Step> steps_;
    bool isFinishing_ = false;  // steps run before their time
    double now_ = 0;            // when the last of them was due
    int beaten_ = -1;           // a tile whose enemies have lost a fight, until the board is back
    int defeats_ = 0;           // that are under way: one enemy may take others along
};

}  // namespace talvenor
