#pragma once

#include "model/battle/BattleHeroInfo.h"

namespace talvenor::backend {

/// Sets all heroes of a team to the same level, so that together they have about `power`, if possible.
void Train(const HeroTeam& team, double power);

}  // namespace talvenor::backend
