#pragma once

#include <memory>
#include <string_view>

#include "engine/values/List.h"

namespace talvenor {

struct ConfigEnemyGearSignatureRecord;
struct HeroGearInfo;

/// What an enemy wears for whom the table has this row: as good as his level.
List<std::shared_ptr<HeroGearInfo>> EnemyGear(std::string_view heroCatalogId,
                                              const ConfigEnemyGearSignatureRecord& worn);

}  // namespace talvenor
