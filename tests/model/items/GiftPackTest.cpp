#include <gtest/gtest.h>

#include "engine/describe/Json.h"
#include "engine/describe/MessagePack.h"
#include "model/items/CustomItemReward.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemRarity.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

TEST(GiftPackTest, TakesUnitsAwayAndMergesWhatIsLeft) {
    const auto left = [](const List<Text>& taken) {
        GiftPack pack;
        pack.Items = {"x", "y", "x"};
        pack.ItemQuantities = {1, 2, 3};
        pack.RemoveItems(taken);
        std::string text;
        for (int i = 0; i < pack.Items.Count(); ++i)
            text += std::string(pack.Items[i]) + std::to_string(pack.ItemQuantities[i]);
        return text;
    };
    EXPECT_EQ(left({"y"}), "x4y1");
    EXPECT_EQ(left({"x", "x", "x", "x"}), "y2");
    EXPECT_EQ(left({"y", "y", "y", "z"}), "x4");
}

TEST(GiftPackTest, RewardsWithoutAnAmountAreSkipped) {
    auto fromText = FromJson<GiftPack>(R"({"Items": ["x", "y"], "ItemQuantities": [1],
                                                 "CurrenciesUnstack": ["GO"]})");
    ASSERT_TRUE(fromText);
    EXPECT_EQ(fromText->Items, List<Text>{"x"});
    EXPECT_TRUE(fromText->CurrenciesUnstack.empty());
    GiftPack uneven;
    uneven.Items = {"x"}, uneven.ItemQuantities = {1, 2};
    auto fromPeer = FromMessagePack<GiftPack>(ToMessagePack(uneven));
    ASSERT_TRUE(fromPeer);
    EXPECT_EQ(fromPeer->ItemQuantities, List<int>{1});
}

TEST(GiftPackTest, AddsWhatTablesName) {
    GiftPack pack;
    pack.AddItems({{"GO", 5}, {"FP", 10}, {"go", 5}});
    pack.AddCustomRewards({{.itemId = "ENHANCE_TOKEN", .quantity = 5}, {.itemId = "GE", .quantity = 0}});
    pack.AddHeroCardByTowerRace(TowerRace::Elf, ItemRarity::Epic, 3);
    pack.AddHeroCardByTowerRace(TowerRace::Normal, ItemRarity::Rare, 1);
    EXPECT_EQ(pack.Items, (List<Text>{"go", "EnhanceTokenCommon", "EPIC_ELF_CARD"}));
    EXPECT_EQ(pack.PrimitiveInts, (Map<Text, int>{{"GO", 5}}));

    GiftPack sum;
    sum.AddGiftPack(pack);
    sum.AddGiftPack(pack);
    sum.AddCurrencyUnstack("GO", 1);
    EXPECT_EQ(sum.GetPrimitiveInt("GO"), 10);
    EXPECT_EQ(sum.ItemQuantities, (List<int>{10, 10, 6}));
    EXPECT_EQ(sum.Count(), 6);
}

}  // namespace talvenor
