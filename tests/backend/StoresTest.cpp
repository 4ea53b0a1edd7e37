#include "OwnItemsTest.h"
#include "answers/Wares.h"
#include "app/AppSignals.h"
#include "battle/BattleSignals.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "items/PopupItemInfo.h"
#include "items/gear/PopupGearInfo.h"
#include "model/data/PFHero.h"
#include "model/items/HeroGearInfo.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "model/net/messages/CastleLordMessages.h"
#include "model/net/messages/GearMessages.h"
#include "model/shop/StoreKinds.h"
#include "shop/StorePurchase.h"
#include "shop/StoreSlot.h"
#include "shop/StoreStock.h"
#include "shop/UIStoreShelf.h"
#include "shop/UIStoreTab.h"
#include "ui/GameUtilsTexts.h"
#include "ui/menu/MainTabsController.h"
#include "ui/widgets/OwnedCurrency.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor::backend {

struct StoresTest : OwnItemsTest {
    static constexpr StoreType kAll[] = {StoreType::DAILY_DEAL, StoreType::BARRACK, StoreType::TOURNAMENT,
                                         StoreType::CHALLENGER, StoreType::CLAN};

    void SetUp() override {
        OwnItemsTest::SetUp();
        Change([](StoredPlayer& player) {
            for (const char* coin : {"GO", "GE", "HC", "GC", "CC", "GP"})
                player.currencies[coin] = 10'000'000;
        });
    }
    UIStoreTab& Page() {
        MainTabsController::instance->PageAt(MainTabsController::Tab::Store)->SetActive(true);
        Loop::Run(0.1);
        return *MainTabsController::instance->Get<UIStoreTab>(0);
    }
    /// Taps on an item, and buys it in the dialog that opens.
    void Buy(UIStoreShelf& shelf, int place) {
        shelf.content->Child(place)->Get<Button>()->Click();
        Loop::Run(0.3);
        UIDialog* dialog = UIDialogManager::Instance().GetTopDialogShowing().Get();
        if (auto* gear = dynamic_cast<PopupGearInfo*>(dialog)) return TapTwice(gear->btn_purchase);
        if (auto* item = dynamic_cast<PopupItemInfo*>(dialog)) return TapTwice(item->mainBtn);
        FAIL() << "nothing to buy with";
    }
    void CloseAll() {
        Loop::Run(0.5);
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.3);
    }
};

TEST_F(StoresTest, SellEachThingOnceForThePriceTheyShow) {
    UIStoreTab& page = Page();
    page.ToggleDailyDeal();
    const StoreStock stock = StoreStock::Of(StoreType::DAILY_DEAL);
    ASSERT_GE(stock.offers.size(), 6u);
    for (int place : {0, static_cast<int>(stock.offers.size()) - 1}) {
        const StoreOffer& offer = stock.offers[place];
        Change([&](StoredPlayer& player) { player.currencies[offer.currency] = offer.price; });
        Buy(*page.shelf, place);
        ASSERT_TRUE(Wait([&] { return StoreStock::Of(offer.store).IsBought(place); })) << offer.itemId;
        EXPECT_EQ(Me().Currency.Of(offer.currency), 0) << "the player had just enough for " << offer.itemId;
        const UIDialogManager& dialogs = UIDialogManager::Instance();
        EXPECT_TRUE(Wait([&] {
            return !dialogs.IsDialogActivating(UIDialogName::PopupItemInfo) &&
                   !dialogs.IsDialogActivating(UIDialogName::PopupGearInfo);
        })) << "there is nothing more to buy in it";
        CloseAll();
        const SceneObject& slot = *page.shelf->content->Child(place);
        EXPECT_TRUE(Wait([&] { return !slot.Get<Button>()->IsInteractable(); }));
        EXPECT_TRUE(slot.Get<StoreSlot>()->purchasedGO->IsActive());
    }
    EXPECT_EQ(ErrorOf(BuyShopDailyDealRequest{.idx = 0}), Error::ITEM_DAILY_DEAL_BOUGHT);
    EXPECT_NE(ErrorOf(BuyShopDailyDealRequest{.idx = 11}), 0);
}

