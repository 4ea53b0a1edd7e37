#include "items/GameShareUtils.h"

#include "engine/core/Log.h"
#include "items/GearType.h"
#include "shop/CurrencyInfo.h"

namespace talvenor {

bool GameShareUtils::IsItemCurrency(std::string_view itemId) {
    return !CurrencyInfo::Of(itemId).code.empty();
}

int GameShareUtils::GetGearRarityById(int gearId) {
    int rarity = gearId % 10000 / 1000;
    return rarity >= 1 && rarity <= 5 ? rarity : 0;
}

int GameShareUtils::ConvertGearTypeToIndex(GearType gearType) {
    if (gearType >= GearType::Weapon && gearType <= GearType::Artifact) return static_cast<int>(gearType);
    LogError("CAN NOT CONVERT gearType {} TO INDEX", static_cast<int>(gearType));
    return -1;
}

}  // namespace talvenor
