#include "Bundles.h"
#include "PurchaseTest.h"
#include "battle/BattleSignals.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigHeroSkinShop.h"
#include "model/config/ConfigLimitOfferProduct.h"
#include "model/config/GameConfigManager.h"
#include "model/config/UIDirection.h"
#include "model/data/KeyEvent.h"
#include "model/data/KeyReward.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "model/shop/MerchantShopType.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/ShopPacks.h"
#include "model/social/GiftMails.h"
#include "shop/OfferCard.h"
#include "shop/PopupReviewPurchase.h"
#include "shop/PopupSKinPackInfo.h"
#include "shop/PopupSkinOffer.h"
#include "shop/merchant/MonthlyCardTab.h"
#include "shop/merchant/PopupMerchantNew.h"
#include "shop/merchant/SkinOfferTab.h"

namespace talvenor::backend {

struct CardsAndSkinsTest : PurchaseTest {
    const Text smallCard = "com.orlent.talvenor.smallmonthlycard",
               reducedCard = "co.orlent.talvenor.discountmonthlycard";

    /// Lets days pass, and updates the player's record.
    void Pass(int days) {
        Clock::SetUtcNow(UtcTime::Now().AddDays(days));
        Change([](StoredPlayer&) {});
    }
    /// Returns the number of days for which the card's gems have come.
    int PaidDays() {
        int gems = 0;
        for (const auto& mail : Me().Data.KeyUndefinedMailBox.UndefinedMails->Mails)
            if (mail->Description == "UI_MONTHLY_CARD_GEMS") gems += mail->GetPrimitiveInt("GE");
        return gems / Bundle("SMALL_MONTHLY_CARD_DAILY").GetPrimitiveInt("GE");
    }
    int DaysLeft() { return MonthlyCardTab::RemainingDays("Small_Monthly_Card", Me()); }
    void Buy(const Text& product) {
        Pay(product);
        EXPECT_TRUE(Claim(product));
    }
    template <class Dialog>
    Dialog* Top() {
        return dynamic_cast<Dialog*>(UIDialogManager::Instance().GetTopDialogShowing().Get());
    }
    /// Returns a card of a part of the merchant, by default the first one.
    template <class Section>
    OfferCard& Card(PopupMerchantNew& merchant, int i = 0) {
        return *merchant.Owner()
                    .GetInChildren<Section>(true)
                    ->SlotContainer->Child(i)
                    ->template Get<OfferCard>();
    }
};

TEST_F(CardsAndSkinsTest, ACardPaysEachOfItsDaysOnce) {
    Buy(smallCard);
    EXPECT_EQ(PaidDays(), 1) << "the first day is today";
    EXPECT_EQ(DaysLeft(), 30);
    const auto& card30 = Card<MonthlyCardTab>(Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew));
    EXPECT_NE(card30.txtNote->GetText().find(Translate("UI_ACTIVE_DAYS", 30)), Text::npos);
    Change([](StoredPlayer&) {});
    EXPECT_EQ(PaidDays(), 1) << "once a day";
    Pass(1);
    EXPECT_EQ(PaidDays(), 2);
    Pass(9);
    EXPECT_EQ(PaidDays(), 11) << "also for days without a visit";
    Buy(smallCard);
    EXPECT_EQ(PaidDays(), 11);
    EXPECT_EQ(DaysLeft(), 50) << "another one adds its days";
    const auto card = [&] { return Me().Data.KeyReward.MonthlyCardRewards->BoughtCards[0]; };
    Change([&](StoredPlayer& player) {  // the second one again, on the day before its last
        player.Edit<MonthlyCardRewards>(
            [&](auto& cards) { cards.BoughtCards[0]->ExpiredAt = UtcTime::Now().AddDays(4); });
    });
    Pass(1);
    EXPECT_EQ(PaidDays(), 12);
    EXPECT_EQ(card()->sendRemind, 1);
    EXPECT_EQ(DaysLeft(), 2);
    Pass(1);
    EXPECT_EQ(PaidDays(), 13);
    EXPECT_EQ(DaysLeft(), 1);
    Pass(5);
    EXPECT_EQ(PaidDays(), 13) << "it is over";
    EXPECT_EQ(DaysLeft(), 0);
}

/// The small card costs a fifth for players who have come back after a long time.
TEST_F(CardsAndSkinsTest, ComingBackMakesTheCardCheapOnce) {
    EXPECT_NE(ErrorOf(MarkAsBoughtMonthlyOfferPackRequest{}), 0);
    Change([](StoredPlayer& player) {
        player.SetSection(ComebackLoginReward{.EventConcludeAt = UtcTime::Now().AddDays(3)});
    });
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    OfferCard& card = Card<MonthlyCardTab>(merchant);
    EXPECT_EQ(card.txtOldPrice->GetText(), "4.99$");
    card.OnTap();
    Loop::Run(0.3);
    ASSERT_TRUE(Top<PopupReviewPurchase>());
    Top<PopupReviewPurchase>()->OnButtonConfirmClick();
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return !card.btnBuy->IsInteractable(); })) << "bought";
    EXPECT_TRUE(Wait([&] { return Me().Data.KeyReward.ComebackLoginReward->boughtOfferPack; }));
    EXPECT_EQ(PaidDays(), 1);
}

