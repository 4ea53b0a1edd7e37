#include <gtest/gtest.h>

#include "model/battle/GameMode.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/items/HeroGearInfo.h"
#include "support/EngineTest.h"

namespace talvenor {
namespace {

using Entity = SyncEntityName;

struct BattleEntries : EngineTest {
    ClientDataPlayer player{"me"};

    BattleEntries() { GameConfigManager::LoadAll(); }
    ItemRef Add(const char* id, const char* itemId, const char* itemClass, int level = 1) {
        auto item = std::make_shared<ItemInstance>(ItemInstance{id, itemId, itemClass});
        item->SetInt("lv", level);
        player.Inventory.Set(item);
        return item;
    }
    void Push(int entity, const char* json) { player.Sync({.JsonEntities = {{entity, json}}}); }
    auto Entry(const char* id, GameMode mode = GameMode::CAMPAIGN) {
        return player.GetBattleHeroInfo(id, mode);
    }
};

TEST_F(BattleEntries, AnOwnHeroEntersWithItsGearAndProgress) {
    ItemRef kha = Add("kha", "hero_Kha", "Hero", 30);
    PFHero::SetTier(*kha, 2);
    PFHero::SetSignature(*kha, 4);
    ItemRef blade = Add("blade", "ZEUS_AEGIS", "Artifact");
    PFArtifact::SetStar(*blade, 2);
    Push(Entity::EQUIPPED_GEAR, R"({"0":{"kha":[null,null,null,null,"blade"]},"2":{"kha":7}})");
    Push(Entity::ELDER_TREE_INFO, R"({"currentRank":12})");
    const auto entry = Entry("kha");
    ASSERT_TRUE(entry);
    EXPECT_EQ(entry->id, 2);
    EXPECT_EQ(entry->instanceId, "kha");
    EXPECT_EQ((std::array{entry->level, entry->tier, entry->signatureLevel, entry->levelTree, entry->skinId}),
              (std::array{30, 2, 4, 12, 7}));
    ASSERT_EQ(entry->listGearEquipped.size(), 1u);
    EXPECT_EQ(entry->listGearEquipped[0]->lv, 2);

    Add("vy", "hero_Vy", "Hero");
    EXPECT_TRUE(Entry("vy")->listGearEquipped.IsNull()) << "none, and no empty list";
    EXPECT_FALSE(Entry(""));
    EXPECT_FALSE(Entry("somebody"));
}

TEST_F(BattleEntries, TheResonatedRiseToTheSeventhOrTheBlessing) {
    ItemRef small = Add("small", "hero_Kha", "Hero", 50);
    Push(Entity::SHOP_RESONATE, R"({"slotData":[null,{"0":"small"}],"levelStrengthen":125})");
    EXPECT_EQ(player.GetLevelHero(*small), 1) << "there are no seven";
    for (int i = 0; i < 7; ++i) Add(std::to_string(i).c_str(), "hero_Vy", "Hero", 180 + i);
    EXPECT_EQ(player.GetLevelHero(*small), 180);
    EXPECT_EQ(player.GetLevelStrengthen(*small), 0);
    Push(Entity::SHOP_RESONATE, R"({"slotData":[{"0":"small"}],"strengthBlessing":1,"levelStrengthen":125})");
    EXPECT_EQ(player.GetLevelHero(*small), 252);
    EXPECT_EQ(player.GetLevelStrengthen(*small), 125);
}

TEST_F(BattleEntries, TrialHeroesWearASet) {
    ItemRef trial = Add("trial", "hero_Kha_Trial", "HeroTrial", 245);
    EXPECT_EQ(player.GetLevelStrengthen(*trial), 50);
    PFHeroTrial::SetGearInfo(*trial, "3_2_5");
    const auto worn = Entry("trial")->listGearEquipped;
    ASSERT_FALSE(worn.empty());
    EXPECT_EQ(worn.back()->idx, worn.Count() - 1);
    EXPECT_EQ((std::array{worn[0]->rarity, worn[0]->tier, worn[0]->lv}), (std::array{3, 2, 5}));
    PFHeroTrial::SetGearInfo(*trial, "3_x");
    EXPECT_TRUE(Entry("trial")->listGearEquipped.empty());
}

TEST_F(BattleEntries, RentedHeroesFightAtThePlayersLevel) {
    Add("kha", "hero_Kha", "Hero", 60);
    Push(Entity::FRIEND_RENT_MERCENARIES,
         R"({"Slots":[{"heroItemId":"hero_Vy","ownerId":"A1","tier":4,"levelTree":3}]})");
    const auto entry = Entry("Mercenary-A1-hero_Vy");
    ASSERT_TRUE(entry);
    EXPECT_EQ((std::array{entry->id, entry->level, entry->tier, entry->levelTree}),
              (std::array{56, 60, 4, 3}));
    EXPECT_FALSE(Entry("Mercenary-B2-hero_Vy"));
}

TEST_F(BattleEntries, HeroesOfARunAreFoundOnlyInItsMode) {
    Push(Entity::DUNGEON_MODE, R"({"4":[{"2":"sp_1"}]})");
    const auto entry = Entry("sp_1", GameMode::DUNGEON);
    ASSERT_TRUE(entry);
    entry->hpPercent = 0.5f;
    EXPECT_EQ(Entry("sp_1", GameMode::DUNGEON)->hpPercent, 0.5f);
    EXPECT_FALSE(Entry("sp_1", GameMode::MATRIX));
    EXPECT_FALSE(Entry("sp_1", GameMode::ARENA));
}

TEST_F(BattleEntries, InCastlesAllAreEquallyArmed) {
    for (const auto& [level, inCastle] : {std::pair(230, 240), {255, 241}, {260, 242}}) {
        Add("kha", "hero_Kha", "Hero", level);
        EXPECT_EQ(player.GetBattleHeroInfoInCastle("kha")->level, inCastle);
    }
    EXPECT_EQ(player.GetBattleHeroInfoInCastle("kha")->hpPercent, 1);
    Push(Entity::CASTLE_LORD, R"({"ih":{"2":0.35},"ft":2})");
    EXPECT_FLOAT_EQ(player.GetBattleHeroInfoInCastle("kha")->hpPercent, 0.35f);
    EXPECT_EQ(player.GetBattleHeroInfoInCastle("kha")->tier, 5);
    EXPECT_EQ(player.GetTotalCastleTicket(), 2);
    EXPECT_TRUE(player.GetCastleAttackingFormation().IsNull());
}

TEST_F(BattleEntries, EmblemsPayForSignatures) {
    const auto own = [&](const char* item, int count) { Add(item, item, "Emblem")->RemainingUses = count; };
    const ConfigSignatureEnhanceRecord* price = nullptr;
    for (const auto* record : GameConfigManager::ConfigSignatureEnhance->Records())
        if (!price && record->mighty > 1) price = record;
    ASSERT_TRUE(price) << "the highest levels take emblems of the race";
    const auto canPay = [&](ERace race) { return player.HasResourceToLevelupSignature(price->lv, race); };
    own("EMBLEM_ELF", price->mighty - 1);
    EXPECT_FALSE(canPay(ERace::Elf));
    own("ITEM_EMBLEM", 1);
    EXPECT_TRUE(canPay(ERace::Elf)) << "chests stand in for them";
    EXPECT_FALSE(canPay(ERace::None));
}

}  // namespace
}  // namespace talvenor
