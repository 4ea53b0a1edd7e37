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

/// What a kind of tile does by itself. Each trigger answers whether something has changed that must be saved.
///
/// A kind registers its class, and nobody else names it:
///
///     static const TileRule<TileGhoul> kGhoul{EMatrixTile::GHOUL};
class AbstractTile {
public:
    virtual ~AbstractTile() = default;

    MatrixBoard* board = nullptr;
    int Index = 0;                   // its tile; 0 for an item out of the player's pocket
    Text CustomData;                 // what the server says about its use
    bool IsCountdownTile = false;    // acts when enough tiles have been opened
    bool IsDisabledAbility = false;  // frozen: nothing triggers it any more

    int Countdown() const;  // those that are left until then

    virtual void DoInitOnSetTile() {}
    virtual bool DoTriggerOnOpenTile(EMatrixTile /*opened*/) { return false; }  // another tile
    virtual bool DoTriggerOnDefeatEnemy() { return false; }                     // any other one
    virtual bool DoTriggerOnSelfDestroy() { return false; }                     // defeated, or used up
    /// An item is used: on a tile, in a direction, or with -1 on nobody.
    virtual bool DoTriggerOnInteractItem(int /*target*/) { return false; }
    virtual bool DoTriggerOnBeDisabledAbility() { return false; }

protected:
    /// The record of the tile. Pushes of the server replace it, so nobody keeps it.
    std::shared_ptr<MatrixTileInfo> TileInfo() const;
    static std::shared_ptr<MatrixFloor> Floor();
    Ref<TileMatrixComp> SelfTileComp() const;

    /// The tile acts whenever so many others have been opened.
    void StartCountdown(int count);
    /// One less to go. True when it is time; then it begins anew.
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
