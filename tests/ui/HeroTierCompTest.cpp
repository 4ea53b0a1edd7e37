#include "data/Me.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "support/EngineTest.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

class HeroTierCompTest : public EngineTest {
protected:
    HeroTierCompTest() {
        GameConfigManager::LoadAll();
        SetPlayerMe(player);
        hero = Give("hero_Kha", "Hero");
    }
    ItemRef Give(const char* id, const char* itemClass) {
        auto item = std::make_shared<ItemInstance>();
        item->ItemInstanceId = id, item->ItemId = id, item->ItemClass = itemClass;
        player->Inventory.Set(item);
        return item;
    }
    int Stars() const {
        int stars = 0;
        for (int i = 0; i < tile.contentTierStar->ChildCount(); ++i)
            stars += tile.contentTierStar->Child(i)->IsActive();
        return stars;
    }

    std::shared_ptr<ClientDataPlayer> player = std::make_shared<ClientDataPlayer>("me");
    ItemRef hero;
    Ref<SceneObject> object = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/HeroTierComp"));
    HeroTierComp& tile = *object->Get<HeroTierComp>();
};

TEST_F(HeroTierCompTest, ShowsHowFarAHeroHasCome) {
    const ItemRef shards = Give("shard_Kha", "HeroShard");
    const struct {
        int tier, division, owned;
        const char* text;  // without the needed number, which comes from the tables
        int stars;
        bool canAscend;
    } cases[] = {
        {2, 2, 0, "0/", 3, false},    {2, 0, 1, "1/", 1, false},        {2, 0, 150000, "150K/", 1, true},
        {5, 4, 999, "Max", 5, false}, {5, 3, 99999, "99999/", 4, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.text);
        hero->SetInt("t", c.tier);
        hero->SetInt("d", c.division);
        shards->RemainingUses = c.owned;
        tile.LoadUI(hero);
        EXPECT_TRUE(tile.txt_shard->GetText().starts_with(c.text)) << tile.txt_shard->GetText().c_str();
        EXPECT_EQ(Stars(), c.stars);
        EXPECT_EQ(tile.CanAscend, c.canAscend);
    }
    EXPECT_TRUE(tile.isOwned);
    EXPECT_EQ(tile.txt_name->GetText(), "Kha");
    for (const bool isLent : {true, false}) {
        tile.SetTrialHero(isLent);
        tile.LoadUI(hero);
        EXPECT_EQ(tile.txtLevel->GetColor() == Color{}, !isLent) << "the level isn't the hero's own";
    }
}

TEST_F(HeroTierCompTest, NothingCoversTheStarsOnASmallTile) {
    const auto small = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/BenchHero"));
    const HeroTierComp& shown = *small->Get<HeroTierComp>();
    hero->SetInt("d", 4);
    small->Get<HeroTierComp>()->LoadUI(hero);
    small->Get<Box>()->SetSize(small->Get<LayoutElement>()->Preferred());
    Layout::Now(*small->Get<Box>());
    const auto corners = [](const SceneObject& part) { return part.Get<Box>()->WorldCorners(); };
    EXPECT_GE(corners(*shown.contentTierStar->Child(0))[0].x, corners(shown.imgRace->Owner())[2].x);
    EXPECT_LE(corners(*shown.contentTierStar->Child(4))[2].x, corners(shown.imgClass->Owner())[0].x);
}

TEST_F(HeroTierCompTest, ADotAsksToAscendOnlyOnesOwnHeroes) {
    Give("shard_Kha", "HeroShard")->RemainingUses = 5000;
    hero->SetInt("t", 2);
    hero->SetInt("s", 1);  // its story is read
    tile.LoadUI(hero);
    UINotificationManager::CheckAddNotiComponent(&tile, tile.notiHolder);
    ASSERT_TRUE(tile.ImageNoti);
    EXPECT_TRUE(tile.ImageNoti->IsActive());
    player->Inventory.Revoke(*hero);
    tile.LoadUI(hero);
    UINotificationManager::CheckShowNotice(NoticeType::HEROES);
    EXPECT_FALSE(tile.ImageNoti->IsActive());
}

TEST_F(HeroTierCompTest, TheNextTierBeginsWithOneStar) {
    const Ref<SceneObject> shown =
        SceneObject::Copy(Resources::Load<SceneObject>("Widgets/HeroTierInfoComp"));
    auto& info = *shown->Get<HeroTierInfoComp>();
    tile.tier = 2, tile.division = 2;
    info.LoadNextTier(tile);
    EXPECT_EQ(info.txt_tier->GetText(), HeroTierInfoComp::GetTierName(ItemRarity::Legendary));
    EXPECT_TRUE(info.stars->Child(0)->IsActive());
    EXPECT_FALSE(info.stars->Child(1)->IsActive());
}

}  // namespace talvenor
