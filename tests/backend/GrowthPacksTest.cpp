#include <algorithm>
#include <nlohmann/json.hpp>

#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigHeroGrowthPack.h"
#include "model/data/PFHero.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/HeroGrowth.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopPacks.h"
#include "net/accounts/PlayFabClient.h"
#include "shop/OfferCard.h"
#include "shop/Purchase.h"
#include "shop/merchant/HeroGrowthCustomView.h"
#include "shop/merchant/HeroGrowthPackView.h"
#include "shop/merchant/PopupHeroGrowthChoice.h"
#include "shop/merchant/PopupMerchant.h"
#include "shop/merchant/PopupMerchantNew.h"
#include "shop/merchant/SectionTabs.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

struct GrowthPacksTest : OwnItemsTest {
    static constexpr const char* kOwn = "hero_Kaiser";

    void SetUp() override {
        OwnItemsTest::SetUp();
        GiveHero(kOwn, 5, 0);
    }
    void GiveHero(const Text& id, int tier, int division) {
        Change([&](StoredPlayer& player) {
            ItemInstance* hero = player.FindItem(id);
            if (!hero) hero = &player.AddItem(id);
            hero->ItemClass = "Hero";
            PFHero::SetTier(*hero, tier);
            PFHero::SetDivision(*hero, division);
        });
    }
    Text OfTheMonth(int place = 0) { return Me().Data.KeyEventOffer.HeroGrowthEvent->heroes.at(place)->hero; }
    /// Pays for a product and claims it, as the game does; returns false if the server refuses.
    bool Buy(const Text& product) {
        int isPaid = 0, isGranted = -1;
        PlayFabClient::Ask("ConfirmPurchase", {{"ProductId", std::string(product)}},
                           [&](const auto&, const PlayFabError& error) { isPaid = !error; });
        EXPECT_TRUE(Wait([&] { return isPaid; })) << product;
        EXPECT_TRUE(Purchase::Claim(product, Me(),
                                    [&](const auto& reward) { isGranted = (got = reward) != nullptr; }));
        EXPECT_TRUE(Wait([&] { return isGranted >= 0; })) << product;
        return isGranted == 1;
    }
    std::shared_ptr<GiftPack> got;  // the reward that the player was shown
    int CountOf(std::string_view item) { return Me().Inventory.CountOf(item); }
};

TEST_F(GrowthPacksTest, GoWithTheHeroAndTheMonth) {
    const Text hero = OfTheMonth();
    const auto claim = [&](int pack) {
        return ErrorOf(GetFreePackRequest{.catalogId = hero, .packId = pack});
    };
    GiveHero(hero, 3, 1);
    const int gems = Me().Currency.Gem;
    EXPECT_NE(claim(4), 0) << "the hero has two stars";
    EXPECT_EQ(claim(2), 0);
    EXPECT_NE(claim(2), 0) << "twice";
    EXPECT_EQ(Me().Currency.Gem, gems + 100);
    EXPECT_NE(ErrorOf(GetFreePackRequest{.catalogId = kOwn, .packId = 1}), 0) << "not his month";

    const PackageInfo& pack =
        GameConfigManager::ConfigHeroGrowthPack->GetConfigByCatalogId(hero)->ListOfferReward[0];
    EXPECT_NE(ErrorOf(BuyHeroGrowthPackRequest{.catalogId = hero, .packId = pack.id}), 0) << "for nothing";
    EXPECT_TRUE(Buy(pack.packageId));
    EXPECT_EQ(Me().Data.KeyShop.shopHeroGrowthPack->BoughtPackInfo.Get(hero).Get(pack.id), 1);
    EXPECT_EQ(Me().Currency.Gem, gems + 100 + pack.r.Get("GE"));
    EXPECT_EQ(got->GetPrimitiveInt("GE"), pack.r.Get("GE"));
}

/// What was paid for on the last evening of a month still goes to the hero of that month.
TEST_F(GrowthPacksTest, KeepOneHeroOfThePlayersChoice) {
    const auto keep = [&](const Text& hero) { return ErrorOf(LockHeroGrowthCustomRequest{.hero = hero}); };
    const Text product = HeroGrowth::PacksForChosen(kOwn)[0].packageId;
    EXPECT_FALSE(Buy(product)) << "for whom?";
    EXPECT_NE(keep(OfTheMonth()), 0) << "he has packs of his own";
    EXPECT_EQ(keep(kOwn), 0);
    EXPECT_NE(keep("hero_Ares"), 0) << "for good";
    EXPECT_TRUE(Buy(product)) << "paid for before";
    EXPECT_EQ(CountOf("shard_Kaiser"), 10);
    EXPECT_TRUE(got->Items.Contains("shard_Kaiser"));

    Clock::SetUtcNow(UtcTime::NextMonth().AddSeconds(100));
    Change([](StoredPlayer&) {});
    ASSERT_TRUE(Wait([&] { return Me().Data.KeyShop.shopHeroGrowthCustom->hero.empty(); }));
    EXPECT_TRUE(Me().Data.KeyEventOffer.HeroGrowthCustom->IsActive());
    EXPECT_TRUE(Buy(product));
    EXPECT_EQ(CountOf("shard_Kaiser"), 20);
}

