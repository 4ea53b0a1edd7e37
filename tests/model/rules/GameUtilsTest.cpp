#include <gtest/gtest.h>

#include "engine/text/Translate.h"
#include "items/ItemDetail.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/rules/GameUtils.h"
#include "model/social/ClanTypes.h"

namespace talvenor {
namespace {

TEST(GameUtils, WritesNumbersShortWhereThereIsNoRoom) {
    const struct {
        int value;
        const char *amount, *price;
    } cases[] = {{-5, "0", "0"},
                 {99'999, "99999", "99999"},
                 {100'000, "100K", "100K"},
                 {1'500'000, "1500K", "1500K"},
                 {9'999'999, "9999K", "9999999"},
                 {12'345'678, "12M", "12345678"},
                 {20'000'000, "20M", "20M"}};
    for (const auto& test : cases) {
        EXPECT_EQ(GameUtils::MinimizeValue(test.value), test.amount);
        EXPECT_EQ(GameUtils::MinimizePrice(test.value), test.price);
    }
    EXPECT_EQ(GameUtils::MinimizeValue(1, false), "");
    EXPECT_EQ(GameUtils::MakeOweAndRequireText(5, 10), "<color=#f2433f>5</color>/<color=#fff2c5>10</color>");
    EXPECT_EQ(GameUtils::MakeOweAndRequireText(5, 10, true),
              "<color=#fff2c5>5</color>/<color=#fff2c5>10</color>");
}

TEST(GameUtils, TellsHowLongSomethingTakesOrIsAgo) {
    const struct {
        int seconds;
        const char *left, *chinese, *ago, *agoUpTo3Days;
    } cases[] = {{-1, "", "00:00:00", "Now", "Now"},
                 {59, "0m 59s", "00:00:59", "Now", "Now"},
                 {3'700, "1h 1m 40s", "01:01:40", "1h ago", "1h ago"},
                 {5'400, "1h 30m 0s", "01:30:00", "1h 30m ago", "1h 30m ago"},
                 {89'999, "1d 0h", "24:59:59", "1d ago", "1d ago"},
                 {200'000, "2d 7h", "55:33:20", "2d 7h ago", "2d 7h ago"},
                 {300'000, "3d 11h", "83:20:00", "3d 11h ago", "3d ago"}};
    for (const auto& test : cases) {
        EXPECT_EQ(GameUtils::GetStringTimeByTotalSeconds_Default(test.seconds), test.left);
        EXPECT_EQ(GameUtils::GetStringTimeByTotalSeconds_Chinese(test.seconds), test.chinese);
        EXPECT_EQ(GameUtils::GetStringTimeByTotalSecondsForChat(test.seconds), test.ago);
        EXPECT_EQ(GameUtils::GetRestrictedStringTimeByTotalSecond(test.seconds, 3), test.agoUpTo3Days);
    }
}

/// As a tap on it tells.
TEST(GameUtils, HasWordsForWhateverCanBeWon) {
    GameConfigManager::LoadAll();
    std::vector<std::string> ids;
    for (const auto* skin : GameConfigManager::configHeroSkin->Records()) ids.push_back(skin->catalogId);
    for (const auto* names : {&NamesOf<ItemRewardType>(), &NamesOf<ItemConsumableType>()})
        for (const EnumNames::Entry& entry : names->entries)
            if (entry.value != 0) ids.emplace_back(entry.name);
    for (const std::string& id : ids) {
        const ItemDetailRef item = MakeItemDetail(id, 1);
        ASSERT_TRUE(item) << id;
        const auto type = item->itemConsumableType;
        const bool isConsumable = type != ItemConsumableType::NONE;
        const std::string name = isConsumable
                                     ? GameUtils::GetNameItemConsumable(type)
                                     : GameUtils::GetNameItemReward(item->itemRewardType, item->itemID);
        const std::string words =
            isConsumable ? GameUtils::GetDescriptionItemConsumable(type)
                         : GameUtils::GetDescriptionItemReward(item->itemRewardType, item->itemID);
        EXPECT_EQ((name + words).find('_'), name.npos) << id << ": " << name << ", " << words;
    }
}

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
    EXPECT_EQ(GameUtils::GetTimeItemConsumable(ItemConsumableType::HERO_EXP_8_HOURS), "8h");
    EXPECT_EQ(GameUtils::GetTimeItemConsumableWithNoName(ItemConsumableType::CHEST_30_GEM), "");
    EXPECT_EQ(GameUtils::GetGoldPackNameById(7), "com.orlent.talvenor.goldpack1");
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
