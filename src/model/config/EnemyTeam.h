#pragma once

#include <string_view>

#include "engine/values/List.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/items/EnemyGearJsonInfo.h"

namespace talvenor {

/// How to treat text that is no number: Lenient reads 0, Strict throws, except for the signature level.
enum class Strictness { Lenient, Strict };

/// Reads a team of enemies: "slot_hero_level_tier_division" with the signature level as a sixth number if
/// there is one, separated by ";". Throws for shorter entries. The last entry of a slot counts.
HeroTeam ReadEnemyTeam(std::string_view text, Strictness strictness);

/// Gives each enemy the gear in the first entry for its slot. Without an entry, or if its numbers of gears
/// and stars differ, the enemy wears nothing.
void EquipEnemies(const HeroTeam& team, const List<EnemyGearJsonInfo>& gears);

}  // namespace talvenor