TEST_F(GrowthPacksTest, AreClaimedAtTheMerchant) {
    GiveHero(OfTheMonth(), 3, 0);
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    const auto ladder = [&] { return merchant.pnlheroGrowth->GetInChildren<HeroGrowthPackView>(true); };
    EXPECT_FALSE(ladder()->Owner().IsActive()) << "two heroes must have come to the top";
    GiveHero("hero_Ares", 5, 0);
    merchant.Shown();
    Tap(&merchant.ToggleHeroGrowthPack->Owner());
    if (UIDialogManager::Instance().GetTopDialogShowing().Get() != &merchant)
        UIDialogManager::Instance().GetTopDialogShowing()->CloseDialog();  // it asks for a hero
    Loop::Run(0.3);
    const auto card = [&] { return ladder()->SlotContainer->Child(0)->Get<OfferCard>(); };
    const int gems = Me().Currency.Gem;
    EXPECT_EQ(card()->txtTitle->GetText(), "Reached: Legendary 1");
    EXPECT_EQ(ladder()->SlotContainer->Child(2)->Get<OfferCard>()->txtTitle->GetText(), "Reach Legendary 2");
    card()->OnTap();
    card()->OnTap();
    ASSERT_TRUE(Wait([&] { return !card()->btnBuy->IsInteractable(); }));
    EXPECT_EQ(Me().Currency.Gem, gems + 50);
}

/// The player looks at the packs of a hero, and then keeps him for the month.
TEST_F(GrowthPacksTest, WaitForTheHeroOfThePlayersChoice) {
    GiveHero("hero_Ares", 5, 0);
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    merchant.ToggleHeroGrowthPack->SetOn(true);
    Loop::Run(0.3);
    auto* choice = Front<PopupHeroGrowthChoice>();
    ASSERT_TRUE(choice) << "the merchant asks for a hero";
    choice->OnClickedSave();
    EXPECT_TRUE(IsTold("UI_DESIRE_HERO_EMPTY"));
    EXPECT_TRUE(choice->heroSelectComp->Empty());
    const auto tiles = choice->pnl_heroes_list->GetAllInChildren<HeroTierComp>();
    ASSERT_GT(tiles.size(), 2u);
    tiles[2]->OnClick(*tiles[2]);
    EXPECT_TRUE(tiles[2]->Selected() && !tiles[1]->Selected());
    TapTwice(choice->btnSave);
    EXPECT_TRUE(HasClosed(*choice));

    const auto& view = *merchant.pnlheroGrowth->GetInChildren<HeroGrowthCustomView>();
    const auto card = [&] { return view.SlotContainer->Child(0)->Get<OfferCard>(); };
    EXPECT_EQ(Caption(view.btnMore), Translate("UI_LOCK_HERO"));
    card()->OnTap();
    EXPECT_TRUE(IsTold("UI_LOCK_IN_HERO")) << "nothing is sold for a hero who isn't kept";
    TapTwice(view.btnMore);
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return !view.btnMore->IsInteractable(); }));
    EXPECT_EQ(Caption(view.btnMore), Translate("UI_LOCK"));
    const Text kept = Me().Data.KeyShop.shopHeroGrowthCustom->hero;
    EXPECT_EQ(view.TextTitle->GetText(),
              GameUtils::GetNameItemReward(ItemRewardType::HERO, kept) + ": " + Translate("UI_GROWTH_PACK"));
}

/// The publisher may feature more heroes than the designs of the two merchants have sections for.
TEST_F(GrowthPacksTest, HaveASectionForEachHero) {
    constexpr int kHeroes = 5;
    GiveHero("hero_Ares", 5, 0);
    auto& heroes = Me().Data.KeyEventOffer.HeroGrowthEvent->heroes;
    while (heroes.Count() < kHeroes) heroes.push_back(heroes.back());
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    const auto views = merchant.pnlheroGrowth->GetAllInChildren<HeroGrowthPackView>(true);
    EXPECT_EQ(std::ranges::count_if(views, [](const auto& view) { return view->Owner().IsActive(); }),
              kHeroes);

    auto& older = Open<PopupMerchant>(UIDialogName::PopupMerchant);
    Tap(&older.ToggleHeroGrowthPack->Owner());
    const auto* tabs = older.pnlHeroGrowthPack->Get<SectionTabs>();
    EXPECT_TRUE(tabs->Sections->Child(0)->IsActive());
    Tap(tabs->SubTabs->Owner().Child(kHeroes - 1));
    EXPECT_TRUE(tabs->Sections->Child(kHeroes - 1)->IsActive());
}

}  // namespace talvenor::backend
