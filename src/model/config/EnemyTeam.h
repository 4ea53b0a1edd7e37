#pragma once

#include <string_view>

#include "engine/values/List.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/items/EnemyGearJsonInfo.h"

namespace talvenor {

/// Of what is no number: it counts as 0, or is an error.
enum class Strictness { Lenient, Strict };

/// Reads a team of enemies: "slot_hero_level_tier_division" with the signature level as a sixth number if
/// there is one, separated by ";". Throws for shorter entries. The last entry of a slot counts.
HeroTeam ReadEnemyTeam(std::string_view text, Strictness strictness);

/// Dresses every enemy with the first entry of its slot. Those without one, or with more gears than stars,
/// wear nothing.
void EquipEnemies(const HeroTeam& team, const List<EnemyGearJsonInfo>& gears);

}  // namespace talvenor
