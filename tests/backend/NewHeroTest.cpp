#include "OwnItemsTest.h"
#include "data/PFDataManager.h"
#include "heroes/collection/PopupNewHero.h"
#include "items/PopupReward.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemRarity.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {

struct NewHeroTest : OwnItemsTest {};

TEST_F(NewHeroTest, IsPresentedWhenTheLastShardCompletesHim) {
    const int all = GameFormula::GetConvertShardByItemRarity(ItemRarity::Legendary);
    Change([&](StoredPlayer& player) { player.AddShards("shard_Odin", all - 1); });
    PFDataManager::Instance().GetHeroesList();
    Change([](StoredPlayer& player) { player.AddShards("shard_Odin", 1); });
    ASSERT_TRUE(Item("hero_Odin"));
    const auto shard = std::make_shared<GiftPack>();
    shard->AddItem("shard_Odin", 1);
    Open<PopupReward>(UIDialogName::PopupReward, PopupRewardParam{.rewards = shard}).CloseDialog();
    EXPECT_TRUE(Wait([&] { return Front<PopupNewHero>(); }));
}

}  // namespace talvenor::backend
