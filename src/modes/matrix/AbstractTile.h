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

/// How one kind of tile behaves. Each trigger returns true if something has changed that must be saved.
///
/// A kind only registers its class, and is named nowhere else:
///
///     static const TileRule<TileGhoul> kGhoul{EMatrixTile::GHOUL};
class AbstractTile {
public:
    virtual ~AbstractTile() = default;

    MatrixBoard* board = nullptr;
    int Index = 0;                   // its tile; 0 for an item in one of the player's slots
    Text CustomData;                 // what the server says about its use
    bool IsCountdownTile = false;    // acts when enough tiles have been opened
    bool IsDisabledAbility = false;  // frozen: nothing triggers it any more

    int Countdown() const;  // tiles left to open until it acts

    virtual void DoInitOnSetTile() {}
    virtual bool DoTriggerOnOpenTile(EMatrixTile /*opened*/) { return false; }  // another tile was opened
    virtual bool DoTriggerOnDefeatEnemy() { return false; }                     // another enemy has fallen
    virtual bool DoTriggerOnSelfDestroy() { return false; }                     // defeated, or used up
    /// The item is used. `target` is a tile, a direction, or -1 if it needs none.
    virtual bool DoTriggerOnInteractItem(int /*target*/) { return false; }
    virtual bool DoTriggerOnBeDisabledAbility() { return false; }

protected:
    /// The record of the tile. Don't keep the pointer: pushes of the server replace the record.
    std::shared_ptr<MatrixTileInfo> TileInfo() const;
    static std::shared_ptr<MatrixFloor> Floor();
    Ref<TileMatrixComp> SelfTileComp() const;

    /// Makes the tile act after every `count` other tiles that are opened.
    void StartCountdown(int count);
    /// Counts one more opened tile. Returns true if it is time to act, and then begins anew.
    bool IsCountdownOver();

private:
    int start_ = 0;
};

/// Makes the rules of a tile by its kind.
struct TileRules {
    using Make = std::unique_ptr<AbstractTile> (*)();
    static void Register(EMatrixTile kind, Make make);
    /// Kinds without a class of their own do nothing.
    static std::unique_ptr<AbstractTile> Of(EMatrixTile kind, MatrixBoard& board, int tile);
};

template <class Tile>
struct TileRule {
    explicit TileRule(EMatrixTile kind) {
        TileRules::Register(kind, []() -> std::unique_ptr<AbstractTile> { return std::make_unique<Tile>(); });
    }
};

}  // namespace talvenor
