#include <gtest/gtest.h>

#include "engine/time/Clock.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/ERace.h"
#include "model/modes/TowerRace.h"
#include "model/rules/BaseAttribute.h"
#include "model/rules/GameFormula.h"

namespace talvenor {
namespace {

TEST(GameFormula, GearGrowsByItsStarsUpToWhatItsRarityAllows) {
    BaseAttribute gear{.maxHP = 1000, .atkSpeed = 1.2345f, .evasion = 10};
    BaseAttribute legendary = GameFormula::GetGearStatLevelUp(gear, 9, 3);
    EXPECT_EQ(legendary.maxHP, 1700);
    EXPECT_EQ(legendary.level, 7);
    EXPECT_EQ(GameFormula::GetGearStatLevelUp(gear, 9, 0).maxHP, 1000);
    EXPECT_FLOAT_EQ(GameFormula::GetGearStatLevelUp(gear, 1, 3).atkSpeed, 1.358f);  // to three decimals

    BaseAttribute epic = GameFormula::GetGearStatNoLimit(gear, 8, 2);
    EXPECT_EQ(epic.maxHP, 1800);
    EXPECT_FLOAT_EQ(epic.evasion, 15);
}

TEST(GameFormula, AHerosStatsStayWithinItsProgress) {
    GameConfigManager::LoadAll();
    auto stat = [](int level, int tier, int division) {
        return GameFormula::GetTotalBaseStatValue(1000, level, tier, division, 0);
    };
    EXPECT_EQ(stat(0, 1, 0), stat(1, 1, 0));
    EXPECT_EQ(stat(900, 7, 9), stat(800, 5, 4));
    EXPECT_EQ(stat(50, 3, 4), stat(50, 3, 2));
    EXPECT_GT(stat(51, 3, 2), stat(50, 3, 2));
    EXPECT_EQ(GameFormula::GetTotalBaseStatValue(INT32_MAX, 800, 5, 4, 0), INT32_MAX);
}

TEST(GameFormula, KnowsWhatProgressCosts) {
    EXPECT_EQ(GameFormula::GetRequireShardAscendByTier(0, 1), 0);
    EXPECT_EQ(GameFormula::GetRequireShardAscendByTier(2, 5), 150);
    EXPECT_EQ(GameFormula::GetNextAscendTierDivision(3, 2), std::pair(4, 0));
    EXPECT_EQ(GameFormula::GetNextAscendTierDivision(5, 4), std::pair(5, 5));
    EXPECT_EQ(GameFormula::GetGemCostRefreshDailyDeal(50, 3), 100);
    EXPECT_EQ(GameFormula::GetGemCostTournamentTicket(5), 1200);
    EXPECT_EQ(GameFormula::GetGemCostCastleBundle(100, 2, 3), 390);
    EXPECT_EQ(GameFormula::GetTotalCumGladiatorCoin(9, 3600), 0);
    EXPECT_EQ(GameFormula::GetTotalCumGladiatorCoin(10, 3600), 10);
}

TEST(GameFormula, FollowsTheCalendar) {
    auto at = [](int year, int month, int day, int hour = 0, int minute = 0) {
        return DateTime::Of(year, month, day, hour, minute);
    };
    EXPECT_EQ(GameFormula::GetCurrentRaceToday(at(2020, 3, 2, 0, 59)), ERace::Elf);
    EXPECT_EQ(GameFormula::GetCurrentRaceToday(at(2020, 3, 2, 1)), ERace::Undead);
    EXPECT_EQ(GameFormula::GetCurrentRaceToday(at(2020, 3, 6, 1)), ERace::Elf);
    EXPECT_EQ(GameFormula::GetNextDateResetSeasonArena(at(2020, 7, 12, 13)), at(2020, 7, 26));
    EXPECT_EQ(GameFormula::GetNextDateResetSeasonArena(at(2020, 7, 20, 9)), at(2020, 7, 26));
    for (const DateTime now : {at(2020, 7, 12, 0, 30), at(2020, 7, 20), at(2020, 7, 25, 23, 59)})
        EXPECT_EQ(GameFormula::GetNextDateResetSeasonTournament(now), at(2020, 7, 26));
    for (const DateTime now : {at(2020, 3, 4, 0, 30), at(2020, 3, 4, 13), at(2020, 3, 5, 23, 59)})
        EXPECT_EQ(GameFormula::GetNextDateResetDungeonMode(now), at(2020, 3, 6));

    struct Today {
        explicit Today(DateTime now) { Clock::SetUtcNow(now); }
        ~Today() { Clock::SetUtcNow({}); }
    };
    {
        Today resetSunday(at(2020, 7, 26, 1, 59));
        EXPECT_TRUE(GameFormula::IsTimeDuringResetSeasonArena());
        EXPECT_TRUE(GameFormula::CheckTimeTowerRace(TowerRace::Elf));
    }
    {
        Today otherSunday(at(2020, 7, 19, 1));
        EXPECT_FALSE(GameFormula::IsTimeDuringResetSeasonArena());
    }
    {
        Today monday(at(2020, 7, 27));
        EXPECT_FALSE(GameFormula::CheckTimeTowerRace(TowerRace::Elf));
        EXPECT_TRUE(GameFormula::CheckTimeTowerRace(TowerRace::Beast));
    }
}

}  // namespace
}  // namespace talvenor
