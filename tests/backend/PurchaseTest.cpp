#include "PurchaseTest.h"

#include <algorithm>
#include <set>

#include "Receipts.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigCustomOffer.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/ConfigHeroSkinShop.h"
#include "model/config/ConfigMonthlyCard.h"
#include "model/config/ConfigSingleValue.h"
#include "model/data/KeyReward.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/ShopPacks.h"
#include "shop/OfferCard.h"
#include "shop/OfferDialog.h"
#include "shop/PendingPurchases.h"
#include "shop/PopupGemPackInfo.h"
#include "shop/PopupOffers.h"
#include "shop/merchant/BeginnerPackTab.h"
#include "shop/merchant/GemDeals.h"
#include "shop/merchant/PopupMerchantNew.h"

namespace talvenor::backend {

static std::vector<Text> Products() {
    std::vector<Text> all;
    for (const auto* pack : GameConfigManager::ConfigGemShop->Records()) all.push_back(pack->productId);
    for (const auto* pack : GameConfigManager::ConfigBeginnerAndAdvancePack->Records())
        if (!pack->IsFree() && pack->type != "personal") all.push_back(pack->productId);
    for (const ConfigCustomOffer* table :
         {static_cast<const ConfigCustomOffer*>(&*GameConfigManager::ConfigCustomOfferDaily),
          static_cast<const ConfigCustomOffer*>(&*GameConfigManager::ConfigCustomOfferWeekly),
          static_cast<const ConfigCustomOffer*>(&*GameConfigManager::ConfigCustomOfferMonthly),
          static_cast<const ConfigCustomOffer*>(&*GameConfigManager::ConfigCustomOfferDungeon)})
        for (const auto* offer : table->Records()) all.push_back(offer->catalogId);
    for (auto name : {ConfigSingleValueName::INVESTMENT_PACK_PRODUCT_ID,
                      ConfigSingleValueName::INVESTMENT_PACK2_PRODUCT_ID,
                      ConfigSingleValueName::INVESTMENT_PACK3_PRODUCT_ID})
        all.push_back(ConfigSingleValue::GetStringValue(name));
    for (const auto* card : GameConfigManager::ConfigMonthlyCard->Records()) all.push_back(card->firstReward);
    for (const auto* skin : GameConfigManager::ConfigHeroSkinShop->Records())
        for (const auto& product : {skin->productId, skin->discountProductId}) all.push_back(product);
    return all;
}

TEST_F(PurchaseTest, HandsOutWhatWasPaidForOnce) {
    for (const Text& product : Products()) {
        EXPECT_FALSE(Claim(product)) << product << " for nothing";
        Pay(product);
        const int gems = Me().Currency.Gem, spent = Me().Statistic.SpendMoney;
        const auto reward = Claim(product);
        ASSERT_TRUE(reward && !reward->IsEmpty()) << product;
        EXPECT_GE(Me().Currency.Gem - gems, reward->GetPrimitiveInt("GE")) << product;
        EXPECT_GT(Me().Statistic.SpendMoney, spent) << product;
        EXPECT_FALSE(Claim(product)) << product << " twice";
    }
    EXPECT_GT(Me().Statistic.VipLevel, 0);
}

TEST_F(PurchaseTest, SellsNothingAgainThatWaitsToBeHandedOut) {
    const Text gems = "com.orlent.talvenor.gem1";
    Pay(gems);
    Pay(gems);
    EXPECT_TRUE(Claim(gems));
    EXPECT_FALSE(Claim(gems));
}

/// An update has changed a pack between the payment and the receipt.
TEST_F(PurchaseTest, HandsOutWhatAPackHeldWhenItWasPaidFor) {
    using Pack = ConfigBeginnerAndAdvancePackRecord;
    const auto packs = GameConfigManager::ConfigBeginnerAndAdvancePack->Records();
    const Pack* pack = *std::ranges::find_if_not(packs, &Pack::IsFree);
    Pay(pack->productId);
    int& gems = const_cast<Pack*>(pack)->gemReward;
    const int paid = std::exchange(gems, 1);
    const auto reward = Claim(pack->productId);
    gems = paid;
    ASSERT_TRUE(reward);
    EXPECT_EQ(reward->GetPrimitiveInt("GE"), paid);
}

/// The connection was lost before the purchase could be handed out.
TEST_F(PurchaseTest, APendingPurchaseIsShownWhenItArrives) {
    const auto* gems = GameConfigManager::ConfigGemShop->Records()[0];
    Change([&](StoredPlayer& player) { AddReceipt(player, gems->productId); });
    ClaimPendingPurchases(Me());
    const auto& shown = Me().Data.ServerRewards;
    ASSERT_TRUE(Wait([&] { return !shown.empty(); }));
    EXPECT_GE(shown[0]->GetPrimitiveInt("GE"), gems->gemReward);
}

TEST_F(PurchaseTest, OpensTheGiftsOneAfterAnother) {
    const auto claim = [&](int type) { return ErrorOf(ClaimBigOfferRequest{.type = type}); };
    EXPECT_NE(claim(ClaimBigOfferRequest::TYPE_FIRST_PURCHASE), 0);
    EXPECT_FALSE(Me().Data.KeyBigOffer.giftOfSaint->canActive);
    Pay("com.orlent.talvenor.gem1");
    EXPECT_TRUE(Claim("com.orlent.talvenor.gem1"));
    EXPECT_TRUE(Me().Data.KeyBigOffer.giftOfSaint->canActive);
    EXPECT_EQ(claim(ClaimBigOfferRequest::TYPE_FIRST_PURCHASE), 0);
    EXPECT_NE(claim(ClaimBigOfferRequest::TYPE_FIRST_PURCHASE), 0) << "twice";
    EXPECT_NE(claim(ClaimBigOfferRequest::TYPE_GIFT_OF_SAINT), 0);
    Pay("com.orlent.talvenor.gem6");
    EXPECT_TRUE(Claim("com.orlent.talvenor.gem6"));
    EXPECT_EQ(claim(ClaimBigOfferRequest::TYPE_GIFT_OF_SAINT), 0);
    EXPECT_EQ(ErrorOf(ClaimVipRewardRequest{.level = 1}), 0);
    EXPECT_NE(ErrorOf(ClaimVipRewardRequest{.level = 1}), 0) << "twice";
}

TEST_F(PurchaseTest, GivesGemsForVideosUntilTheDayIsOver) {
    const int gems = Me().Currency.Gem;
    const auto watch = [&](bool isLast) {
        return ErrorOf(ClaimFreeGemRequest{.nextClaimAt = UtcTime::Now().AddSeconds(isLast ? 1000 : 0),
                                           .flagReset = isLast,
                                           .gemRequest = 20});
    };
    EXPECT_EQ(watch(false), 0);
    EXPECT_EQ(watch(true), 0);
    EXPECT_NE(watch(false), 0) << "a rest comes first";
    EXPECT_EQ(Me().Currency.Gem, gems + 40);
    EXPECT_EQ(Me().Data.KeyReward.FreeGem->ClaimCount, 2);
    Clock::SetUtcNow(UtcTime::Now().AddSeconds(1100));
    Change([](StoredPlayer&) {});
    EXPECT_TRUE(Wait([&] { return Me().Data.KeyReward.FreeGem->ClaimCount == 0; }));

    // The publisher may allow fewer a day than the player has claimed.
    EXPECT_EQ(watch(false), 0);
    Clock::SetUtcNow(UtcTime::Tomorrow().AddSeconds(1));
    Change([](StoredPlayer&) {});
    EXPECT_TRUE(Wait([&] { return Me().Data.KeyReward.FreeGem->ClaimCount == 0; }));

    // Even a client that claims to need no rest reaches a limit.
    int claims = 0;
    while (claims < 100 && watch(false) == 0) ++claims;
    EXPECT_LT(claims, 25);
}

TEST_F(PurchaseTest, OffersComeForWhatWasReachedAndForComingBack) {
    Change([](StoredPlayer& player) { player.statistics["stage"] = 220; });
    EXPECT_TRUE(Me().Data.NewPersonalOffer.empty());
    Change([](StoredPlayer& player) { player.statistics["stage"] = 301; });
    ASSERT_EQ(Me().Data.KeyShop.personalOffers->offers.size(), 1u);
    ASSERT_TRUE(Wait([&] { return Menu()->btnPersonalOffer->IsActive(); }));
    Change([](StoredPlayer& player) { player.CountAction("DUNGEON_COMPLETED"); });
    auto& offers = Open<PopupOffers>(UIDialogName::PopupOffers);
    const auto page = [&] {  // in the middle
        for (const auto& one : offers.pnlContent->GetAllInChildren<OfferCard>())
            if (one->Owner().Get<Box>()->Covers({540, 960})) return one;
        return Ref<OfferCard>();
    };
    const std::string first = page()->txtTitle->GetText();
    for (const auto& [swipe, isFirst] : {std::pair(-99, true), {-100, false}, {-500, false}, {100, true}}) {
        offers.HandleSwipe({static_cast<float>(swipe), 0});
        Loop::Run(0.2);
        EXPECT_EQ(page()->txtTitle->GetText() == first, isFirst) << swipe;
        EXPECT_EQ(offers.btnLeft->IsEnabledAndShown(), !isFirst);
        EXPECT_EQ(offers.btnRight->IsEnabledAndShown(), isFirst);
        EXPECT_EQ(offers.pnlIndexer->Child(0)->FindChild("highlight")->IsActive(), isFirst);
    }
    page()->OnTap();
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return Me().Data.KeyShop.personalOffers->offers[0]->bought; }));
    EXPECT_TRUE(Wait([&] { return page()->txtTitle->GetText() != first; })) << "the other one is left";
    TakeReward();
    do {  // until all has been shown that waited, such as the new VIP level
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(1.2);
        EXPECT_FALSE(Front<PopupPersonalOffer>()) << "the player has bought it";
    } while (UIDialogManager::Instance().GetTopDialogShowing());

    EXPECT_FALSE(Me().IsShowLoginOffer()) << "not on the first day";
    Clock::SetUtcNow(UtcTime::Tomorrow().AddSeconds(100));
    Change([](StoredPlayer&) {});
    EXPECT_TRUE(Wait([&] { return Me().IsShowLoginOffer(); }));
    EXPECT_EQ(ErrorOf(UpdateLoginOfferPackRequest{.limitShowUp = 2}), 0);
    EXPECT_FALSE(Me().IsShowLoginOffer()) << "once a day";
    for (const char* login : {"loginsmall", "loginmedium", "loginbig"}) {
        const Text product = Text("com.orlent.talvenor.") + login;
        Pay(product);
        EXPECT_TRUE(Claim(product)) << login;
    }
}

