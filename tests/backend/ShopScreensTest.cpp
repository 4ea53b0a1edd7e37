#include "PurchaseTest.h"
#include "engine/draw/Picture.h"
#include "engine/io/Settings.h"
#include "engine/ui/Toggle.h"
#include "items/ItemDetailsComp.h"
#include "items/PopupClanWarExchangeItem.h"
#include "items/UIItemExchange.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/ShopPacks.h"
#include "shop/OfferCard.h"
#include "shop/PopupCastleItemInfo.h"
#include "shop/PopupCastleStore.h"
#include "shop/PopupFirstPurchase.h"
#include "shop/PopupFreeGem.h"
#include "shop/PopupVipInfo.h"
#include "shop/PopupVipLevelUp.h"
#include "shop/StoreSlot.h"
#include "shop/VipPerks.h"
#include "shop/merchant/PopupMerchantNew.h"
#include "shop/merchant/VipBar.h"
#include "shop/subscription/SubscriptionTabComp.h"
#include "shop/subscription/UISubscriptionTab.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor::backend {

/// A player who looks at what is on offer, and takes it.
struct ShopScreensTest : PurchaseTest {};

TEST_F(ShopScreensTest, AVipLevelIsCelebratedAndItsGiftsAreTakenOnce) {
    const auto vip = [](int level) -> const ConfigVipRecord& {
        return *GameConfigManager::ConfigVip->GetConfigRecordByLevel(level);
    };
    for (const int points : {vip(2).cumXP, vip(3).deltaXP + 1})
        Change([&](StoredPlayer& player) {
            GiftPack purchase;
            purchase.IncVipExp(points);
            player.Grant(purchase);
        });
    Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew).CloseDialog();
    ASSERT_TRUE(Wait([&] { return Front<PopupVipLevelUp>(); }));
    EXPECT_EQ(Front<PopupVipLevelUp>()->TextVipLevelLeft->GetText(), "VIP 0");
    EXPECT_EQ(Front<PopupVipLevelUp>()->TextVipLevelRight->GetText(), "VIP 3");
    const auto hasNewPerksFirst = [](const Ref<SceneObject>& list) {
        std::string perks;
        for (const auto& row : list->GetAllInChildren<PopupVipInfoRow>()) {
            const std::string text(row->Text->GetText());  // only a new perk is in colour from end to end
            const bool isNew = text.starts_with("<color") && text.ends_with("</color>");
            EXPECT_EQ(row->ImageBullet->GetPicture(), Pictures::Find(isNew ? "Icons/star" : "Icons/check"));
            perks += isNew ? "new " : "old ";
        }
        return perks.rfind("new") < perks.find("old");
    };
    EXPECT_TRUE(hasNewPerksFirst(Front<PopupVipLevelUp>()->RowContainer));
    Loop::Run(2);
    Front<PopupVipLevelUp>()->CloseDialog();
    Loop::Run(1.5);
    EXPECT_FALSE(Front<PopupVipLevelUp>()) << "all new levels are celebrated at once";

    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    const VipBar& bar = *merchant.VipBlock;
    EXPECT_EQ(bar.TextVipLevel->GetText(), "3");
    EXPECT_EQ(bar.TextVipProgress->GetText(), Format("1/{0}", vip(4).deltaXP));
    EXPECT_EQ(bar.TextRequireToNextLv->GetText(), Translate("UI_ACQUIRE_X_TO_VIP_Y", vip(4).deltaXP - 1, 4));
    EXPECT_TRUE(bar.NotifyVip->IsActive());
    merchant.VipBlock->OnVipClick();
    Loop::Run(0.3);
    auto& gifts = *Front<PopupVipInfo>();
    for (const int level : {3, 2, 1}) {
        EXPECT_NE(gifts.TextTitle->GetText().find(std::to_string(level)), Text::npos);
        EXPECT_FALSE(gifts.TextRequire->Owner().IsActive());
        EXPECT_EQ(gifts.NotifyButtonPrev->IsActive(), level > 1) << "more is waiting there";
        const GiftPack gift = vip(level).GetGiftPack();
        const int before = Me().Inventory.CountOf(gift.Items.at(0));
        TapTwice(gifts.ClaimedReward);
        EXPECT_EQ(TakeReward().Items, gifts.RewardView->giftPack()->Items);
        EXPECT_TRUE(gifts.RewardView->listComps.at(0)->img_item->GetMaterial()) << "grey, as it is taken";
        EXPECT_EQ(Me().Inventory.CountOf(gift.Items[0]), before + gift.ItemQuantities.at(0));
        EXPECT_FALSE(gifts.ClaimedReward->Owner().IsActive());
        if (level > 1) gifts.ButtonPrev->Click();
    }
    EXPECT_FALSE(gifts.ButtonPrev->Owner().IsActive());
    EXPECT_TRUE(hasNewPerksFirst(gifts.RowContainer)) << "of the first level";
    for (int step = 0; step < 3; ++step) gifts.ButtonNext->Click();
    EXPECT_TRUE(gifts.TextRequire->Owner().IsActive()) << "the fourth is still to come";
    EXPECT_FALSE(gifts.ClaimedReward->Owner().IsActive());
    EXPECT_FALSE(gifts.RewardView->listComps.at(0)->img_item->GetMaterial());
    gifts.CloseDialog();
    EXPECT_TRUE(Wait([&] { return !bar.NotifyVip->IsActive(); }));
}