/// If the goods change while the player looks at an item, he must not buy the one that has taken its place.
TEST_F(StoresTest, SellNothingElseThanWhatIsShown) {
    UIStoreTab& page = Page();
    page.ToggleBarrack();
    const StoreStock shown = StoreStock::Of(StoreType::BARRACK);
    page.shelf->content->Child(0)->Get<Button>()->Click();
    Loop::Run(0.3);
    const Ref<UIDialog> dialog = UIDialogManager::Instance().GetTopDialogShowing();
    for (int tries = 0; tries < 20 && StorePurchase::IsStillThere(shown.offers[0]); ++tries) {
        bool isDone = false;
        StoreStock::Refresh(StoreType::BARRACK, [&] { isDone = true; });
        ASSERT_TRUE(Wait([&] { return isDone; }));
    }
    const int coins = Me().Currency.HeroCoin;
    if (auto* gear = dynamic_cast<PopupGearInfo*>(dialog.Get())) gear->OnClickedPurchaseItem();
    if (auto* item = dynamic_cast<PopupItemInfo*>(dialog.Get())) TapTwice(item->mainBtn);
    EXPECT_TRUE(Wait([&] { return UIDialogManager::Instance().GetTopDialogShowing() != dialog; }));
    EXPECT_EQ(Me().Currency.HeroCoin, coins);
    EXPECT_FALSE(StoreStock::Of(StoreType::BARRACK).IsBought(0));
}

TEST_F(StoresTest, EachHasGoodsThatCanBeBought) {
    UIStoreTab& page = Page();
    const std::pair<StoreType, void (UIStoreTab::*)()> kTabs[] = {
        {StoreType::BARRACK, &UIStoreTab::ToggleBarrack},
        {StoreType::TOURNAMENT, &UIStoreTab::ToggleTournament},
        {StoreType::CHALLENGER, &UIStoreTab::ToggleChallenger},
        {StoreType::CLAN, &UIStoreTab::ToggleClan}};
    for (const auto& [store, open] : kTabs) {
        (page.*open)();
        Loop::Run(0.1);
        const StoreStock stock = StoreStock::Of(store);
        ASSERT_GE(stock.offers.size(), 6u) << ToString(store);
        const List<Ware> wares = PickRandomWares(ToString(store), 100);
        for (const StoreOffer& offer : stock.offers) {
            EXPECT_GT(offer.price, 0) << offer.itemId;
            const auto ware = std::ranges::find(wares, offer.itemId, &Ware::itemId);
            if (offer.saleOff > 0 && ware != wares.end()) EXPECT_LT(offer.price, ware->price);
        }
        const int place = stock.offers[0].itemId == "ITEM_EMBLEM" ? 1 : 0;
        const Text coin = page.shelf->coins->code;
        const int coins = Me().Currency.Of(coin);
        const auto* slot = page.shelf->content->Child(place)->Get<StoreSlot>();
        const int price = std::stoi(Caption(slot->btnTapPurchase));
        EXPECT_FALSE(slot->purchasedGO->IsActive());
        Buy(*page.shelf, place);
        EXPECT_TRUE(Wait([&] { return StoreStock::Of(store).IsBought(place); }))
            << stock.offers[place].itemId;
        EXPECT_EQ(Me().Currency.Of(coin), coins - price) << "the coins that the page shows pay the price";
        EXPECT_TRUE(Wait([&] { return slot->purchasedGO->IsActive(); }));
        CloseAll();
    }
}

TEST_F(StoresTest, GearOfTheClanIsMadeForARace) {
    Change([](StoredPlayer& player) {
        ShopClan shop;
        const Text id = "Gear_Legend_Weapon_K_W_Stack";
        shop.data = {std::make_shared<PFShopClanData>(
            PFShopClanData{id, 1, 1000, std::make_shared<GearRaceBonus>(GearRaceBonus{id, 3}), 0.25f})};
        player.SetSection(shop);
    });
    UIStoreTab& page = Page();
    page.ToggleClan();
    Buy(*page.shelf, 0);
    const ItemDetails shown = MakeItemDetails(TakeReward());
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_EQ(PFGear::GetRaceBonus(*shown[0]->gearInstance), ERace::Human);
    EXPECT_EQ(Me().Currency.ClanCoin, 10'000'000 - 750);
    ASSERT_TRUE(Item("Gear_Legend_Weapon_K_W"));
    EXPECT_EQ(PFGear::GetRaceBonus(*Item("Gear_Legend_Weapon_K_W")), ERace::Human);
}

