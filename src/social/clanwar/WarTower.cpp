#include "social/clanwar/WarTower.h"

#include "engine/text/Translate.h"

namespace talvenor {

std::string WarTower::NameOf(int tower, bool isOpponent) {
    return Translate((isOpponent ? "UI_ENEMY_TOWER_NAME_" : "UI_ALLY_TOWER_NAME_") + std::to_string(tower));
}

std::string WarTower::PictureOf(int tower, bool isOpponent, bool isDestroyed) {
    constexpr int kKinds[] = {1, 1, 2, 2, 3, 4};
    const std::string side = isOpponent ? "enemy" : "ally";
    if (isDestroyed) return "clan_tower_" + side + "_destroyed";
    return "clan_tower_" + side + "_" + std::to_string(tower >= 1 && tower <= 6 ? kKinds[tower - 1] : 1);
}

}  // namespace talvenor
