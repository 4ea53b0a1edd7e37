#pragma once

#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

struct AscensionEnemyInfo;

/// Who waits on a floor of the trail, also when it is a friend's: they are a match for the player who fights.
HeroTeam AscensionTeam(const AscensionEnemyInfo& floor);

}  // namespace talvenor