/// Buys the pack that is offered after the dungeon, with items that the player has chosen.
TEST_F(PurchaseTest, SellsWhatThePlayerHasPutTogether) {
    Change([](StoredPlayer& player) { player.CountAction("DUNGEON_COMPLETED"); });
    const auto pack = [&] { return Me().Data.KeyShop.shopDungeonPersonalCustom; };
    ASSERT_TRUE(pack() && pack()->HasAnyActive());
    const auto& table = *GameConfigManager::ConfigCustomItemBundleDungeon;
    List<int> rows = kEmpty;
    List<CustomItemReward> chosen = kEmpty;
    for (const auto& [slot, items] : table.GetListCustomItem("free", Me().Statistic.Stage))
        chosen.push_back(items.back());
    for (const CustomItemReward& item : chosen)
        for (const auto* row : table.Records())
            if (row->itemId == item.itemId && row->quantity == item.quantity) {
                rows.push_back(row->id);
                break;
            }
    EXPECT_NE(ErrorOf(SelectItemCustomDungeonOfferRequest{.pack = 1, .listConfigId = {999, 999, 999}}), 0);
    EXPECT_EQ(ErrorOf(SelectItemCustomDungeonOfferRequest{.pack = 1, .listConfigId = rows}), 0);
    const Text product = GameConfigManager::ConfigCustomOfferDungeon->GetConfigByPackId(1)->catalogId;
    Pay(product);
    const auto reward = Claim(product);
    ASSERT_TRUE(reward);
    for (const CustomItemReward& item : chosen)
        EXPECT_TRUE(reward->Items.Contains(item.itemId)) << item.itemId;
    EXPECT_FALSE(pack()->HasAnyActive()) << "bought once";
}

