#include <gtest/gtest.h>

#include "battle/units/UnitInfoData.h"
#include "config/ConfigFeatureUnlock.h"
#include "config/ConfigHero.h"
#include "config/ConfigHeroLevelFactor.h"
#include "config/ConfigSkillLevel.h"
#include "config/GameFeature.h"
#include "config/Tables.h"

namespace talvenor {
namespace {

std::string FactorRows(std::initializer_list<std::pair<int, const char*>> rare2) {
    std::string text = "header\n";
    for (const auto& [level, cell] : rare2) {
        text += std::to_string(level) + "\t1\t1\t" + cell;
        for (int i = 0; i < 15; ++i) text += "\t1";
        text += '\n';
    }
    return text;
}

TEST(ConfigHeroLevelFactor, MultipliesTheGrowthOfAllLevels) {
    Replaced table(GameConfigManager::configHeroLevelFactor, "ConfigHeroLevelFactor",
                   FactorRows({{1, "1.1"}, {2, "1.2"}, {3, "1.5"}, {4, "0"}, {5, "1.3"}}));
    const struct {
        int level, tier, division;
        float factor;
    } cases[] = {{1, 1, 1, 1.1f}, {2, 1, 1, 1.32f}, {3, 1, 1, 1.98f},  // each times the level before
                 {4, 1, 1, 1},    {5, 1, 1, 1.3f},                     // no growth counts as none so far
                 {99, 1, 1, 1},                                        // beyond the rows: the last but one
                 {0, 1, 1, 1},    {2, 0, 1, 1},     {2, 4, 3, 1}};     // nothing there
    for (const auto& test : cases)
        EXPECT_FLOAT_EQ(ConfigHeroLevelFactor::GetLevelFactor(test.level, test.tier, test.division),
                        test.factor)
            << test.level << ' ' << test.tier << ' ' << test.division;
}

TEST(ConfigSkillLevel, TellsHowFarASkillIsAtAHerosLevel) {
    ConfigSkillLevel table;
    table.LoadFromTextAsset({"", "header\nEpic\t1;60;120;200\t40\t\t\n"});
    const struct {
        int heroLevel, ultimate, next;
    } cases[] = {{0, -1, 1},   {1, 1, 60},           {59, 1, 60},
                 {60, 2, 120}, {200, 4, 2147483647}, {250, 4, 2147483647}};
    for (const auto& test : cases) {
        EXPECT_EQ(table.GetLevelUltimateSkill(ItemRarity::Epic, test.heroLevel), test.ultimate);
        EXPECT_EQ(table.FindNextUnlockOrLevelUltimateLevel(ItemRarity::Epic, test.heroLevel), test.next);
    }
    EXPECT_EQ(table.GetLevelUltimateSkill(ItemRarity::Rare, 100), -1);
}

TEST(ConfigFeatureUnlock, AFeatureOpensBehindItsStageAndAPlaceOfTheMenuWithIt) {
    Replaced table(GameConfigManager::configFeatureUnlock, "ConfigFeatureUnlock",
                   "header\nArena\t5\tEVENT_SKIN_OFFER\t0\nClan\t3\tEVENT_SKIN_OFFER\t0\n");
    EXPECT_FALSE(ConfigFeatureUnlock::IsUnlocked(GameFeature::Arena, 5));
    EXPECT_TRUE(ConfigFeatureUnlock::IsUnlocked(GameFeature::Arena, 6));
    EXPECT_FALSE(ConfigFeatureUnlock::IsUnlocked(GameFeature::Store, 9999));
}

TEST(ConfigHero, ATrialCopySharesTheRowOfItsHero) {
    LoadShippedTables();
    const ConfigHero& heroes = *GameConfigManager::configHero;
    const ConfigHeroRecord* kha = heroes.GetConfigRecordByCatalogId("hero_Kha_Trial");
    ASSERT_TRUE(kha);
    EXPECT_EQ(kha->name, "Kha");
    EXPECT_EQ(kha->GetHeroShardId(), "shard_Kha");
    EXPECT_EQ(heroes.GetConfigById(kha->id).races, "Beast");
    EXPECT_EQ(heroes.GetConfigById(-1).id, 0);
}

TEST(ConfigHero, TheRaceFilterGivesEachHeroOfThatRaceOnce) {
    ConfigHero heroes;
    std::string text = "header\n";
    for (const char* races : {"Beast", "Elf", "Beast&Elf", "Orc"})
        text += std::to_string(text.size()) + "\thero_X\tX\tMage\t" + races +
                "\tRare\t1\t1\t1\t1\t1\t1\t1\t1\t1\t1\t1"
                "\t1\t1\t1\t1\tA|B\t0\t0\tMale\n";
    heroes.LoadFromTextAsset({"", text});
    ASSERT_EQ(heroes.Records().size(), 4u);
    EXPECT_EQ(heroes.GetIdsHeroBasedOnFilter(ERace::Beast),
              std::vector({heroes.Records()[0]->id, heroes.Records()[2]->id}));
}

}  // namespace
}  // namespace talvenor
