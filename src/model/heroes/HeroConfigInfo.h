#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {

struct BattleHeroInfo;
struct HeroGearInfo;

/// A hero in the matrix, such as an enemy.
struct HeroConfigInfo {
    int id = 0, level = 0, tier = 0, division = 0;
    List<std::shared_ptr<HeroGearInfo>> listGearEquipped = kEmpty;
    int levelSign = -1;  // -1: no signature

    /// Returns the hero for a battle. The result shares its pieces of gear with this record.
    BattleHeroInfo ToBattleHeroInfo() const;
};

}  // namespace talvenor
