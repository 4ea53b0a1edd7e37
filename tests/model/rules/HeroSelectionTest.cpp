#include <gtest/gtest.h>

#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"
#include "model/heroes/SummonTypes.h"
#include "model/items/GearType.h"
#include "model/rules/GameUtils.h"

namespace talvenor {
namespace {

/// A player with a few heroes and gears; items are named by their instance ids.
class HeroSelection : public testing::Test {
protected:
    HeroSelection() {
        GameConfigManager::LoadAll();
        Add("kha", "hero_Kha", "Hero", 3);
        Add("lionias", "hero_Lionias", "Hero", 9);
        Add("durin", "hero_Durin", "Hero", 5);
    }
    ItemRef Add(const char* name, std::string_view itemId, const char* itemClass, int level = 0) {
        auto item = std::make_shared<ItemInstance>(ItemInstance{name, Text(itemId), itemClass});
        if (level) item->SetInt("lv", level);
        player.Inventory.Set(item);
        return item;
    }
    ItemRef AddGear(const char* name, GearType type, EClass wearer, ItemRarity rarity) {
        for (const ConfigGearRecord* gear : GameConfigManager::configGear->Records())
            if (gear->GearType == type && gear->rarity == static_cast<int>(rarity) &&
                std::ranges::find(gear->HeroClazzes, wearer) != gear->HeroClazzes.end())
                return Add(name, gear->unstackCatalogId, "Gear");
        throw std::logic_error("no such gear");
    }
    static std::string Names(const Items& items) {
        std::string names;
        for (const ItemRef& item : items) names += std::string(item->ItemInstanceId) + " ";
        return names;
    }
    ClientDataPlayer player{"me"};
};

TEST_F(HeroSelection, HeroesOfARaceAreSortedByStrength) {
    EXPECT_EQ(Names(GameUtils::GetHeroesByRace(player, ERace::All)), "kha lionias durin ");
    EXPECT_EQ(Names(GameUtils::GetHeroesByRace(player, ERace::Beast)), "lionias kha ");
}

TEST_F(HeroSelection, SuggestsWhoWearsSomethingWorse) {
    auto plain = AddGear("plain", GearType::Weapon, EClass::Warrior, ItemRarity::Common);
    auto good = AddGear("good", GearType::Weapon, EClass::Warrior, ItemRarity::Epic);
    auto helmet = AddGear("helmet", GearType::Head, EClass::Mage, ItemRarity::Rare);
    const auto wear = [&](const char* hero, const char* weapon) {
        auto worn = std::make_shared<EquippedGears>();
        worn->Set(EquippedGears::INDEX_WEAPON, weapon);
        player.Data.KeyEquippedGear.EquippedOfHeroes[hero] = worn;
    };
    wear("kha", "plain");
    wear("lionias", "good");
    EXPECT_EQ(Names(GameUtils::FindSuggestionHeroesWithGear(player, good->ItemId)), "kha ");

    const Items gears{plain, good, helmet};
    EXPECT_EQ(Names(GameUtils::FilterGearsByType(gears, GearType::Weapon, plain)), "good ");
    EXPECT_EQ(Names(GameUtils::FilterGearsByHeroClazz(gears, {EClass::Mage, EClass::Druid})), "helmet ");
    EXPECT_EQ(Names(GameUtils::FilterGearsByHeroClazz(gears, {})), "");
}

TEST_F(HeroSelection, KnowsWhoIsBestAndWhoIsAtTheTop) {
    HeroTeam team(kEmpty);
    EXPECT_EQ(GameUtils::GetHeroStrongestInList(team), nullptr);
    for (int slot : {0, 1, 2})
        team[slot] =
            std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = slot + 1, .level = slot == 1 ? 90 : 1});
    EXPECT_EQ(GameUtils::GetHeroStrongestInList(team)->id, 2);

    ItemRef hero = player.Inventory.FindFromInstanceId("kha");
    hero->SetInt("t", 5);
    hero->SetInt("d", 3);
    EXPECT_FALSE(GameUtils::IsMaxAscend(hero.get()));
    hero->SetInt("d", 4);
    EXPECT_TRUE(GameUtils::IsMaxAscend(hero.get()));
}

TEST_F(HeroSelection, FollowsWhatTheServerChanges) {
    player.Sync({.JsonUpdateItems = {R"({"ItemInstanceId":"kha","ItemId":"hero_Kha","ItemClass":"Hero",
                                         "CustomData":{"lv":"40"}})"},
                 .RevokeItems = {"kha", "durin"}});
    EXPECT_EQ(Names(GameUtils::GetHeroesByRace(player, ERace::All)), "lionias kha ");
    EXPECT_EQ(PFHero::GetLevel(*player.Inventory.FindFromInstanceId("kha")), 40);
}

TEST_F(HeroSelection, SummonsHaveToBePaid) {
    const auto canPay = [&](auto type) {
        return GameUtils::IsValidResourceSummonHero(type, player.Currency, player.Inventory);
    };
    EXPECT_FALSE(canPay(SummonHeroType::GEM));
    player.Currency.Gem = 500;
    EXPECT_TRUE(canPay(GrandSummonType::GEM));
    EXPECT_FALSE(canPay(GrandSummonType::GEM_PACK10));
    EXPECT_FALSE(canPay(GrandSummonType::GRAND_SCROLL));
    Add("scrolls", "GRAND_SCROLL", "ItemConsumable")->RemainingUses = 9;
    EXPECT_TRUE(canPay(GrandSummonType::GRAND_SCROLL));
    EXPECT_FALSE(canPay(GrandSummonType::GRAND_SCROLL_PACK10));
    EXPECT_TRUE(canPay(SummonHeroType::HERO_CHOICE_CARD));
}

}  // namespace
}  // namespace talvenor
