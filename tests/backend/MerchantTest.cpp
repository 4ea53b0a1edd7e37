#include <algorithm>

#include "OwnItemsTest.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "items/PopupSelectItem.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigInvestmentPack.h"
#include "model/config/GameConfigManager.h"
#include "model/config/UIDirection.h"
#include "model/data/SyncEntityName.h"
#include "model/events/GameEventType.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/ShopPacks.h"
#include "shop/OfferCard.h"
#include "shop/merchant/BeginnerPackTab.h"
#include "shop/merchant/InvestmentPack.h"
#include "shop/merchant/PopupMerchant.h"
#include "shop/merchant/PopupMerchantNew.h"
#include "shop/merchant/SectionTabs.h"

namespace talvenor::backend {

struct MerchantTest : OwnItemsTest {};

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
    const auto* reward = GameConfigManager::ConfigInvestmentPack->GetConfigById(1);
    const int gems = Me().Currency.Gem, cards = (*pack)->SlotContainer->ChildCount();
    TapTwice(card(0)->btnBuy);
    ASSERT_TRUE(Wait([&] { return ShownDialog<PopupReward>(); }));
    EXPECT_EQ(Me().Currency.Gem, gems + reward->gainGem);
    EXPECT_FALSE(InvestmentKind::Of(InvestmentName::INVESTMENT_PACK_PRODUCT_ID).HasClaimable(Me()));
    EXPECT_TRUE(Wait([&] { return !card(cards - 1)->btnBuy->IsInteractable(); })) << "it is the last one now";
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
}

}  // namespace talvenor::backend