TEST_F(ShopScreensTest, TheFirstPurchaseBringsAGiftToCollect) {
    auto& offer = Open<PopupFirstPurchase>(UIDialogName::PopupFirstPurchase);
    EXPECT_FALSE(offer.btnCollect->Owner().IsActive());
    TapTwice(offer.btnVisitStore);
    Loop::Run(0.3);
    ASSERT_TRUE(Front<PopupMerchantNew>());
    UIDialogManager::Instance().HideAllActiveDialogs();
    Pay("com.orlent.talvenor.gem1");
    EXPECT_TRUE(Claim("com.orlent.talvenor.gem1"));
    Open<PopupFirstPurchase>(UIDialogName::PopupFirstPurchase);
    EXPECT_FALSE(offer.btnVisitStore->Owner().IsActive());
    const List<Text> promised = offer.RewardView->giftPack()->Items;
    TapTwice(offer.btnCollect);
    const GiftPack given = TakeReward();
    EXPECT_EQ(given.Items, promised);
    EXPECT_TRUE(HasClosed(offer));
    EXPECT_FALSE(Question().isShown());
    EXPECT_TRUE(Wait([&] { return !Menu()->ButtonFirstPurchase->IsActive(); })) << "there is only one";
}

TEST_F(ShopScreensTest, APageOfTheMerchantGoesWithItsOnlyGift) {
    auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    const Ref<SceneObject> tab = &merchant.ToggleGiftOfSaintOffer->Owner();
    EXPECT_FALSE(tab->IsActive());
    for (const char* product : {"com.orlent.talvenor.gem1", "com.orlent.talvenor.gem6"}) {
        Pay(product);
        EXPECT_TRUE(Claim(product));
        ASSERT_TRUE(Wait([&] { return tab->IsActive() && merchant.notiGiftOfSant->IsActive(); })) << product;
        merchant.ToggleGiftOfSaintOffer->SetOn(true);
        const bool isEarned = product != std::string_view("com.orlent.talvenor.gem1");
        EXPECT_TRUE(Wait([&] { return merchant.notiGiftOfSant->IsActive() == isEarned; })) << "it was seen";
        EXPECT_EQ(merchant.pnlGiftOfSant->GetInChildren<OfferCard>()->btnBuy->Owner().IsActive(), isEarned);
    }
    const auto* card = merchant.pnlGiftOfSant->GetInChildren<OfferCard>();
    ASSERT_TRUE(card);
    EXPECT_EQ(Caption(card->btnBuy), Translate("UI_COLLECT"));
    const List<Text> promised = card->itemGrid->giftPack()->Items;
    TapTwice(card->btnBuy);
    EXPECT_EQ(TakeReward().Items, promised);
    EXPECT_TRUE(Wait([&] { return !tab->IsActive() && merchant.ToggleSpecialDeals->IsOn(); }));
    EXPECT_TRUE(merchant.pnlSpecialOffer->IsActive());
}

