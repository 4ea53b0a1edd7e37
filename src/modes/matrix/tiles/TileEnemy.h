#pragma once

#include <functional>

#include "modes/matrix/AbstractTile.h"

namespace talvenor {

/// A tile with enemies. The plain ones only wait for their fight; others derive from it.
class TileEnemy : public AbstractTile {
public:
    bool DoTriggerOnBeDisabledAbility() override {
        IsCountdownTile = false;
        IsDisabledAbility = true;
        return true;
    }

protected:
    /// All enemies of the floor who stand where they can be seen, this one as well. One may fall while others
    /// are dealt with: it is passed over.
    void ForEnemies(const std::function<void(TileMatrixComp& enemy)>& action) const;
    void ForOtherEnemies(const std::function<void(TileMatrixComp& enemy)>& action) const;
};

}  // namespace talvenor
