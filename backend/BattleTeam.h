#pragma once

#include "StoredPlayer.h"
#include "heroes/team_setup/BattleHeroInfo.h"

namespace talvenor::backend {

/// A player's heroes as they enter a battle, with all that they wear. HeroHelper::GetFormationPowerRating
/// tells how strong they are.
HeroTeam BattleTeam(const StoredPlayer& player, const Map<int, Text>& team);

}  // namespace talvenor::backend
