#pragma once

#include <functional>
#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

struct BattleHeroInfo;

/// Shows the enemies of a fight in their two rows: a tile for each place of their formation, even if it is
/// free.
class EnemyPlaces : public Component {
public:
    using Enemy = std::shared_ptr<BattleHeroInfo>;

    Ref<SceneObject> frontContent, backContent;

    void Show(const std::function<Enemy(int slot)>& enemyAt, bool hasWounds = false);
};

}  // namespace talvenor
