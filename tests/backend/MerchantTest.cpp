#include <algorithm>

#include "PurchaseTest.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "items/PopupSelectItem.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/ConfigInvestmentPack.h"
#include "model/config/GameConfigManager.h"
#include "model/config/UIDirection.h"
#include "model/data/SyncEntityName.h"
#include "model/events/GameEventType.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/ShopPacks.h"
#include "shop/OfferCard.h"
#include "shop/PopupReviewPurchase.h"
#include "shop/merchant/BeginnerPackTab.h"
#include "shop/merchant/GemDeals.h"
#include "shop/merchant/InvestmentPack.h"
#include "shop/merchant/PopupMerchant.h"
#include "shop/merchant/PopupMerchantNew.h"
#include "shop/merchant/SectionTabs.h"

namespace talvenor::backend {

struct MerchantTest : PurchaseTest {
    /// Returns the first cards of a section, a line for each.
    static std::string Top(const OfferSection& section, int count) {
        const std::string all = Read(section);
        size_t end = 0;
        while (count-- > 0 && end != all.npos) end = all.find('\n', end + (end > 0));
        return all.substr(0, end);
    }
};

/// The older merchant opens at the part that was asked for, and its two rows of tabs don't disturb each
/// other.
TEST_F(MerchantTest, OpensWhereItIsMeantTo) {
    using Way = UIDirection;
    PopupMerchant* merchant = nullptr;
    const auto open = [&](std::any parameter) {
        if (merchant) merchant->CloseDialog();
        merchant = &Open<PopupMerchant>(UIDialogName::PopupMerchant, std::move(parameter));
    };
    const auto isOn = [](const Ref<Toggle>& toggle) { return toggle->IsOn() && toggle->Owner().IsActive(); };
    const auto shows = [&](std::string_view section) {
        for (const auto& panel : {merchant->pnlSpecialOffer, merchant->pnlLimitOffer})
            if (panel->IsActive()) return panel->Get<SectionTabs>()->Sections->FindChild(section)->IsActive();
        return false;
    };
    Change([](StoredPlayer& player) {
        const DateTime now = UtcTime::Now();
        player.SetSection(SyncEntityName::EVENT_OFFER, EventOffer{now.AddDays(-1), now.AddDays(1)});
    });
    open({});
    EXPECT_TRUE(isOn(merchant->ToggleSpecialOffer) && shows("GemDeal"));
    open(Way::MERCHANT_EVENT_CUSTOM_OFFER);
    EXPECT_TRUE(isOn(merchant->ToggleLimitOffer) && shows("EventOffer"));
    open({});
    EXPECT_TRUE(isOn(merchant->ToggleLimitOffer)) << "where the player was";
    open(Way::MERCHANT_MONTHLY_OFFER);
    EXPECT_TRUE(isOn(merchant->ToggleMonthlyCard));
    open(Way::MERCHANT_GEM_DEAL);
    EXPECT_TRUE(shows("GemDeal"));

    Tap(&merchant->ToggleBattlePass->Owner());
    const Ref<Toggle> pass = merchant->pnlBattlePass->GetAllInChildren<Toggle>().at(1);
    Tap(&pass->Owner());
    EXPECT_TRUE(pass->IsOn());
    EXPECT_TRUE(merchant->ToggleBattlePass->IsOn() && merchant->pnlBattlePass->IsActive());
}

/// The older merchant has a red dot on each tab behind which a free gift waits, or something new. The daily
/// gift is also there in a festive week, when other daily packs are on sale.
TEST_F(MerchantTest, MarksTheTabsWithGifts) {
    Change([](StoredPlayer& player) {
        const DateTime now = UtcTime::Now();
        player.SetSection(SyncEntityName::EVENT_OFFER, EventOffer{now.AddDays(-1), now.AddDays(1), 1, true});
        player.statistics["spend"] = 30;
    });
    auto& merchant = Open<PopupMerchant>(UIDialogName::PopupMerchant);
    const auto& tabs = *merchant.pnlSpecialOffer->Get<SectionTabs>();
    const auto marked = [&] {
        std::string names;
        for (int i = 0; i < tabs.SubTabs->Owner().ChildCount(); ++i) {
            const Ref<SceneObject> tab = tabs.SubTabs->Owner().Child(i);
            if (tab->IsActive() && tab->FindChild("Notify")->IsActive()) names += tab->name.substr(6) + " ";
        }
        return names;
    };
    EXPECT_EQ(marked(), "DailyOffer WeeklyOffer MonthlyOffer GiftOfSaintOffer ");
    const Ref<SceneObject> dot = merchant.ToggleSpecialOffer->Owner().FindChild("Notify");
    EXPECT_TRUE(dot->IsActive());
    for (const char* name : {"DailyOffer", "WeeklyOffer", "MonthlyOffer"}) {
        const std::string before = marked();
        Tap(tabs.SubTabs->Owner().FindChild("Toggle" + std::string(name)));
        const Ref<SceneObject> section = tabs.Sections->FindChild(name);
        ASSERT_TRUE(section->IsActive()) << name;
        TapTwice(section->GetInChildren<OfferCard>()->btnBuy);
        TakeReward();
        EXPECT_TRUE(Wait([&] { return marked().size() < before.size(); })) << name;
    }
    Tap(tabs.SubTabs->Owner().FindChild("ToggleGiftOfSaintOffer"));
    EXPECT_TRUE(Wait([&] { return marked().empty(); })) << "that gift isn't earned yet, but was seen";
    EXPECT_FALSE(dot->IsActive());
}

/// Checks the merchant in the week of each event.
TEST_F(MerchantTest, SellsWhatAnEventTradesAsLongAsItRuns) {
    constexpr std::pair<const char*, GameEventType> kItems[] = {
        {"DUNGEON_TREASURE", GameEventType::Treasure_Hunter},
        {"PUMPKIN", GameEventType::Halloween},
        {"GOLD_INGOT", GameEventType::Lunar},
        {"EVENT_COLLECT_KEY", GameEventType::Collect_Key},
        {"FORTUNE_WHEEL_TICKET", GameEventType::FortuneWheel}};
    const DateTime monday = UtcTime::NextMonday().AddSeconds(3600);
    for (int week = 0; week < 4; ++week) {
        Clock::SetUtcNow(monday.AddDays(7 * week));
        Change([](StoredPlayer& player) { player.statistics["stage"] = 1201; });
        for (const auto& [item, event] : kItems)
            EXPECT_EQ(BeginnerPackTab::HasEventOffer(Me(), item), ConfigEvent::IsEventActive(event)) << item;
        EXPECT_TRUE(BeginnerPackTab::HasEventOffer(Me()));
    }
}

TEST_F(MerchantTest, AnInvestmentPaysOnceForAChapter) {
    Change([](StoredPlayer& player) {
        player.statistics["stage"] = 201;
        player.Edit<ShopInvestment>(SyncEntityName::SHOP_INVESTMENT_PACK,
                                    [](auto& pack) { pack.bought = true; });
    });
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    Tap(&merchant.ToggleHeroGrowthPack->Owner());
    const auto packs = merchant.Owner().GetAllInChildren<InvestmentPack>(true);
    const auto pack =
        std::ranges::find(packs, InvestmentName::INVESTMENT_PACK_PRODUCT_ID, &InvestmentPack::InvestmentID);
    ASSERT_NE(pack, packs.end());
    const auto card = [&](int place) { return (*pack)->SlotContainer->Child(place)->Get<OfferCard>(); };
    const auto* reward = GameConfigManager::ConfigInvestmentPack->Records()[0];
    const int gems = Me().Currency.Gem, cards = (*pack)->SlotContainer->ChildCount();
    EXPECT_EQ(Top(**pack, 2), "Finish chapter 1 - Claim new\nFinish chapter 3 - Claim grey");
    TapTwice(card(0)->btnBuy);
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(Me().Currency.Gem, gems + reward->gainGem);
    EXPECT_FALSE(InvestmentKind::Of(InvestmentName::INVESTMENT_PACK_PRODUCT_ID).HasClaimable(Me()));
    EXPECT_TRUE(Wait([&] { return !card(cards - 1)->btnBuy->IsInteractable(); })) << "it is the last one now";
    EXPECT_EQ(Top(**pack, 1), "Finish chapter 3 - Claim grey");
    EXPECT_EQ(Read(*card(cards - 1)), "Finish chapter 1 - Claimed off");
}

/// Before the player pays, the cards only tell what the investment would bring.
TEST_F(MerchantTest, AnInvestmentBeginsWithItsPurchase) {
    Change([](StoredPlayer& player) { player.statistics["stage"] = 401; });
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    merchant.ToggleHeroGrowthPack->SetOn(true);
    ASSERT_TRUE(merchant.pnlheroGrowth->GetInChildren<InvestmentPack>());
    auto& pack = *merchant.pnlheroGrowth->GetInChildren<InvestmentPack>();
    EXPECT_EQ(Top(pack, 2), "Finish chapter 1 - Claim grey\nFinish chapter 3 - Claim grey");
    EXPECT_FALSE(merchant.notiHeroGrowth->IsActive());
    pack.SlotContainer->Child(0)->Get<OfferCard>()->OnTap();
    EXPECT_TRUE(IsTold("UI_PLS_PURCHASE_INVESTMENT"));
    TapTwice(pack.btnMore);
    Loop::Run(0.3);
    const std::string price = Caption(pack.btnMore);
    EXPECT_EQ(Caption(Front<PopupReviewPurchase>()->btnConfirm), price);
    EXPECT_TRUE(Front<PopupReviewPurchase>()->TextDescription->Owner().IsActive());
    EXPECT_EQ(Front<PopupReviewPurchase>()->TextDescription->GetText(), pack.txtNote->GetText());
    TapTwice(Front<PopupReviewPurchase>()->btnConfirm);
    Answer("UI_YES");
    EXPECT_GT(TakeReward().GetPrimitiveInt("vipExp"), 0);
    EXPECT_TRUE(Wait([&] { return !pack.btnMore->Owner().IsActive(); }));
    EXPECT_EQ(Top(pack, 3),
              "Finish chapter 1 - Claim new\n"
              "Finish chapter 3 - Claim new\n"
              "Finish chapter 5 - Claim grey");
    EXPECT_TRUE(merchant.notiHeroGrowth->IsActive());
}

/// A pack that is sold out gives way to its successor. The free gift is gone until the next week.
TEST_F(MerchantTest, ThePacksOfTheWeekTellWhatIsLeft) {
    Change([](StoredPlayer& player) { player.statistics["spend"] = 30; });
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    const auto packs = merchant.pnlSpecialOffer->GetAllInChildren<BeginnerPackTab>();
    const auto found = std::ranges::find(packs, MerchantShopType::WEEKLY_OFFER, &BeginnerPackTab::type);
    ASSERT_NE(found, packs.end());
    const BeginnerPackTab& week = **found;
    EXPECT_EQ(Top(week, 3),
              "Weekly Gift - Left: 1 - Free new\n"
              "Weekly Pack - Left: 1 - 4.99$\n"
              "Weekly Chest - Left: 2 - 9.99$");
    EXPECT_TRUE(week.HasNotice(Me()));
    TapTwice(week.SlotContainer->Child(0)->Get<OfferCard>()->btnBuy);
    TakeReward();
    for (const char* product : {"com.orlent.talvenor.weekly10", "com.orlent.talvenor.weekly11"}) {
        Pay(product);
        EXPECT_TRUE(Claim(product));
    }
    const auto now = [&] { return Top(week, 3); };
    EXPECT_TRUE(Wait([&] { return now().ends_with("Weekly Chest - Left: 1 - 9.99$"); }));
    EXPECT_EQ(now(),
              "Weekly Gift - Left: 0 - Free off\n"
              "New: Weekly Chest - Left: 1 - 9.99$\n"
              "Weekly Chest - Left: 1 - 9.99$");
    const auto isLocked = [&](int place) {
        return week.SlotContainer->Child(place)->Get<OfferCard>()->itemGrid->listComps.at(0)->isLocked();
    };
    EXPECT_TRUE(isLocked(0) && !isLocked(1)) << "a lock lies over what is sold out";
    EXPECT_FALSE(week.HasNotice(Me()));
}

TEST_F(MerchantTest, ASaleHalvesThePriceOfGems) {
    Change([](StoredPlayer& player) {
        const DateTime now = UtcTime::Now();
        player.SetSection(SyncEntityName::EVENT_BLACK_FRIDAY, EventOffer{now.AddDays(-1), now.AddDays(1)});
    });
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    const auto& gems = *merchant.pnlSpecialOffer->GetInChildren<GemDeals>();
    const auto& packs = *GameConfigManager::ConfigGemShop;
    std::string reduced;
    for (const auto* pack : packs.GetGemShopDiscountRecords()) {
        const auto* whole = packs.GetConfigRecordByCatalog(pack->discountPackRelated);
        EXPECT_NEAR(std::stod(pack->price), std::stod(whole->price) / 2, 0.01);
        reduced +=
            Translate(pack->displayName) + " x2 - instead of " + whole->price + " - " + pack->price + "\n";
    }
    EXPECT_EQ(Read(gems), reduced);
    Clock::SetUtcNow(UtcTime::Now().AddDays(2));
    merchant.Shown();
    EXPECT_EQ(std::ranges::count(Read(gems), '\n'), packs.GetGemShopRecords().size())
        << "the usual packs again";
}

/// The packs of yesterday are still there until the server has said what the new day brings.
TEST_F(MerchantTest, StaysOpenOverMidnight) {
    Change([](StoredPlayer& player) { player.statistics["spend"] = 20; });
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    const auto packs = merchant.pnlSpecialOffer->GetAllInChildren<BeginnerPackTab>(true);
    const auto isShown = [&](MerchantShopType type) {
        return std::ranges::any_of(
            packs, [&](const auto& tab) { return tab->type == type && tab->IsEnabledAndShown(); });
    };
    EXPECT_TRUE(isShown(MerchantShopType::BEGINNER_PACK));
    Clock::SetUtcNow(Me().Data.KeyReward.CreatePlayerAt.Date().AddDays(14));
    merchant.Shown();
    EXPECT_TRUE(isShown(MerchantShopType::DAILY_OFFER));
    EXPECT_FALSE(isShown(MerchantShopType::BEGINNER_PACK)) << "their last day is over";
}

/// The player fills a pack with items. If the server refuses them, they stay chosen for another try.
TEST_F(MerchantTest, LetsThePlayerFillAPack) {
    Change([](StoredPlayer& player) { player.statistics["spend"] = 30; });
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    Ref<OfferCard> pack;
    for (const auto& tab : merchant.pnlSpecialOffer->GetAllInChildren<BeginnerPackTab>())
        if (tab->type == MerchantShopType::WEEKLY_OFFER)
            pack = tab->Owner().GetAllInChildren<OfferCard>().back();
    const auto isEmpty = [&] {
        const auto tiles = pack->itemGrid->Owner().GetAllInChildren<ItemDetailsComp>();
        return tiles.back()->IsEmpty();
    };
    ASSERT_TRUE(isEmpty());
    TapTwice(pack->itemGrid->Owner().GetAllInChildren<Button>().back());
    Loop::Run(0.3);
    auto* choice = Front<PopupSelectItem>();
    ASSERT_TRUE(choice);
    const int slots = static_cast<int>(choice->slotContent->GetAllInChildren<ItemDetailsComp>().size());
    for (int i = 0; i < slots; ++i) {
        if (i) choice->btnSelect->Click();
        choice->itemContent->GetInChildren<Button>()->Click();
        const auto items = choice->itemContent->GetAllInChildren<ItemDetailsComp>();
        EXPECT_TRUE(items[0]->isSelected());
        EXPECT_EQ(std::ranges::count_if(items, [](const auto& item) { return item->isSelected(); }), 1);
        EXPECT_EQ(choice->txtButtonSelect->GetText(), Translate(i + 1 < slots ? "UI_NEXT" : "UI_CONFIRM"));
    }
    const auto setAvailable = [&](int count) {
        Change([&](StoredPlayer& player) {
            player.Edit<ShopCustomOffer>([&](auto& shop) {
                for (const auto& [number, offer] : shop.weeklyOffers) offer->numAvailable = count;
            });
        });
    };
    setAvailable(0);
    choice->btnSelect->Click();
    ErrorOf(EnhanceGearStoneRequest{});  // waits for the answer
    EXPECT_TRUE(Front<PopupSelectItem>());
    setAvailable(1);
    choice->btnSelect->Click();
    EXPECT_TRUE(HasClosed(*choice));
    EXPECT_TRUE(Wait([&] { return !isEmpty(); }));
    EXPECT_TRUE(pack->btnChange->Owner().IsActive()) << "until the player has paid, the choice can change";
}

}  // namespace talvenor::backend
