#pragma once

#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

struct AscensionEnemyInfo;

/// Returns the enemies on a floor of the trail. Their strength depends on the player who fights, even on a
/// friend's floor.
HeroTeam AscensionTeam(const AscensionEnemyInfo& floor);

}  // namespace talvenor
