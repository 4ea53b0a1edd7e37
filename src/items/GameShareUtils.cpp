#include "items/GameShareUtils.h"

#include <algorithm>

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

}  // namespace talvenor
