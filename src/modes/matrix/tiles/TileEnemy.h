#pragma once

#include <functional>

#include "modes/matrix/AbstractTile.h"

namespace talvenor {

/// A tile with enemies, who only wait for their fight. Other kinds of enemies derive from this class.
class TileEnemy : public AbstractTile {
public:
    bool DoTriggerOnBeDisabledAbility() override {
        IsCountdownTile = false;
        IsDisabledAbility = true;
        return true;
    }

protected:
    /// Calls `action` for all visible enemies of the floor, this one included. Fallen enemies are left out.
    void ForEnemies(const std::function<void(TileMatrixComp& enemy)>& action) const;
    void ForOtherEnemies(const std::function<void(TileMatrixComp& enemy)>& action) const;
};

}  // namespace talvenor