TEST_F(StoresTest, HaveNewGoodsForGemsAndEveryDay) {
    ASSERT_EQ(ErrorOf(BuyShopDailyDealRequest{.idx = 0}), 0);
    for (int price : {100, 100, 200}) {
        EXPECT_EQ(StoreStock::Of(StoreType::DAILY_DEAL).refreshPrice, price);
        const int gems = Me().Currency.Gem;
        EXPECT_EQ(ErrorOf(RefreshShopDailyDealRequest{}), 0);
        EXPECT_EQ(gems - Me().Currency.Gem, price);
        EXPECT_EQ(StoreStock::Of(StoreType::DAILY_DEAL).bought, 0);
    }
    ASSERT_EQ(ErrorOf(BuyShopBarrackRequest{.idx = 2}), 0);
    Clock::SetUtcNow(UtcTime::Tomorrow());
    EXPECT_TRUE(Wait([&] { return StoreStock::Of(StoreType::BARRACK).bought == 0; }));
    EXPECT_EQ(StoreStock::Of(StoreType::DAILY_DEAL).refreshPrice, 100);
    for (StoreType store : kAll)
        EXPECT_EQ(StoreStock::Of(store).until, UtcTime::Tomorrow()) << ToString(store);
}

/// Each item is sold once, for fame or for gems. New goods cost more each time.
TEST_F(StoresTest, CastlesSellForFameAndForGems) {
    const auto stock = [&] { return Me().Data.KeyCastleLord.castleLordInfo->castleStore; };
    ASSERT_GT(stock()->listItem.size(), 3u);
    for (const auto& item : stock()->listItem) EXPECT_EQ(item->famePoint, 0) << "the player has no fame";
    Change([](StoredPlayer& player) {
        player.statistics["CurrentFamePoint"] = 5000;
        player.Edit<CastleLordInfo>([](auto& info) { info.castleStore->listItem = kEmpty; });
    });
    ASSERT_EQ(ErrorOf(CastleLordGetStoreItemRequest{.isInit = true}), 0);
    const CastleStoreItem first = *stock()->listItem[0], second = *stock()->listItem[1];
    const auto buy = [&](const CastleStoreItem& item, bool useGem) {
        return ErrorOf(CastleLordBuyItemRequest{.itemId = item.itemId, .useGem = useGem});
    };
    int gems = Me().Currency.Gem;
    EXPECT_EQ(buy(first, true), 0);
    EXPECT_NE(buy(first, true), 0) << "twice";
    EXPECT_EQ(Me().Currency.Gem, gems - first.gem);
    EXPECT_EQ(buy(second, false), 0);
    EXPECT_EQ(Me().Statistic.CurrentFamePoint, 5000 - second.famePoint);
    Change([](StoredPlayer& player) { player.statistics["CurrentFamePoint"] = 1; });
    EXPECT_NE(buy(*stock()->listItem[2], false), 0);

    gems = Me().Currency.Gem;
    for (int times : {1, 2}) {
        EXPECT_EQ(ErrorOf(CastleLordGetStoreItemRequest{}), 0);
        EXPECT_EQ(Me().Currency.Gem, gems -= 100 * times);
        EXPECT_FALSE(stock()->listItem[0]->isBought);
    }
}

TEST_F(StoresTest, ShowNewGoodsAsSoonAsTheyArePaid) {
    UIStoreTab& page = Page();
    page.ToggleDailyDeal();
    const std::string before = Seen(*page.shelf->content);
    const int gems = Me().Currency.Gem, price = PriceOn(page.shelf->btnRefresh);
    page.shelf->btnRefresh->Click();
    Answer("UI_YES");
    EXPECT_TRUE(Wait([&] { return Seen(*page.shelf->content) != before; }));
    EXPECT_EQ(Me().Currency.Gem, gems - price);
}

TEST_F(StoresTest, TakeNoGemsForGoodsThatHaveComeAtMidnight) {
    UIStoreTab& page = Page();
    page.ToggleDailyDeal();
    page.shelf->btnRefresh->Click();
    Clock::SetUtcNow(UtcTime::Tomorrow());
    const int gems = Me().Currency.Gem;
    Answer("UI_YES");
    EXPECT_TRUE(IsTold("UI_REQUEST_OUTDATED"));
    Loop::Run(1);
    EXPECT_EQ(Me().Currency.Gem, gems);
}

