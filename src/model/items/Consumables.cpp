#include "model/items/Consumables.h"

#include "engine/math/Numbers.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "model/config/ConfigIdleReward.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

std::string_view CurrencyOf(ItemConsumableType type) {
    using enum ItemConsumableType;
    if (type < CHEST_10_GEM || type > HERO_ESSENCE_24_HOURS) return "";
    return type <= CHEST_100_GEM       ? "GE"
           : type <= GOLD_24_HOURS     ? "GO"
           : type <= HERO_EXP_24_HOURS ? "HX"
                                       : "HE";
}

int NumberOf(ItemConsumableType type) {
    for (const std::string_view part : Split(ToString(type), '_'))
        if (const auto number = Parse<int>(part)) return *number;
    return 0;
}

int GainOf(ItemConsumableType type, int count, int stage) {
    const std::string_view currency = CurrencyOf(type);
    const auto* rates = GameConfigManager::ConfigIdleReward->GetConfigByStage(stage);
    if (currency.empty() || !rates) return 0;
    const int number = NumberOf(type), minutes = number * 60;
    const int64_t each = currency == "GE"   ? number
                         : currency == "GO" ? rates->GetGoldProfitEach(minutes)
                         : currency == "HX" ? rates->GetHeroExpProfitEach(minutes)
                                            : rates->GetHeroEssenceProfitEach(minutes);
    return SaturatedSum(each * count, 0);
}

}  // namespace talvenor
