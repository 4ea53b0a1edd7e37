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

/// A tile of the matrix board. It shows what is there, has the rules of its kind, and handles taps. Only the
/// board changes the kind.
///
/// In three sources: TileMatrixComp.cpp (kind, rules, enemies), TileLooks.cpp, TileMatrixCompInteraction.cpp
/// (taps).
class TileMatrixComp : public Drawable, public Touchable {
public:
    TileMatrixComp();
    ~TileMatrixComp() override;

    int Index = -1;                          // row * columns + column
    EMatrixTile ETile = EMatrixTile::EMPTY;  // what it shows
    List<int> runesToChoose = kEmpty;

    /// Resets the tile before a floor is shown.
    void Init(MatrixBoard& board, int index);
    void SetTile(EMatrixTile kind);
    AbstractTile& Rule() const { return *rule_; }

    /// Returns the tile's record, and never null. Don't keep the pointer, because messages from the server
    /// replace the record.
    std::shared_ptr<MatrixTileInfo> TileInfo() const;
    const ConfigMatrixTileInfo* confTileInfo() const;

    // Pass events to the tile's rules, unless the tile is frozen. If the result is false, nothing has to be
    // saved.
    bool DoTriggerOnOpenTile(EMatrixTile opened);
    bool DoTriggerOnDefeatEnemy();
    bool DoTriggerOnSelfDestroy();
    bool DoTriggerOnInteractItem(int target);
    bool DoTriggerOnBeDisabledAbility();

    // Change the health or the damage of the tile's enemies by a share. They do nothing without enemies.
    /// When the last enemy falls, the tile is won.
    void TakeDamage(float share);
    void Heal(float share);
    /// Replaces an earlier boost.
    void BuffDamage(float share);
    void DeBuffDamage(float share);

    // --- Taps (TileMatrixCompInteraction.cpp)
    void OnChooseTile(bool canInteract);
    /// Uses the item that waits for a target on this tile. `done` gets whether it was used. It isn't called
    /// if the player has to aim the cannon first.
    void OnSelectThisTarget(const ItemSelectTargetParam& item, std::function<void(bool)> done);
    void OnTouchBegan(const Touch& touch) override;

    // --- Looks (TileLooks.cpp)
    Color tint{1, 1, 1, 1};
    float scale = 1;
    bool isTarget = false;     // an item can be used on it
    bool isMirrored = false;   // the cannon points to the left
    bool isChestOpen = false;  // a treasure chest stays there when it is open
    /// Chooses a random picture for the tile while it is hidden.
    void PickRandomBrick();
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
    void ConsumeItem(int target);
    void AimCannon();
    void CollectItem();

    Ref<MatrixBoard> board_;
    std::unique_ptr<AbstractTile> rule_;
    std::string brick_;  // chosen by PickRandomBrick
};

}  // namespace talvenor