TEST_F(StoresTest, ASlotTellsWhatIsReducedAndWhatIsSold) {
    Change([](StoredPlayer& player) { player.AddItem("Gear_Rare_Weapon_K_W_Stack"); });
    EXPECT_EQ(
        ErrorOf(HeroChangeGearRequest{.heroInstanceId = Item("hero_Durin")->ItemInstanceId,
                                      .gearInstanceId = Item("Gear_Rare_Weapon_K_W_Stack")->ItemInstanceId}),
        0);
    Change([](StoredPlayer& player) {
        const Text gear = "Gear_Legend_Weapon_K_W_Stack";
        ShopClan shop{.timeNextRefresh = UtcTime::Tomorrow()};
        shop.data = {std::make_shared<PFShopClanData>(PFShopClanData{
                         gear, 1, 1000, std::make_shared<GearRaceBonus>(GearRaceBonus{gear, 3}), 0.3f}),
                     std::make_shared<PFShopClanData>(PFShopClanData{"HERO_SCROLL_COMMON", 5, 200}),
                     std::make_shared<PFShopClanData>(PFShopClanData{"ELIXIR", 2, 700})};
        player.SetSection(shop);
        player.currencies["GP"] = 900;
    });
    UIStoreTab& page = Page();
    page.ToggleClan();
    const auto read = [&] {
        std::string slots;
        for (const auto& slot : page.shelf->content->GetAllInChildren<StoreSlot>()) {
            slots += std::to_string(slot->item->quantity);
            if (slot->saleOff->IsActive()) slots += " " + Plain(slot->txt_sale_off);
            if (slot->imgRace->Owner().IsActive()) slots += " of a race";
            if (const Ref<Button>& price = slot->btnTapPurchase; price->Owner().IsActive()) {
                const bool isGrey = price->Owner().Get<Image>()->GetMaterial() != nullptr;
                const Color color = price->Owner().GetInChildren<Label>()->GetColor();
                EXPECT_EQ(color, Theme::ColorOf(isGrey ? "missing" : "text"));
                slots += " for " + Caption(price) + (isGrey ? " (short)" : "");
            }
            if (slot->Notify->IsActive()) slots += " better";  // than what a hero wears
            if (slot->purchasedGO->IsActive()) slots += " sold";
            if (slot->item->img_item->GetMaterial()) slots += " grey";
            slots += "\n";
        }
        return slots;
    };
    EXPECT_EQ(read(), "1 -30% of a race for 700 better\n5 for 200\n2 for 700\n");
    EXPECT_EQ(page.shelf->coins->code, "GP");
    EXPECT_EQ(EmptyNoteOn(page), "");
    const int gems = Me().Currency.Gem;
    Change([](StoredPlayer& player) { player.currencies["GE"] = 99; });
    Loop::Run(0.1);
    EXPECT_FALSE(page.shelf->btnRefresh->Owner().Get<PriceTag>()->CanPay()) << "new goods cost 100 gems";
    Change([&](StoredPlayer& player) { player.currencies["GE"] = gems; });
    Buy(*page.shelf, 0);
    EXPECT_TRUE(Wait([&] { return read().find("sold") != std::string::npos; }));
    CloseAll();
    EXPECT_EQ(read(), "1 of a race sold grey\n5 for 200\n2 for 700 (short)\n");
    Buy(*page.shelf, 2);
    EXPECT_EQ(Front<PopupItemInfo>()->txtPrice->GetText(), "700");
    EXPECT_EQ(Front<PopupItemInfo>()->txtPrice->GetColor(), GameUtils::GetTextColorByPosibility(false));
    EXPECT_TRUE(IsTold("UI_INSUFFICIENT_RESOURCE"));
    EXPECT_EQ(Me().Currency.ClanCoin, 200);
}

/// Each tap on the page's own button leads to the next store, but not to one that is still locked.
TEST_F(StoresTest, MoreTapsOpenOneStoreAfterTheOther) {
    for (const auto& [stage, stores] :
         {std::pair{205, "Barrack Challenger Portal Barrack "},
          {210, "Barrack Challenger DailyDeal Clan Portal Barrack "},
          {605, "Barrack Challenger DailyDeal Tournament Clan Portal Barrack "}}) {
        Change([&, stage = stage](StoredPlayer& player) { player.statistics["stage"] = stage; });
        Messages::Send(MessageType::OnResetGame, ResetParam{});  // back from the battle
        UIStoreTab& page = Page();
        page.TogglePortal();
        std::string opened;
        for (int taps = 0; taps < std::ranges::count(std::string_view(stores), ' '); ++taps) {
            Messages::Send(MessageType::OnSameTabClicked);
            for (const auto& tab : {page.togglePortal, page.toggleBarrack, page.toggleChallenger,
                                    page.toggleDailyDeal, page.toggleTournament, page.toggleClan})
                if (tab->IsOn()) opened += tab->Owner().name.substr(6) + " ";
            EXPECT_EQ(page.portal->IsActive(), page.togglePortal->IsOn());
            EXPECT_EQ(page.shelf->Owner().IsActive(), !page.togglePortal->IsOn());
        }
        EXPECT_EQ(opened, stores) << stage;
    }
}

}  // namespace talvenor::backend
