#include <gtest/gtest.h>

#include "engine/time/Clock.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/ERace.h"
#include "model/heroes/SummonRules.h"
#include "model/shop/ShopSummon.h"
#include "support/EngineTest.h"

namespace talvenor {

struct SummonRulesTest : EngineTest {
    SummonRulesTest() { GameConfigManager::LoadAll(); }
};

TEST_F(SummonRulesTest, FiveRacesTakeTurnsAtMidnight) {
    const ERace races[] = {ERace::Elf, ERace::Undead, ERace::Goblin, ERace::Human, ERace::Beast, ERace::Elf};
    for (int day = 0; day < 6; ++day)
        for (const int second : {0, 86'399}) {
            Clock::SetUtcNow(DateTime::Of(2020, 3, 2).AddDays(day).AddSeconds(second));
            EXPECT_EQ(RaceOfTheDay(), races[day]) << day << " at " << second;
        }
}

TEST_F(SummonRulesTest, TheGaugeGrowsIntoItsSecondTable) {
    using Type = ItemConsumableType;
    struct Case {
        int total, reached, needed;
        Type best;
    };
    for (const Case& c :
         {Case{0, 0, 50, Type::GOLD_24_HOURS}, Case{60, 10, 100, Type::HERO_ESSENCE_8_HOURS},
          Case{499, 199, 200, Type::HERO_EPIC_CARD}, Case{500, 0, 100, Type::HERO_ESSENCE_8_HOURS},
          Case{850, 50, 200, Type::HERO_CHOICE_LEGENDARY_CARD},
          Case{1000, 0, 100, Type::HERO_ESSENCE_8_HOURS}}) {
        const SummonGauge gauge = SummonGauge::At(c.total);
        EXPECT_EQ(gauge.reached, c.reached) << c.total;
        EXPECT_EQ(gauge.needed, c.needed) << c.total;
        ASSERT_FALSE(gauge.gifts.empty()) << c.total;
        EXPECT_EQ(gauge.gifts.back().item, c.best) << c.total;
    }
}

TEST_F(SummonRulesTest, WishesAreCountedByTheMonth) {
    Clock::SetUtcNow(DateTime::Of(2030, 5, 31));
    ShopDesireSummon wishes{
        .countSummonLegendary = 9999, .expiredAt = DateTime::Of(2030, 6, 1), .countSummonEpic = 1};
    const WishesLeft now = CountWishes(&wishes, 0);
    EXPECT_EQ(now.legendary, 0);
    EXPECT_EQ(now.epic, now.mostEpic - 1);
    EXPECT_FALSE(now.AreAllGone());
    Clock::SetUtcNow(DateTime::Of(2030, 6, 1));
    EXPECT_EQ(CountWishes(&wishes, 0).legendary, now.mostLegendary);
}

}  // namespace talvenor
