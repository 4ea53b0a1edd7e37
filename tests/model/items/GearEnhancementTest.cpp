#include "model/config/GameConfigManager.h"
#include "model/items/GearEnhancement.h"
#include "model/items/GearRules.h"
#include "support/EngineTest.h"

namespace talvenor {

struct GearEnhancementTest : EngineTest {
    GearEnhancementTest() { GameConfigManager::LoadAll(); }
    static ItemInstance Gear(const char* id, int star, int points = 0) {
        ItemInstance gear{.ItemId = id, .ItemClass = "Gear"};
        gear.SetInt("star", star);
        gear.SetInt("ep", points);
        return gear;
    }
};

TEST_F(GearEnhancementTest, PointsBecomeStars) {
    const struct {
        const char* gear;
        int star, points, gained, newStar, rest;
    } cases[] = {
        {"Gear_Rare_Head_K_W", 0, 40, 59, 0, 99},
        {"Gear_Rare_Head_K_W", 0, 40, 60, 1, 0},
        {"Gear_Rare_Head_K_W", 0, 0, 310, 2, 10},
        {"Gear_Rare_Head_K_W", 2, 0, 1000, 3, 700},  // there is no fourth star
        {"Gear_Common_Head_K_W", 0, 0, 1000, 0, 1000},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.gained);
        const auto now = GearEnhancement::After(Gear(one.gear, one.star, one.points), one.gained);
        EXPECT_EQ(now.star, one.newStar);
        EXPECT_EQ(now.points, one.rest);
    }
}

TEST_F(GearEnhancementTest, MaterialIsWorthItsTable) {
    EXPECT_EQ(GearEnhancement::PointsOf(Gear("Gear_Rare_Head_K_W_Stack", 0)), 60);
    EXPECT_EQ(GearEnhancement::PointsOf(Gear("Gear_Rare_Head_K_W", 2)), 160);
    EXPECT_EQ(GearEnhancement::PointsOf({.ItemId = "EnhanceTokenEpic"}), 100);
    EXPECT_EQ(GearEnhancement::PointsOf({.ItemId = "RESET_SCROLL"}), 0);
}

TEST_F(GearEnhancementTest, OnlyUltimateGearHasStones) {
    ItemInstance gear = Gear("Gear_Ulti_Head_K_W", 12);
    EXPECT_EQ(GearRules::StoneFor(gear), "ENHANCE_STONE_T1_K_W");
    const BaseAttribute before = GearRules::StatsAt(gear, 12);
    gear.SetInt("stone", 1);
    EXPECT_EQ(GearRules::StoneFor(gear), "ENHANCE_STONE_T2_K_W");
    EXPECT_GT(GearRules::StatsAt(gear, 12).maxHP, before.maxHP);
    gear.SetInt("stone", 2);
    EXPECT_EQ(GearRules::StoneFor(gear), "");
    EXPECT_EQ(GearRules::StoneFor(Gear("Gear_Rare_Head_K_W", 0)), "");
}

}  // namespace talvenor
