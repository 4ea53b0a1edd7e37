#pragma once

#include <memory>
#include <string_view>

#include "engine/values/List.h"

namespace talvenor {

struct ConfigEnemyGearSignatureRecord;
struct HeroGearInfo;

/// Returns the gear of an enemy hero. `worn` is the table's row for the hero's level.
List<std::shared_ptr<HeroGearInfo>> EnemyGear(std::string_view heroCatalogId,
                                              const ConfigEnemyGearSignatureRecord& worn);

}  // namespace talvenor