TEST_F(ShopScreensTest, GemsForVideosAreCountedDown) {
    struct WithoutVideos {
        ~WithoutVideos() { Settings::Set("ads.rewarded", ""); }
    } later;
    Settings::Set("ads.rewarded", "fast");
    Start();
    ASSERT_TRUE(Wait([&] { return IsWelcome() && Menu()->btnFreeGems->IsActive(); }));
    const auto left = [&] { return std::stoi(std::string(Menu()->txtRemainingClaimFreeGem->GetText())); };
    const int before = left();
    ASSERT_GT(before, 1);
    EXPECT_TRUE(Menu()->imgNotiFreeGem->IsActive());
    Menu()->OnClickedFreeGem();
    Loop::Run(0.3);
    auto& dialog = *Front<PopupFreeGem>();
    for (int watched = 1; watched <= before; ++watched) {
        const int gems = Me().Currency.Gem;
        dialog.btnWatch->Click();
        EXPECT_EQ(std::to_string(TakeReward().GetPrimitiveInt("GE")), dialog.TextGem->GetText());
        EXPECT_EQ(std::to_string(Me().Currency.Gem - gems), dialog.TextGem->GetText());
        EXPECT_EQ(dialog.TextRemainingClaim->GetText(),
                  Translate("UI_CHANCE_REMAINING") + ": " + std::to_string(before - watched));
        EXPECT_EQ(left(), before - watched);
    }
    EXPECT_FALSE(Menu()->imgNotiFreeGem->IsActive());
    const int gems = Me().Currency.Gem;
    dialog.btnWatch->Click();
    Loop::Run(1);
    EXPECT_EQ(Me().Currency.Gem, gems);
}

