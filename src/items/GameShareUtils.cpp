#include "items/GameShareUtils.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "items/GearType.h"

namespace talvenor {

bool GameShareUtils::IsItemCurrency(std::string_view itemId) {
    static constexpr std::string_view kCurrencies[] = {"BE", "GE", "GC", "GO", "GP",
                                                       "FP", "CC", "HX", "HE", "HC"};
    return std::ranges::find(kCurrencies, itemId) != std::end(kCurrencies);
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