/// What was chosen and paid for on the last evening of a week is handed out in the next one.
TEST_F(PurchaseTest, KeepsAChoiceThatIsPaidFor) {
    constexpr int kLast = 3;  // the player hasn't chosen the first item, which is the default
    EXPECT_EQ(ErrorOf(SelectItemCustomOfferRequest{
                  .type = ClaimCustomOfferRequest::TYPE_WEEKLY_OFFER, .pack = 1, .listConfigId = {kLast}}),
              0);
    const Text product = GameConfigManager::ConfigCustomOfferWeekly->GetRecordByIndex(1)->catalogId;
    Pay(product);
    Clock::SetUtcNow(UtcTime::NextMonday().AddSeconds(1));
    const auto reward = Claim(product);
    ASSERT_TRUE(reward);
    EXPECT_TRUE(reward->Items.Contains(
        GameConfigManager::ConfigCustomItemBundleWeekly->GetRecordByIndex(kLast)->itemId));
}

/// A refresh brings other daily offers, and what the player has bought stays sold.
TEST_F(PurchaseTest, ChangesOffersForOthers) {
    const auto& table = *GameConfigManager::ConfigCustomOfferDaily;
    const auto offers = [&] { return Me().Data.KeyShop.shopCustomOffer->dailyOffers; };
    List<int> drawn = kEmpty;
    for (const auto& [pack, offer] : offers())
        if (!table.GetRecordByIndex(pack)->defaultItem) drawn.push_back(pack);
    ASSERT_EQ(drawn.Count(), 3);
    const std::set<int> bought{1, drawn[0]}, stay{1, 2, drawn[0]};
    for (const int pack : bought) {
        const Text product = table.GetRecordByIndex(pack)->catalogId;
        Pay(product);
        ASSERT_TRUE(Claim(product));
    }
    for (int change = 1; change <= 3; ++change) {
        const auto former = offers();
        ASSERT_EQ(ErrorOf(RefreshCustomDailyOfferRequest{}), 0);
        EXPECT_EQ(offers().Count(), 5);
        for (const auto& [pack, offer] : offers()) {
            EXPECT_EQ(former.Contains(pack), stay.contains(pack)) << pack;
            EXPECT_EQ(offer->numAvailable, bought.contains(pack) ? 0 : 1) << pack;
        }
    }
    EXPECT_NE(ErrorOf(RefreshCustomDailyOfferRequest{}), 0);
}

