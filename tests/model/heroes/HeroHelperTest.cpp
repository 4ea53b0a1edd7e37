#include <gtest/gtest.h>

#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GearType.h"
#include "model/items/HeroGearInfo.h"
#include "model/rules/GameFormula.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

struct HeroNumbers : EngineTest {
    ClientDataPlayer player{"me"};

    HeroNumbers() { GameConfigManager::LoadAll(); }
    ItemRef Add(const std::string& id, const std::string& itemId, const char* itemClass) {
        auto item = std::make_shared<ItemInstance>(ItemInstance{id, itemId, itemClass});
        player.Inventory.Set(item);
        return item;
    }
    static const ConfigGearRecord& Gear(ItemRarity rarity, GearType type = GearType::Weapon,
                                        size_t which = 0) {
        for (const ConfigGearRecord* gear : ConfigGear::GetListGearByClass(
                 GameConfigManager::configHero->GetConfigRecordById(2)->Classes_(), rarity))
            if (gear->GearType == type && which-- == 0) return *gear;
        throw std::runtime_error("no such gear");
    }
};

TEST_F(HeroNumbers, AddUpFromAllThatAHeroHas) {
    const ConfigHeroRecord& kha = *GameConfigManager::configHero->GetConfigRecordById(2);
    const BattleHeroInfo bare{.id = 2, .level = 60, .tier = 3, .division = 1};
    const BaseAttribute basic = HeroHelper::BasicAttribute(kha, bare),
                        alone = HeroHelper::FindHeroStats(bare);
    EXPECT_EQ(alone.maxHP, basic.maxHP);
    EXPECT_EQ(alone.power, GameFormula::GetTotalPowerRating(basic, &kha));

    const ConfigGearRecord& sword = Gear(ItemRarity::Legendary);
    BattleHeroInfo worn = bare;
    worn.listGearEquipped = {std::make_shared<HeroGearInfo>(
        HeroGearInfo{.id = sword.id, .lv = 99, .rarity = sword.rarity, .isRaceBonus = true})};
    const BaseAttribute gear = HeroHelper::FindGearAttributes(*worn.listGearEquipped[0]);
    EXPECT_EQ(gear.level, 7) << "the most stars of its rarity";
    worn.listGearEquipped[0]->lv = 7;
    EXPECT_EQ(HeroHelper::FindHeroStats(worn).atkDamage,
              basic.atkDamage + gear.atkDamage + gear.Copy(0.3f).atkDamage);
    const int team = HeroHelper::GetFormationPowerRating({{3, std::make_shared<BattleHeroInfo>(worn)}});
    worn.listGearEquipped[0]->isRaceBonus = false;
    EXPECT_EQ(team, HeroHelper::FindHeroStats(worn).power) << "without what its race adds";
    worn.skinId = 1;
    EXPECT_GT(HeroHelper::FindHeroStats(worn).power, team);
    EXPECT_EQ(HeroHelper::FindHeroStats(worn).power, GameFormula::GetHeroPowerRating(worn)) << "of his team";

    BattleHeroInfo wise = bare;
    wise.levelTree = 100;
    EXPECT_EQ(HeroHelper::FindHeroStats(wise).maxHP,
              basic.maxHP + static_cast<int>(static_cast<float>(basic.maxHP) * 0.2f));
}

TEST_F(HeroNumbers, UltimateGearGetsStrongerWithItsTier) {
    const ConfigGearRecord& gear = Gear(ItemRarity::Ultimate);
    HeroGearInfo info{.id = gear.id, .lv = 20};
    const auto power = [&](int tier) {
        info.tier = tier;
        return GameFormula::GetTotalPowerRating(HeroHelper::FindGearAttributes(info), nullptr);
    };
    EXPECT_GT(power(3), power(0));
    EXPECT_EQ(power(5), power(0)) << "there is no such tier";
}

TEST_F(HeroNumbers, SuggestTheBestFreeGearThatIsBetterThanTheOwn) {
    const ItemRef kha = Add("kha", "hero_Kha", "Hero");
    const std::string rare = Gear(ItemRarity::Rare).stackCatalogId,
                      epic = Gear(ItemRarity::Epic).stackCatalogId;
    const ItemRef old = Add("old", rare, "Gear"), other = Add("other", rare, "Gear"),
                  good = Add("good", epic, "Gear");
    const auto classes = GameConfigManager::configHero->GetConfigRecordById(2)->Classes();
    const auto suggested = [&](const std::unordered_set<Text>& busy) {
        return HeroHelper::FindRelevantFreeGears(*kha, {old, other, good}, classes, busy, {old});
    };
    EXPECT_EQ(suggested({"old"}), Items{good});
    EXPECT_TRUE(suggested({"old", "good"}).empty()) << "one just like its own";
    PFGear::SetStar(*other, 2);
    EXPECT_EQ(suggested({"old", "good"}), Items{other});

    // A gear with a bonus for the hero's race is worth as much as another with three stars.
    const ItemRef fitting = Add("fitting", epic, "Gear");
    PFGear::SetRaceBonus(*fitting, GameConfigManager::configHero->GetConfigRecordById(2)->Race_());
    PFGear::SetStar(*good, 3);
    EXPECT_EQ(HeroHelper::FindRelevantFreeGears(*kha, {fitting, good}, classes, {}, {}), Items{fitting});
    EXPECT_TRUE(HeroHelper::FindRelevantFreeGears(*kha, {fitting, good}, classes, {}, {good}).empty());
}

TEST_F(HeroNumbers, TellWhichSkillRises) {
    const ConfigHeroRecord& kha = *GameConfigManager::configHero->GetConfigRecordById(2);
    int rises = 0;
    for (int level = 1; level < 240; ++level) {
        const auto rise = HeroHelper::GetChangeSkillLevel(kha, level, level + 1);
        if (!rise) continue;
        ++rises;
        EXPECT_GT(rise->newLevel, rise->currentLevel);
        EXPECT_FALSE(rise->skill.empty());
    }
    EXPECT_GT(rises, 2);
}

TEST_F(HeroNumbers, TotalPowerIsThatOfTheHeroPages) {
    const ItemRef kha = Add("kha", "hero_Kha", "Hero");
    Add("blade", Gear(ItemRarity::Epic).unstackCatalogId, "Gear");
    player.Sync({.JsonEntities = {{SyncEntityName::EQUIPPED_GEAR, R"({"0":{"kha":["blade"]}})"}}});
    int told = 0;
    player.Inventory.OnTotalPowerChanged.Add([&](int power) { told = power; });
    EXPECT_EQ(player.Inventory.UpdateTotalPowerRating(player), HeroHelper::FindHeroStats(player, *kha).power);
    EXPECT_GT(told, HeroHelper::FindHeroStats({.id = 2, .level = 1}).power);
}

}  // namespace
}  // namespace talvenor
