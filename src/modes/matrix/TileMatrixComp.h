#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/draw/Drawable.h"
#include "engine/input/BoxCollider.h"
#include "engine/math/Vector.h"
#include "engine/values/List.h"
#include "model/modes/EMatrixTile.h"

namespace talvenor {

class AbstractTile;
class MatrixBoard;
struct ConfigMatrixTileInfo;
struct ItemSelectTargetParam;
struct MatrixInteractTileResponse;
struct MatrixTileInfo;

/// A tile of the matrix board: shows its kind and whoever stands there, holds the rules of the kind, and does
/// what a tap on it asks for. Only the board changes its kind.
///
/// In three sources: TileMatrixComp.cpp (kind, rules, enemies), TileLooks.cpp, TileMatrixCompInteraction.cpp
/// (taps).
class TileMatrixComp : public Drawable, public Touchable {
public:
    TileMatrixComp();
    ~TileMatrixComp() override;

    int Index = -1;                          // row * columns + column
    EMatrixTile ETile = EMatrixTile::EMPTY;  // what it shows
    List<int> runesToChoose = kEmpty;        // that lie there

    /// At the beginning of a floor.
    void Init(MatrixBoard& board, int index);
    void SetTile(EMatrixTile kind);
    AbstractTile& Rule() const { return *rule_; }

    /// The record of the tile; there is always one while a floor is played. Pushes of the server replace it,
    /// so nobody keeps it.
    std::shared_ptr<MatrixTileInfo> TileInfo() const;
    const ConfigMatrixTileInfo* confTileInfo() const;

    // The rules hear of these unless they are frozen, and answer whether something must be saved.
    bool DoTriggerOnOpenTile(EMatrixTile opened);
    bool DoTriggerOnDefeatEnemy();
    bool DoTriggerOnSelfDestroy();
    bool DoTriggerOnInteractItem(int target);
    bool DoTriggerOnBeDisabledAbility();

    // What happens to its enemies, as shares of their health or attack. Nothing does where there are none.
    /// The tile falls with the last of them.
    void TakeDamage(float share);
    void Heal(float share);
    void BuffDamage(float share);
    void DeBuffDamage(float share);

    // --- Taps (TileMatrixCompInteraction.cpp)
    void OnChooseTile(bool canInteract);
    /// An item waited for its target. `done` hears whether it was used.
    void OnSelectThisTarget(const ItemSelectTargetParam& item, std::function<void(bool)> done);
    void OnTouchBegan(const Touch& touch) override;

    // --- Looks (TileLooks.cpp)
    Color tint{1, 1, 1, 1};
    float scale = 1;
    bool isTarget = false;     // an item can be used on it
    bool isChestOpen = false;  // the treasure's, which stays there
    /// A closed tile looks a little different each time.
    void HideBehindBrick();
    void Draw(Painter& painter, const Camera* camera) override;

private:
    void Change(void (MatrixTileInfo::*change)(float), float share);

    void Ask(std::string customData, std::function<void(MatrixInteractTileResponse&)> agreed);
    void Interact();
    void EnterGate();
    void FightEnemies(bool canInteract);
    void RecruitHero(bool canInteract);
    void ChooseAbility();
    void ChooseRune();
    void OpenWheel();
    void HandleItem(bool canInteract);
    void UseItem(const List<EMatrixTile>& targets);
    void UseUp(int target);
    void AimCannon();
    void CollectItem();

    Ref<MatrixBoard> board_;
    std::unique_ptr<AbstractTile> rule_;
    std::string brick_;  // the picture that lies on it while it is closed
};

}  // namespace talvenor