TEST_F(CardsAndSkinsTest, ReceiptsAreRedeemedAtTheNextLogin) {
    Pay(smallCard);
    Pay("com.orlent.talvenor.skin1");
    Change([](StoredPlayer& player) {  // a receipt that is always refused: this pack isn't sold any more
        player.items["0"] = {
            .ItemInstanceId = "0", .ItemId = "com.orlent.talvenor.begin2", .ItemClass = "LimitOfferReceipt"};
        BoughtLimitOfferDestiny place;
        const auto* offer =
            GameConfigManager::ConfigLimitOfferProduct->GetConfigRecordByProductId(player.items["0"].ItemId);
        place.merchantShop[offer->id] = static_cast<int>(MerchantShopType::BEGINNER_PACK);
        place.merchantShopItem[offer->id] = 999;
        player.SetSection(place);
    });
    for (int claimed = 1; claimed <= 2; ++claimed) {  // each start of the game claims one
        Start();
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        EXPECT_TRUE(Wait([&] { return (DaysLeft() == 30) + (Item("heroSkin_1") != nullptr) == claimed; }));
    }
    EXPECT_EQ(PaidDays(), 1);
}

/// One skin costs less for a while; the merchant asks the price that it shows.
TEST_F(CardsAndSkinsTest, SellsASkinForTheReducedPriceUntilItsEnd) {
    Change([](StoredPlayer& player) { player.statistics["stage"] = 105; });
    const auto offers = Me().Data.KeyEventOffer.EventSkinOffer;
    ASSERT_EQ(offers->skinOfferConfigs.size(), 1u);
    const Text skin = offers->skinOfferConfigs[0]->skinCatalogId;
    Messages::Send(MessageType::OnResetGame, ResetParam{});  // back from the battle
    ASSERT_TRUE(Menu()->btnSkinOffer->IsActive());

    auto& poster = Open<PopupSkinOffer>(UIDialogName::PopupSkinOffer);
    EXPECT_TRUE(poster.pnlPriceOld->IsActive());
    EXPECT_EQ(poster.txtOldPrice->GetText(), "9.99$");
    EXPECT_EQ(poster.txtDiscount->GetText(), "-50%");
    EXPECT_EQ(poster.txtNewPrice->GetText(), "4.99$");
    poster.CloseDialog();
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew, UIDirection::MERCHANT_SKIN_OFFER);
    int at = 0;
    while (!Card<SkinOfferTab>(merchant, at).badge->IsActive()) ++at;
    OfferCard& card = Card<SkinOfferTab>(merchant, at);
    EXPECT_EQ(card.txtBadge->GetText(), "-50%");
    EXPECT_GT(card.Owner().Get<Box>()->WorldCorners()[0].y, 0) << "the page has scrolled to it";
    EXPECT_EQ(card.txtNote->GetText(), Translate("UI_SKIN_WITHOUT_HERO"));
    EXPECT_TRUE(Wait([&] { return !merchant.notiSkinOffer->IsActive(); })) << "seen";
    EXPECT_EQ(Me().Data.KeyEvent->seenEventSkinOfferVersion, offers->version);

    card.OnTap();
    Answer("UI_CONFIRM");  // buys it although the hero is missing
    ASSERT_TRUE(Wait([&] { return Top<PopupSKinPackInfo>(); }));
    Loop::Run(0.3);
    const int spent = Me().Statistic.SpendMoney;
    Top<PopupSKinPackInfo>()->OnClickedPurchase();
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return Me().Inventory.FirstOfItemId(skin); }));
    EXPECT_EQ(Me().Statistic.SpendMoney, spent + 5);
    EXPECT_EQ(Me().Inventory.GetAllOwnedSkinId().size(), 1u) << "it can be worn";
    EXPECT_TRUE(Wait([&] { return !card.btnBuy->IsInteractable(); }));
    EXPECT_EQ(Caption(card.btnBuy), Translate("UI_ALREADY_PURCHASED"));
    EXPECT_TRUE(Wait([&] { return !Menu()->btnSkinOffer->IsActive(); }));

    Clock::SetUtcNow(UtcTime::NextMonth());
    Pass(0);
    const auto next = Me().Data.KeyEventOffer.EventSkinOffer->skinOfferConfigs;
    ASSERT_EQ(next.size(), 1u);
    EXPECT_NE(next[0]->skinCatalogId, skin);
    EXPECT_TRUE(Me().Data.KeyEventOffer.EventSkinOffer->IsAnyActive());
    Pass(8);
    EXPECT_FALSE(Me().Data.KeyEventOffer.EventSkinOffer->IsAnyActive());
}

}  // namespace talvenor::backend
