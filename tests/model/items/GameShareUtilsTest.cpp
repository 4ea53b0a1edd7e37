#include <gtest/gtest.h>

#include "foundation/UtcTime.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/data/PFInventory.h"
#include "model/heroes/ERace.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/CatalogItem.h"
#include "model/items/CustomItemReward.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/items/HeroGearInfo.h"
#include "model/items/ItemConsumableType.h"
#include "model/modes/TowerRace.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

using namespace GameShareUtils;

struct SharedRules : EngineTest {
    PFInventory inventory;

    SharedRules() { GameConfigManager::LoadAll(); }
    ItemRef Add(int level, int tier = 0, int division = 0) {
        const Text id = std::to_string(inventory.All().size());
        auto hero = std::make_shared<ItemInstance>(ItemInstance{id, "hero_Kha", "Hero"});
        PFHero::SetLevel(*hero, level);
        PFHero::SetTier(*hero, tier);
        PFHero::SetDivision(*hero, division);
        inventory.Set(hero);
        return hero;
    }
};

TEST_F(SharedRules, ReadIds) {
    EXPECT_EQ(GearRaceChoiceChest("Epic_GearChoiceChest_Elf"), ERace::Elf);
    EXPECT_EQ(GearRaceChoiceChest("Other_Elf"), ERace::None);
    EXPECT_EQ(GetHeroCardTypeByTowerRace(TowerRace::Goblin, ItemRarity::Epic),
              ItemConsumableType::EPIC_GOBLIN_CARD);
    EXPECT_EQ(GetHeroCardTypeByTowerRace(TowerRace::Normal, ItemRarity::Epic), ItemConsumableType::NONE);
    EXPECT_EQ(GetHeroCardTypeByTowerRace(TowerRace::Elf, ItemRarity::Immortal), ItemConsumableType::NONE);
}

TEST_F(SharedRules, MakeBundlesOfWhatCatalogItemsHold) {
    const CatalogItem box{.ItemId = "box",
                          .ItemClass = "GiftBox",
                          .Description = "UI_X",
                          .CustomData = R"({"exp":"100","code":"X","strange":"1"})",
                          .Container = std::make_shared<CatalogItemContainer>(
                              CatalogItemContainer{{"ELIXIR", "ELIXIR"}, {{"GE", 50}}})};
    const DateTime start = UtcTime::Now();
    const GiftPack gift = ConvertItemInstanceToGiftPack({.ItemInstanceId = "1", .ItemId = "box"}, &box);
    EXPECT_EQ(gift.PrimitiveInts, (Map<Text, int>{{"GE", 50}, {"exp", 100}}));
    EXPECT_EQ(gift.Items, List<Text>{"ELIXIR"});
    EXPECT_EQ(gift.ItemQuantities, List<int>{2});
    EXPECT_GE(gift.Expiration, start.AddDays(7)) << "it has no date of its own";
    EXPECT_FALSE(ConvertCustomItemToGiftPack({}));
}

TEST_F(SharedRules, FindTheHeroesThatOthersResonateWith) {
    for (int level = 100; level > 0; level -= 10) Add(level);
    EXPECT_EQ(GetHeroesHighestLevel(inventory, 7).minLevel, 40);
    EXPECT_EQ(GetHeroesHighestLevel(inventory, 11).minLevel, 1) << "there are only ten";
    ShopResonate resonate;
    for (const char* id : {"0", "1"})
        resonate.slotData.push_back(
            std::make_shared<PFShopSlotResonate>(PFShopSlotResonate{.heroInstanceId = id}));
    const auto rest = GetHeroesHighestLevel(inventory, 7, &resonate);
    EXPECT_EQ(rest.heroes[0]->ItemInstanceId, "2");
    EXPECT_EQ(rest.minLevel, 20);
    resonate.strengthBlessing = 1;
    resonate.levelStrengthen = 25;
    EXPECT_EQ(GetHeroesHighestLevel(inventory, 7, &resonate).minLevel, 242);
}

TEST_F(SharedRules, OpenTheBlessingForSevenGrownHeroes) {
    for (int i = 0; i < 6; ++i) Add(240, i < 3 ? 5 : 4, 1);
    Add(240, 4, 0);
    List<Text> grown = kEmpty;
    EXPECT_FALSE(CanOpenStrengthenBlessing(inventory, grown));
    EXPECT_EQ(GetLevelLimitStrengthenBlessing(inventory), 270);
    Add(250, 5);
    grown.clear();
    EXPECT_TRUE(CanOpenStrengthenBlessing(inventory, grown));
    EXPECT_EQ(grown.size(), 7u);
    for (int i = 0; i < 60; ++i) Add(1, 5);
    EXPECT_TRUE(GameConfigManager::ConfigStrengthenBlessing->GetRecordByIndex(
        GetLevelLimitStrengthenBlessing(inventory) - 1))
        << "no more levels than can be bought";
}

TEST_F(SharedRules, LendAWholeSetOfGear) {
    const auto set = GetHeroGear("hero_Kha", ItemRarity::Ultimate);
    EXPECT_EQ(set.size(), 4u);
    EXPECT_TRUE(set.empty() || set[0]->isRaceBonus);
    EXPECT_TRUE(GetHeroGear("hero_Nobody", ItemRarity::Ultimate).IsNull());
}

}  // namespace
}  // namespace talvenor
