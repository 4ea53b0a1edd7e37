#pragma once

#include <memory>

#include "engine/core/Ref.h"
#include "engine/values/Text.h"
#include "model/modes/EMatrixTile.h"

namespace talvenor {

class MatrixBoard;
class TileMatrixComp;
struct MatrixFloor;
struct MatrixTileInfo;

/// The rules for one kind of tile. If a trigger returns false, nothing has to be saved.
///
/// Register the class of each kind:
///
///     static const TileRule<TileGhoul> kGhoul{EMatrixTile::GHOUL};
class AbstractTile {
public:
    virtual ~AbstractTile() = default;

    MatrixBoard* board = nullptr;
    int Index = 0;                   // the tile's index; 0 in rules that UseTileAbility makes
    Text CustomData;                 // what the server has sent about its use
    bool IsCountdownTile = false;    // acts when taps have opened enough tiles
    bool IsDisabledAbility = false;  // frozen: nothing triggers it any more

    int Countdown() const;  // tiles that taps still have to open until it acts

    virtual void DoInitOnSetTile() {}
    virtual bool DoTriggerOnOpenTile(EMatrixTile /*opened*/) { return false; }  // a tap opened another tile
    virtual bool DoTriggerOnDefeatEnemy() { return false; }                     // another enemy has fallen
    virtual bool DoTriggerOnSelfDestroy() { return false; }                     // defeated, or used up
    /// Uses the item. `target` is a tile, a direction or an ability, or -1 if the item needs none.
    virtual bool DoTriggerOnInteractItem(int /*target*/) { return false; }
    virtual bool DoTriggerOnBeDisabledAbility() { return false; }

protected:
    /// Returns the tile's record. Don't keep the pointer, because messages from the server replace the
    /// record.
    std::shared_ptr<MatrixTileInfo> TileInfo() const;
    static std::shared_ptr<MatrixFloor> Floor();
    Ref<TileMatrixComp> SelfTileComp() const;

    /// Makes the tile act after every `count` other tiles that taps open. The cannon's shots don't count.
    void StartCountdown(int count);
    /// Counts one more opened tile. If it is time to act, returns true and starts the countdown again.
    bool AdvanceCountdown();

private:
    int start_ = 0;
};

/// Makes the rules of a tile by its kind.
struct TileRules {
    using Make = std::unique_ptr<AbstractTile> (*)();
    static void Register(EMatrixTile kind, Make make);
    /// Creates the rules for a tile. Triggers do nothing to kinds without a class of their own.
    static std::unique_ptr<AbstractTile> Of(EMatrixTile kind, MatrixBoard& board, int tile);
};

template <class Tile>
struct TileRule {
    explicit TileRule(EMatrixTile kind) {
        TileRules::Register(kind, []() -> std::unique_ptr<AbstractTile> { return std::make_unique<Tile>(); });
    }
};

}  // namespace talvenor
