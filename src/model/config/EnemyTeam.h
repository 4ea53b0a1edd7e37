#pragma once

#include <string_view>

#include "engine/values/List.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/items/EnemyGearJsonInfo.h"

namespace talvenor {

enum class Strictness { Lenient, Strict };

/// Reads a team of enemies: "slot_hero_level_tier_division" with the signature level as a sixth number if
/// there is one, separated by ";". Throws for shorter entries, and, when strict, for what is no number;
/// otherwise that counts as 0. The last entry of a slot counts.
HeroTeam ReadEnemyTeam(std::string_view text, Strictness strictness);

/// Dresses every enemy with the first entry of its slot. Those without one, or with more gears than stars,
/// wear nothing.
void EquipEnemies(const HeroTeam& team, const List<EnemyGearJsonInfo>& gears);

}  // namespace talvenor
