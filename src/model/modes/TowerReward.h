#pragma once

#include <memory>

namespace talvenor {

enum class TowerRace : int;
struct ConfigTowerRecord;
struct GiftPack;

std::shared_ptr<GiftPack> TowerReward(const ConfigTowerRecord& floor, TowerRace tower);

}  // namespace talvenor
