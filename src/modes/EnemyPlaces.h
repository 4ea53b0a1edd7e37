#pragma once

#include <functional>
#include <memory>

#include "engine/core/Ref.h"

namespace talvenor {

class SceneObject;
struct BattleHeroInfo;

/// Shows the enemies of a fight: a tile for each place of their formation, even if it is free.
struct EnemyPlaces {
    using Enemy = std::shared_ptr<BattleHeroInfo>;
    static void Show(const Ref<SceneObject>& content, const std::function<Enemy(int slot)>& enemyAt,
                     bool hasWounds = false);
};

}  // namespace talvenor
