#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Label.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "support/EngineTest.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

struct ItemDetailTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> player = std::make_shared<ClientDataPlayer>("me");
    ItemDetailTest() {
        GameConfigManager::LoadAll();
        SetPlayerMe(player);
    }
    /// Returns the number and marks of each item: flying, bonus, hero, shard, elder tree, subscribed, avatar
    /// frame.
    static std::string Read(const ItemDetails& details) {
        std::string text;
        for (const ItemDetailRef& d : details) {
            text += d->currencyType.empty() ? std::string(d->itemID) : std::string(d->currencyType);
            text += ' ' + std::to_string(d->num);
            for (const auto& [mark, on] : {std::pair{'f', d->isFlyingCurrency},
                                           {'b', d->isBonus},
                                           {'h', d->isHeroItem},
                                           {'s', d->isShardItem},
                                           {'e', d->isElderTreeExp},
                                           {'u', d->isSubscribed},
                                           {'a', d->isFrame}})
                if (on) text += mark;
            text += '|';
        }
        return text;
    }
};

TEST_F(ItemDetailTest, EachFormOfARewardHasItsOwnMarks) {
    GiftPack pack;
    pack.PrimitiveInts = {{"GE", 5}, {"HX", 7}, {"WEEKLY_AP", 1}, {"nothing", 1}};
    pack.ItemsBonus = {{"GE", 1}, {"WEEKLY_AP", 1}};
    pack.AddCurrencyUnstack("HX", 3);
    pack.AddCurrencyUnstack("GO_SUBS", 4);
    pack.AddCurrencyUnstack("GE_SUBS", 4);
    pack.AddItem("hero_Kha", 1);
    pack.AddItem("shard_Kha", 9);
    pack.AddItem("EMBLEM_SUPER", 2);
    pack.AddItem("FRAME_1", 3);
    pack.AddItem("nonsense", 1);
    std::vector<std::string> errors;
    {
        const LogWatcher watcher([&](LogLevel level, std::string_view line) {
            if (level == LogLevel::Error) errors.emplace_back(line);
        });
        EXPECT_EQ(
            Read(MakeItemDetails(pack)),
            "GE 5fb|HX 7|WEEKLY_AP 1f|HX 3f|GO_SUBS 4fu|hero_Kha 1h|hero_Kha 9s|EMBLEM_SUPER 2|FRAME_1 0a|");
    }
    EXPECT_EQ(errors,
              (std::vector<std::string>{"ItemGrid: not implement PrimitiveInts nothing",
                                        "ItemGrid: not implement CurrenciesUnstack GE_SUBS",
                                        "ItemGrid: not implement item catalogId=nonsense, quantity=1"}));
    const Map<Text, int> amounts{{"ge", 5}, {"HX", 7}, {"hero_Kha", 1}, {"EMBLEM_SUPER", 2}};
    EXPECT_EQ(Read(MakeItemDetails(amounts, false, {}, true)), "GE 5fb|HX 7b| 1h| 2b|");
    EXPECT_EQ(Read({MakeItemDetail("HX", 7)}), "HX 7f|");
    EXPECT_EQ(MakeItemDetails(pack, true, {ItemRarity::Legendary, ItemRarity::Epic})[5]->itemRarity,
              ItemRarity::Legendary);
}

TEST_F(ItemDetailTest, ShardsOfAHeroAtItsPeakFeedTheTree) {
    auto hero = std::make_shared<ItemInstance>();
    hero->ItemInstanceId = "1", hero->ItemId = "hero_Kha", hero->ItemClass = "Hero";
    hero->SetInt("t", 5);
    hero->SetInt("d", 4);
    player->Inventory.Set(hero);
    GiftPack pack;
    pack.AddItem("shard_Kha", 9);
    EXPECT_EQ(Read(MakeItemDetails(pack)), "hero_Kha 9e|");
    EXPECT_EQ(Read({MakeItemDetail("shard_Kha", 9)}), "hero_Kha 9s|");
}

TEST_F(ItemDetailTest, CellsAreFilledAgainAndAgain) {
    const Ref<SceneObject> object = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/ItemGrid"));
    auto& grid = *object->Get<ItemGrid>();
    GiftPack pack;
    pack.heroTrialCustomData = "60_3_2";
    pack.AddItem("hero_Kha_Trial", 1);
    pack.IncGold(150000);
    pack.IncGem(1);
    grid.SetGiftPack(pack);
    ASSERT_EQ(grid.listComps.size(), 3u);
    EXPECT_EQ(grid.listComps[0]->txt_num->GetText(), "150K");
    EXPECT_EQ(grid.listComps[1]->txt_num->GetText(), "");
    EXPECT_EQ(grid.listComps[2]->txt_level->GetText(), "Lv.60");
    EXPECT_TRUE(grid.listComps[2]->pnl_Division->Child(2)->IsActive());
    grid.AddRewards(pack, true);
    EXPECT_EQ(grid.listComps.size(), 6u);
    EXPECT_TRUE(grid.listComps[5]->pnl_bonus->IsActive());
    grid.SetGiftPack(GiftPack());
    EXPECT_TRUE(grid.listComps.empty());
    EXPECT_FALSE(object->Child(0)->IsActive());
}

TEST_F(ItemDetailTest, ALongPressIsHeardOnce) {
    const Ref<SceneObject> object =
        SceneObject::Copy(Resources::Load<SceneObject>("Widgets/ItemDetailsComp"));
    auto& cell = *object->Get<ItemDetailsComp>();
    int held = 0;
    cell.OnActionHoldItem = [&](ItemDetailsComp&) { ++held; };
    cell.OnPointerDown({});
    Loop::Run(0.9);
    cell.OnPointerUp({});
    Loop::Run(1);
    EXPECT_EQ(held, 0);
    cell.OnPointerDown({});
    Loop::Run(3);
    EXPECT_EQ(held, 1);
}

/// A tap on any prize has to explain it.
TEST_F(ItemDetailTest, EachRewardHasANameAndADescription) {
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

}  // namespace talvenor
