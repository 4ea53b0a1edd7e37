#pragma once

#include <functional>
#include <memory>

#include "engine/core/Ref.h"

namespace talvenor {

class SceneObject;
struct BattleHeroInfo;

/// Where the enemies of a fight will stand: a tile for each place, also for those that stay free.
struct EnemyPlaces {
    using Enemy = std::shared_ptr<BattleHeroInfo>;
    static void Show(const Ref<SceneObject>& content, const std::function<Enemy(int slot)>& enemyAt,
                     bool hasWounds = false);
};

}  // namespace talvenor
