#pragma once

#include "heroes/collection/DialogLoadModelComponent.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

/// The figure in a doorway: the strongest of the enemies behind it.
class DoorGuard : public DialogLoadModelComponent {
public:
    DoorGuard() { speaks = false; }
    /// Shows the strongest enemy, or nobody for an empty team. Returns the power of all enemies together.
    int Show(const HeroTeam& enemies);
    /// Returns the strongest enemy (the first of equals), or null for an empty team. Adds the power of all
    /// enemies to `sum`.
    static const BattleHeroInfo* StrongestOf(const HeroTeam& enemies, int& sum);
};

}  // namespace talvenor
