#include <gtest/gtest.h>

#include "model/items/GiftPack.h"
#include "model/rules/GameUtils.h"

namespace talvenor {
namespace {

TEST(GameUtils, KnowsItemsByTheirIds) {
    const struct {
        const char* id;
        ItemRewardType reward;
        ItemConsumableType consumable;
    } cases[] = {{"Gear_1203", ItemRewardType::GEAR, ItemConsumableType::NONE},
                 {"EnhanceTokenEpic", ItemRewardType::ENHANCE_TOKEN_EPIC, ItemConsumableType::NONE},
                 {"EMBLEM_ELF", ItemRewardType::EMBLEM_ELF, ItemConsumableType::NONE},
                 {"EMBLEM_OF_NOBODY", ItemRewardType::NONE, ItemConsumableType::NONE},
                 {"RARE_SOULSTONE", ItemRewardType::RARE_SOULSTONE, ItemConsumableType::RARE_SOULSTONE},
                 {"CHOICE_CHEST_LEGEND", ItemRewardType::NONE, ItemConsumableType::ITEM_CHOICE_CHEST},
                 {"GP", ItemRewardType::CLAN_COIN, ItemConsumableType::NONE},
                 {"BE", ItemRewardType::NONE, ItemConsumableType::NONE}};
    for (const auto& test : cases) {
        EXPECT_EQ(GameUtils::GetItemRewardTypeById(test.id), test.reward) << test.id;
        EXPECT_EQ(GameUtils::GetItemConsumableTypeById(test.id), test.consumable) << test.id;
    }
}

TEST(GameUtils, MergesBundlesItemByItem) {
    GiftPack one, two;
    one.IncGold(5);
    one.AddItem("A", 2);
    one.AddItem("B", 1);
    two.IncGold(7);
    two.AddItem("B", 3);
    two.AddItem("C", 1);
    GiftPack merged = GameUtils::MergeGiftPack(one, two);
    EXPECT_EQ(merged.PrimitiveInts, (Map<Text, int>{{"GO", 12}}));
    EXPECT_EQ(merged.Items, (List<Text>{"A", "B", "C"}));
    EXPECT_EQ(merged.ItemQuantities, (List<int>{2, 4, 1}));
}

}  // namespace
}  // namespace talvenor
