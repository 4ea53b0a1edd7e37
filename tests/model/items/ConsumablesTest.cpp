#include <gtest/gtest.h>

#include "model/config/ConfigIdleReward.h"
#include "model/config/GameConfigManager.h"
#include "model/items/Consumables.h"

namespace talvenor {

TEST(Consumables, BringGemsOrWhatIdleHeroesEarnInSomeHours) {
    GameConfigManager::LoadAll();
    using enum ItemConsumableType;
    constexpr int kStage = 1205;
    const ConfigIdleRewardRecord& rates = *GameConfigManager::ConfigIdleReward->GetConfigByStage(kStage);
    const struct {
        ItemConsumableType type;
        std::string_view currency;
        int gain;  // from two of them
    } cases[] = {{CHEST_10_GEM, "GE", 20},
                 {CHEST_100_GEM, "GE", 200},
                 {GOLD_2_HOURS, "GO", 2 * rates.GetGoldProfitEach(120)},
                 {HERO_EXP_6_HOURS, "HX", 2 * rates.GetHeroExpProfitEach(360)},
                 {HERO_ESSENCE_24_HOURS, "HE", 2 * rates.GetHeroEssenceProfitEach(1440)},
                 {NONE, "", 0},
                 {SMALL_PILE_REWARDS, "", 0}};
    for (const auto& [type, currency, gain] : cases) {
        EXPECT_EQ(CurrencyOf(type), currency) << ToString(type);
        EXPECT_EQ(GainOf(type, 2, kStage), gain) << ToString(type);
    }
    EXPECT_EQ(GainOf(GOLD_24_HOURS, 2'000'000'000, kStage), 2'147'483'647);
}

}  // namespace talvenor
