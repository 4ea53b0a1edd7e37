#pragma once

#include "model/battle/BattleHeroInfo.h"

namespace talvenor::backend {

/// Sets all heroes of a team to the level at which together they have `power`.
void Train(const HeroTeam& team, double power);

}  // namespace talvenor::backend