/// Buys at the merchant as a player does, and takes a free gift.
TEST_F(PurchaseTest, SellsAtTheMerchant) {
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    const auto card = [](OfferSection* section) {
        return section->SlotContainer->Child(0)->Get<OfferCard>();
    };
    auto* gems = merchant.pnlSpecialOffer->GetInChildren<GemDeals>();
    auto* packs = merchant.pnlSpecialOffer->GetInChildren<BeginnerPackTab>();
    ASSERT_TRUE(gems && packs);
    int before = Me().Currency.Gem;
    const int each = card(gems)->itemGrid->giftPack()->GetPrimitiveInt("GE");
    card(gems)->OnTap();
    Loop::Run(0.3);
    const auto countGems = [&] {  // in the dialog that shows the pack
        int count = 0;
        for (const ItemDetailRef& item : Front<PopupGemPackInfo>()->itemGrid->itemDetails())
            if (item->currencyType == "GE") count += item->num;
        return count;
    };
    EXPECT_EQ(countGems(), 2 * each);
    EXPECT_EQ(Caption(Front<PopupGemPackInfo>()->btnConfirm), Caption(card(gems)->btnBuy));
    Front<PopupGemPackInfo>()->OnButtonConfirmClick();
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return Me().Currency.Gem > before; }));
    EXPECT_EQ(Me().Currency.Gem, before += 2 * each) << "the first one counts twice";
    ASSERT_TRUE(Wait([&] { return !card(gems)->badge->IsActive(); })) << "it was drawn anew";
    TakeReward();
    card(gems)->OnTap();
    Loop::Run(0.3);
    EXPECT_EQ(countGems(), each) << "the next one doesn't";
    Front<PopupGemPackInfo>()->CloseDialog();

    card(packs)->OnTap();  // free
    card(packs)->OnTap();
    ASSERT_TRUE(Wait([&] { return !card(packs)->btnBuy->IsInteractable(); }));
    EXPECT_EQ(Me().Currency.Gem, before + 50);
}

}  // namespace talvenor::backend
