#pragma once

#include "heroes/collection/DialogLoadModelComponent.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

/// The strongest of those who wait behind a door stands in it.
class DoorGuard : public DialogLoadModelComponent {
public:
    DoorGuard() { speaks = false; }
    /// Answers how strong all of them are together. Nobody is seen when there is nobody.
    int Show(const HeroTeam& enemies);
    /// Null when there is nobody; the first of equals. Adds up how strong all are.
    static const BattleHeroInfo* StrongestOf(const HeroTeam& enemies, int& sum);
};

}  // namespace talvenor