TEST_F(ShopScreensTest, TheCastlesStoreTakesTheCurrencyOfTheButton) {
    Change([](StoredPlayer& player) {
        player.statistics["CurrentFamePoint"] = 100'000;
        player.currencies["GE"] = 100'000;
        player.Edit<CastleLordInfo>([](auto& info) { info.castleStore->listItem = kEmpty; });
    });
    auto& store = Open<PopupCastleStore>(UIDialogName::PopupCastleStore);
    ASSERT_TRUE(Wait([&] { return store.pnlContent->ChildCount() > 2; }));
    const auto slot = [&](int place) { return store.pnlContent->Child(place)->Get<StoreSlot>(); };
    const auto priceOf = [&](int place) { return Caption(slot(place)->btnTapPurchase); };
    const CastleStoreItem first = *Me().Data.KeyCastleLord.castleLordInfo->castleStore->listItem[0];
    EXPECT_EQ(priceOf(0), GameUtils::MinimizePrice(first.famePoint));
    for (const int fame : {1, 100'000}) {
        Change([&](StoredPlayer& player) { player.statistics["CurrentFamePoint"] = fame; });
        store.Shown();
        EXPECT_EQ(priceOf(0), GameUtils::MinimizePrice(fame == 1 ? first.gem : first.famePoint))
            << "what the player can pay";
    }
    int place = 0;
    for (const bool usesGems : {true, false}) {
        const auto& item = *Me().Data.KeyCastleLord.castleLordInfo->castleStore->listItem[place];
        const int gems = Me().Currency.Gem, fame = Me().Statistic.CurrentFamePoint;
        slot(place)->OnItemClick();
        Loop::Run(0.3);
        auto& info = *Front<PopupCastleItemInfo>();
        const Ref<Button> button = usesGems ? info.btnGem : info.btnFame;
        const int price = usesGems ? item.gem : item.famePoint;
        EXPECT_EQ(Caption(button), GameUtils::MinimizePrice(price));
        EXPECT_EQ(info.txtQuantity->GetText(), std::to_string(item.amount));
        TapTwice(button);
        TakeReward();
        EXPECT_EQ(Me().Currency.Gem, gems - (usesGems ? price : 0));
        EXPECT_EQ(Me().Statistic.CurrentFamePoint, fame - (usesGems ? 0 : price));
        EXPECT_TRUE(Wait([&] { return slot(place)->purchasedGO->IsActive(); }));
        EXPECT_FALSE(slot(place + 1)->purchasedGO->IsActive());
        ++place;
    }
    const int gems = Me().Currency.Gem, price = std::stoi(Caption(store.btnReset));
    store.btnReset->Click();
    Answer("UI_YES");
    EXPECT_TRUE(Wait([&] { return !slot(0)->purchasedGO->IsActive(); }));
    EXPECT_EQ(Me().Currency.Gem, gems - price);
    EXPECT_GT(std::stoi(Caption(store.btnReset)), price) << "each time it costs more";
    Change([](StoredPlayer& player) { player.currencies["GE"] = 1; });
    store.btnReset->Click();
    EXPECT_TRUE(IsTold("UI_NOT_ENOUGH_GEM"));
}

TEST_F(ShopScreensTest, PrestigeIsTradedUntilItOrTheOfferIsUsedUp) {
    Change([](StoredPlayer& player) { player.AddItem("PRESTIGE", 500); });
    auto& store = Open<PopupClanWarExchangeItem>(UIDialogName::PopupClanWarExchangeItem);
    EXPECT_EQ(store.txtItem->GetText(), "500");
    const auto rows = [&] {  // the price of each offer, and how often it is left
        std::string all;
        for (const auto& label : store.content->GetAllInChildren<Label>())
            if (label->Owner().name == "txtRemainignClaims" || label->Owner().name == "txtResource")
                all += Plain(label) + ", ";
        return all;
    };
    const auto trade = [&](int place) {
        return store.content->Child(place)->GetAllInChildren<Button>().back();
    };
    const auto has = [&](const char* text) { return rows().find(text) != std::string::npos; };
    EXPECT_TRUE(has("500/600") && has("500/90")) << rows();
    EXPECT_FALSE(trade(0)->IsInteractable()) << "600 are needed";
    trade(1)->Click();
    store.uiItemExchange->OnClickedMost();
    EXPECT_EQ(store.uiItemExchange->txtItemRequired->GetText(), "450");
    store.uiItemExchange->OnClickedExchange();
    EXPECT_EQ(TakeReward().ItemQuantities.at(0), 100);
    EXPECT_EQ(store.txtItem->GetText(), "50");
    EXPECT_EQ(Me().Inventory.CountOf("PRESTIGE"), 50);
    EXPECT_FALSE(store.uiItemExchange->Owner().IsActive());
    EXPECT_TRUE(rows().find("500/") == std::string::npos && rows().ends_with("50/90, ")) << rows();
}

TEST_F(ShopScreensTest, ASubscriptionRunsForTheTimeOnItsCard) {
    const auto& page = Show<SubscriptionTabComp>("SubscriptionTabComp");
    EXPECT_FALSE(page.SubscribedTs->Owner().IsActive());
    const auto& merchant = Open<PopupMerchantNew>(UIDialogName::PopupMerchantNew);
    const Ref<CountTimerComp> status = merchant.Owner().GetInChildren<UISubscriptionTab>()->txtStatus;
    EXPECT_FALSE(status->IsRunning());
    ASSERT_EQ(page.FooterContent->ChildCount(), 3);
    page.FooterContent->Child(1)->Get<OfferCard>()->OnTap();
    Answer("UI_YES");
    ASSERT_TRUE(Wait([&] { return page.SubscribedTs->Owner().IsActive(); }));
    EXPECT_TRUE(Wait([&] { return status->IsRunning(); })) << "the merchant counts its days";
    EXPECT_FALSE(page.FooterContent->IsActive());
    EXPECT_EQ(page.SubscribedTs->GetText(), Translate("UI_SUBSCRIBED_UNTIL", "06/15/2029"))
        << "the second is a month";
}

}  // namespace talvenor::backend
