#include <gtest/gtest.h>

#include "model/config/ConfigAccountLevel.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroLevelFactor.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/ConfigSkillLevel.h"
#include "model/config/ConfigSummonHero.h"
#include "model/config/GameFeature.h"
#include "model/config/Tables.h"
#include "model/config/UIDirection.h"

namespace talvenor {
namespace {

TEST(ConfigHeroLevelFactor, MultipliesTheGrowthOfAllLevels) {
    std::vector<Row> rows;
    for (const char* rare2 : {"1.1", "1.2", "1.5", "0", "1.3"})
        rows.push_back({{"level", std::to_string(rows.size() + 1)}, {"rare2", rare2}});
    Replaced table(GameConfigManager::configHeroLevelFactor, "ConfigHeroLevelFactor", rows);
    const struct {
        int level, tier, division;
        float factor;
    } cases[] = {{1, 1, 1, 1.1f}, {2, 1, 1, 1.32f}, {3, 1, 1, 1.98f},  // each times the level before
                 {4, 1, 1, 1},    {5, 1, 1, 1.3f},                     // 0 starts again at 1
                 {99, 1, 1, 1},                                        // beyond the rows: the last but one
                 {0, 1, 1, 1},    {2, 0, 1, 1},     {2, 4, 3, 1}};     // no such row
    for (const auto& test : cases)
        EXPECT_FLOAT_EQ(ConfigHeroLevelFactor::GetLevelFactor(test.level, test.tier, test.division),
                        test.factor)
            << test.level << ' ' << test.tier << ' ' << test.division;
}

TEST(ConfigSkillLevel, TellsHowFarASkillIsAtAHerosLevel) {
    With<ConfigSkillLevel> table(Rows{{{"rarity", "Epic"}, {"ultimateLevels", "1;60;120;200"}}});
    const struct {
        int heroLevel, ultimate, next;
    } cases[] = {{0, -1, 1}, {1, 1, 60}, {59, 1, 60}, {60, 2, 120}, {200, 4, INT32_MAX}, {250, 4, INT32_MAX}};
    for (const auto& test : cases) {
        EXPECT_EQ(table.GetLevelUltimateSkill(ItemRarity::Epic, test.heroLevel), test.ultimate);
        EXPECT_EQ(table.FindNextUnlockOrLevelUltimateLevel(ItemRarity::Epic, test.heroLevel), test.next);
    }
    EXPECT_EQ(table.GetLevelUltimateSkill(ItemRarity::Rare, 100), -1);
}

TEST(ConfigFeatureUnlock, AFeatureOpensBehindItsStageAndAPlaceOfTheMenuWithIt) {
    Replaced table(GameConfigManager::configFeatureUnlock, "ConfigFeatureUnlock",
                   {{{"feature", "Arena"}, {"stage", "5"}, {"unlockQuestDirection", "EVENT_SKIN_OFFER"}},
                    {{"feature", "Clan"}, {"stage", "3"}, {"unlockQuestDirection", "EVENT_SKIN_OFFER"}}});
    EXPECT_FALSE(ConfigFeatureUnlock::IsUnlocked(GameFeature::Arena, 5));
    EXPECT_TRUE(ConfigFeatureUnlock::IsUnlocked(GameFeature::Arena, 6));
    EXPECT_FALSE(ConfigFeatureUnlock::IsUnlocked(GameFeature::Store, 9999));
    EXPECT_FALSE(ConfigFeatureUnlock::IsUnlockUIDirection(UIDirection::EVENT_SKIN_OFFER, 2));
    EXPECT_TRUE(ConfigFeatureUnlock::IsUnlockUIDirection(UIDirection::EVENT_SKIN_OFFER, 3));
}

TEST(ConfigHero, ATrialCopySharesTheRowOfItsHero) {
    LoadShippedTables();
    const ConfigHero& heroes = *GameConfigManager::configHero;
    const ConfigHeroRecord* kha = heroes.GetConfigRecordByCatalogId("hero_Kha_Trial");
    ASSERT_TRUE(kha);
    EXPECT_EQ(kha->name, "Kha");
    EXPECT_EQ(kha->GetHeroShardId(), "shard_Kha");
}

TEST(ConfigHero, TheRaceFilterGivesTheHeroesOfThatRaceOnce) {
    std::vector<Row> rows;
    for (const char* races : {"Beast", "Elf", "Beast&Elf", "Orc"})
        rows.push_back({{"id", std::to_string(rows.size() + 1)}, {"races", races}, {"rarity", "Rare"}});
    EXPECT_EQ(With<ConfigHero>(rows).GetIdsHeroBasedOnFilter(ERace::Beast), (std::vector{1, 3}));
}

TEST(ConfigGear, ListsWhatAClassWearsAndFindsGearByEitherId) {
    auto gear = [](const char* id, const char* stack, const char* unstack, const char* classes) {
        return Row{{"id", id},      {"stackCatalogId", stack}, {"unstackCatalogId", unstack},
                   {"rarity", "1"}, {"gearType", "Weapon"},    {"heroClazzes", classes}};
    };
    auto worn = [](EClass by) { return ConfigGear::GetListGearByClass(by, ItemRarity::Rare).size(); };
    Replaced table(
        GameConfigManager::configGear, "ConfigGear",
        {gear("1", "a", "b", "Warrior;Knight"), gear("2", "c", "d", "Knight"), gear("3", "b", "e", "Mage")});
    EXPECT_EQ(worn(EClass::Knight), 2u);
    EXPECT_EQ(worn(EClass::Warrior), 1u);
    EXPECT_EQ(worn(EClass::Druid), 0u);
    EXPECT_EQ(GameConfigManager::configGear->GetGearByCatalogId("d")->id, 2);
    EXPECT_EQ(GameConfigManager::configGear->GetGearByCatalogId("b")->id,
              3);  // the id of a stack comes first

    // A broken table doesn't take the place of a sound one.
    GameConfigManager::LoadConfigByTextAssets(
        TextOf("ConfigGear", GameConfigManager::configGear->Columns(),
               {gear("8", "x", "y", "Knight"), gear("9", "z", "w", "Wizard")}));
    EXPECT_EQ(worn(EClass::Knight), 2u);
}

TEST(ConfigSignatureItem, GrowsWithItsLevel) {
    With<ConfigSignatureItem> table(
        Rows{{{"id", "7"}, {"maxLevel", "30"}, {"maxHP", "600"}, {"milestones", "10;20;30"}}});
    const ConfigSignatureItemRecord& item = *table.GetConfigByid(7);
    const struct {
        int level;
        float hp;
        int nextMilestone;
    } cases[] = {{-1, 0, 10}, {0, 10, 10}, {15, 300, 20}, {30, 600, 30}, {45, 900, 30}};
    for (const auto& test : cases) {
        EXPECT_FLOAT_EQ(item.GetHpStats(test.level), test.hp);
        EXPECT_EQ(item.GetNextMilestoneByLevel(test.level), test.nextMilestone);
    }
}

TEST(ConfigAccountLevel, FillsTheBarAndCountsLevelsGained) {
    Replaced table(GameConfigManager::configAccountLevel, "ConfigAccountLevel",
                   {{{"level", "1"}, {"cumXP", "200"}},
                    {{"level", "2"}, {"cumXP", "1000"}},
                    {{"level", "3"}, {"cumXP", "1500"}}});
    EXPECT_FLOAT_EQ(ConfigAccountLevel::GetFillExpPercent(1, 50), 0.25f);
    EXPECT_FLOAT_EQ(ConfigAccountLevel::GetFillExpPercent(3, 1250), 0.5f);
    EXPECT_FLOAT_EQ(ConfigAccountLevel::GetFillExpPercent(3, 900), 0);
    EXPECT_FLOAT_EQ(ConfigAccountLevel::GetFillExpPercent(9, 9999), 1);
    EXPECT_EQ(ConfigAccountLevel::LevelChangeOnUpdateExp(1, 199), 0);
    EXPECT_EQ(ConfigAccountLevel::LevelChangeOnUpdateExp(1, 9999), 2);
    EXPECT_EQ(ConfigAccountLevel::LevelChangeOnUpdateExp(3, 9999), 0);
}

TEST(ConfigSummonBonus, TheGaugeBeginsAgainBehindItsLastStep) {
    With<ConfigSummonBonus> table({{{"id", "1"}, {"tokenRequired", "100"}},
                                   {{"id", "2"}, {"tokenRequired", "200"}},
                                   {{"id", "3"}, {"tokenRequired", "200"}}});
    const struct {
        int tokens, step, start, end;
    } cases[] = {{0, 1, 0, 100}, {100, 2, 100, 300}, {499, 3, 300, 500}, {500, 1, 0, 100}, {-1, 1, 0, 100}};
    for (const auto& test : cases) {
        EXPECT_EQ(table.GetConfigByTotalToken(test.tokens)->id, test.step);
        EXPECT_EQ(table.GetMinMaxTokenGauge(test.tokens), std::pair(test.start, test.end));
    }
}

}  // namespace
}  // namespace talvenor
