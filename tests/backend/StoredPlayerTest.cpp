#include <gtest/gtest.h>

#include <algorithm>

#include "SendMail.h"
#include "StoredPlayer.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/events/ItemEvents.h"
#include "model/items/GiftPack.h"
#include "model/items/HeroGearInfo.h"

namespace talvenor::backend {

struct StoredPlayerTest : testing::Test {
    StoredPlayer player;
    GiftPack reward;

    static void SetUpTestSuite() { GameConfigManager::LoadAll(); }
};

TEST_F(StoredPlayerTest, EnoughShardsMakeAHeroThePlayers) {
    const auto give = [&](int shards) {
        reward = {};
        reward.AddItem("shard_Medusa", shards);
        player.Grant(reward);
    };
    give(149);
    EXPECT_FALSE(player.OwnsHero("hero_Medusa"));
    give(21);
    EXPECT_TRUE(player.OwnsHero("hero_Medusa"));
    EXPECT_EQ(player.FindItem("shard_Medusa")->RemainingUses, 20) << "the rest is for his next step";
    give(150);
    EXPECT_EQ(player.FindItem("shard_Medusa")->RemainingUses, 170);
}

TEST_F(StoredPlayerTest, AHeroWhoComesAgainBringsShardsOrCoins) {
    reward.AddItem("hero_Haze", 2);
    reward.AddItem("hero_Moss", 2);
    player.Grant(reward);
    const auto count = [&](const char* id) {
        return std::ranges::count(player.items, id, [](const auto& item) { return item.second.ItemId; });
    };
    EXPECT_EQ(count("hero_Haze"), 1);
    EXPECT_EQ(player.FindItem("shard_Haze")->RemainingUses, 10);
    EXPECT_EQ(count("hero_Moss"), 1);
    EXPECT_GT(player.currencies["HC"], 0);
}

TEST_F(StoredPlayerTest, ANewMailDoesNotReplaceADamagedInbox) {
    Text& inbox = player.documents[PFPlayerDataKey::INBOX] = "[{damaged";
    SendMail(player, PrivateMail{.title = "News"});
    EXPECT_EQ(inbox, "[{damaged");
}

TEST_F(StoredPlayerTest, EachThingOfARewardComesToWhereTheGameLooksForIt) {
    reward.AddItem("Gem", 200);
    reward.AddItem("ZEUS_AEGIS", 1);
    reward.AddItem("ZEUS_AEGIS_FRAGMENT", 10);
    reward.AddItem("sigil_Elf", 3);
    reward.AddItem("Gear_Common_Weapon_K_W_Stack", 2);
    ItemInstance ofHumans{.ItemId = "Gear_Common_Weapon_K_W_Stack"};
    PFGear::SetRaceBonus(ofHumans, ERace::Human);
    reward.AddItemInstance(ofHumans);
    ItemInstance axe{.ItemId = "Gear_Common_Weapon_K_W"};
    PFGear::SetStar(axe, 2);
    reward.AddItemInstance(axe);
    ItemInstance aegis{.ItemId = "ZEUS_AEGIS"};
    PFArtifact::SetStar(aegis, 4);
    reward.AddItemInstance(aegis);
    player.Grant(reward);

    EXPECT_EQ(player.currencies.Get("GE"), 200);
    EXPECT_EQ(player.Section<EventLostSigil>().elfSigil, 3);
    EXPECT_EQ(player.FindItem("ZEUS_AEGIS")->RemainingUses, 12) << "fragments lie in the artifact's stack";
    EXPECT_EQ(PFArtifact::GetStar(*player.FindItem("ZEUS_AEGIS")), 0) << "another piece brings no stars";
    EXPECT_EQ(player.FindItem("Gear_Common_Weapon_K_W_Stack")->RemainingUses, 2);
    int withRace = 0, withStars = 0;
    for (const auto& [id, item] : player.items) {
        withRace += item.ItemId == "Gear_Common_Weapon_K_W" && PFGear::GetRaceBonus(item) == ERace::Human;
        withStars += item.ItemId == "Gear_Common_Weapon_K_W" && PFGear::GetStar(item) == 2;
    }
    EXPECT_EQ(withRace, 1);
    EXPECT_EQ(withStars, 1);
    EXPECT_EQ(player.items.Count(), 4);
    player.AddItem("Gear_Common_Weapon_K_W", 100'000);
    EXPECT_EQ(player.items.Count(), 100'004);
}

}  // namespace talvenor::backend
