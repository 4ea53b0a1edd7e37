#include <gtest/gtest.h>

#include <set>

#include "engine/core/Messages.h"
#include "engine/describe/Description.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PlayerSignals.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/SavedTeams.h"
#include "model/items/GiftPack.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/ShopPacks.h"
#include "support/EngineTest.h"
#include "support/PlayerRecords.h"

namespace talvenor {
namespace {

using Entity = SyncEntityName;

struct PlayerSync : EngineTest {
    ClientDataPlayer player{"me"};
    Object listener;

    void Push(const Map<int, Text>& entities) { player.Sync({.JsonEntities = entities}); }
};

std::vector<const void*> Now(PFData& data) {
    std::vector<const void*> records;
    for (const HeldRecord& held : RecordsOf(data)) records.push_back(held.Record());
    return records;
}

TEST_F(PlayerSync, EveryEntityHasAPlaceOfItsOwn) {
    std::set<size_t> taken;
    for (const auto& [name, entity] : Entity::Names().entries) {
        if (entity == Entity::PROFILE || entity == Entity::EVENT_MATRIX || entity == Entity::EQUIPPED_GEAR)
            continue;
        const auto before = Now(player.Data);
        Push({{static_cast<int>(entity), "{}"}});
        const auto after = Now(player.Data);
        int changes = 0;
        for (size_t i = 0; i < before.size(); ++i)
            if (before[i] != after[i]) changes += taken.insert(i).second ? 1 : 100;
        EXPECT_EQ(changes, 1) << name;
    }
    EXPECT_EQ(RecordsOf(player.Data).size(), taken.size() + 1) << "only the matrix event never comes alone";

    player.Data.KeyEquippedGear.SetSkinEquippedByHero("kha", 3);
    Push({{Entity::EQUIPPED_GEAR, R"({"2":{"vy":1}})"}});
    EXPECT_EQ(player.Data.KeyEquippedGear.EquippedSkin, (Map<Text, int>{{"vy", 1}})) << "replaced as a whole";
}

TEST_F(PlayerSync, DamagedSectionsLeaveTheOthersUnchanged) {
    Push({{Entity::FORMATION, R"({"l":{"0":"kha"}})"}});
    const auto kept = player.Data.KeyFormation.camp;
    Push({{Entity::TOWER_FORMATION, R"({"l":{"1":"vy"}})"},
          {Entity::FORMATION, R"({"l":{"0":)"},
          {Entity::EVENT_MATRIX, "{}"},
          {Entity::EQUIPPED_GEAR, "[1]"},
          {Entity::ARENA_FORMATION, R"({"d":{"2":"midu"}})"}});
    EXPECT_EQ(player.Data.KeyFormation.camp, kept);
    EXPECT_EQ(player.Data.KeyFormation.tower->l.Get(1), "vy");
    EXPECT_EQ(player.Data.KeyFormation.arena->defFormation.Get(2), "midu");
}

TEST_F(PlayerSync, AnEmptyTextMeansNoneButForPacksThatAlwaysRun) {
    Push({{Entity::SHOP_INVESTMENT_PACK, ""},
          {Entity::SHOP_INVESTMENT_PACK_2, ""},
          {Entity::SHOP_SUBSCRIPTION, ""},
          {Entity::SHOP_GEM_SHOP, "null"}});
    EXPECT_FALSE(player.Data.KeyShop.shopInvestment);
    EXPECT_TRUE(player.Data.KeyShop.investmentPack2->isUnlimited);
    EXPECT_TRUE(player.Data.KeyShop.subscriptionPack);
    EXPECT_FALSE(player.Data.KeyShop.gemShop);
}

// Numbers raise their events before they change, sections once the whole receipt was applied.
TEST_F(PlayerSync, TellsOfEachChangeInOrder) {
    std::vector<std::string> log;
    const auto note = [&](std::string what, int value) { log.push_back(what + " " + std::to_string(value)); };
    player.Currency.OnGoldChanged.Add([&](int gold) {
        note("gold", gold);
        note("had", player.Currency.Gold);
    });
    player.Statistic.OnStageLevelChanged.Add([&](int stage) { note("stage", stage); });
    player.Statistic.OnLevelChanged.Add([&](int level) { note("level", level); });
    player.Inventory.OnRevokeItem.Add(
        [&](const ItemInstance& item) { log.push_back("lost " + item.ItemId); });
    player.Inventory.OnChangedElixirAmount.Add([&](int elixirs) { note("elixirs", elixirs); });
    player.Data.OnSpecialDealsChanged.Add(
        [&] { note("deals", player.Data.KeyShop.dailyOffer->GetBoughtCount(4)); });
    player.Profile.OnDisplayNameChange.Add([&](const Text& name) { log.push_back("name " + name); });
    for (Signal<> change : {MessageType::OnShopDataChange, MessageType::OnVipDataChange})
        Messages::Of(change).Add(Ref(&listener), [&, change] { log.emplace_back(change.name); });
    player.Inventory.Set(std::make_shared<ItemInstance>(ItemInstance{"i1", "hero_Kha", "Hero"}));

    player.Sync({.Currency = {{"GO", 500}},
                 .Statistic = {{"stage_3", 305}, {"level", 1}, {"vipLevel", 2}, {"vipReward", 2}},
                 .JsonEntities = {{Entity::SHOP_WEEKLY_OFFER, "no JSON"},
                                  {Entity::PROFILE, R"({"0":"Kha"})"},
                                  {Entity::SHOP_MONTHLY_OFFER, "{}"},
                                  {Entity::SHOP_DAILY_OFFER, R"({"boughtProduct":{"4":2}})"}},
                 .JsonUpdateItems = {R"({"ItemInstanceId":"i2","ItemId":"ELIXIR","RemainingUses":7})"},
                 .RevokeItems = {"i1", "unknown"},
                 .ServerRewards = {std::make_shared<GiftPack>()}});
    EXPECT_EQ(log, (std::vector<std::string>{"gold 500", "had 0", "stage 305", "OnVipDataChange",
                                             "OnVipDataChange", "lost hero_Kha", "elixirs 7", "deals 2",
                                             "OnShopDataChange", "deals 2", "OnShopDataChange", "name Kha"}));
    EXPECT_EQ(player.Currency.Gold, 500);
    EXPECT_EQ(player.Statistic.Stage, 305);
    EXPECT_EQ(player.Data.ServerRewards.size(), 1u);
}

TEST_F(PlayerSync, AnnouncesPersonalOffersThatCameOnTop) {
    const auto offers = [&](const char* json) {
        Push({{Entity::SHOP_PERSONAL_OFFER, json}});
        std::vector<int> announced;
        for (const auto& offer : player.Data.NewPersonalOffer) announced.push_back(offer->shopId);
        player.Data.NewPersonalOffer.clear();
        return announced;
    };
    EXPECT_EQ(offers(R"({"offers":[{"shopId":5}]})"), std::vector{5});
    EXPECT_EQ(offers(R"({"offers":[{"shopId":5},null,{"shopId":7}]})"), std::vector{7});
    EXPECT_EQ(offers(R"({"offers":[{"shopId":9},{"shopId":8}]})"), std::vector<int>{}) << "as many as before";
    EXPECT_EQ(offers("null"), std::vector<int>{});
    EXPECT_EQ(offers(R"({"offers":[{"shopId":1}]})"), std::vector<int>{})
        << "there was nothing to compare with";
}

}  // namespace
}  // namespace talvenor
