#include "OwnItemsTest.h"
#include "Receipts.h"
#include "TestClient.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "model/items/GiftPack.h"
#include "model/modes/IdleTime.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/BattlePass.h"
#include "model/shop/ShopPacks.h"
#include "model/social/GiftMails.h"
#include "shop/pass/BattlePassComp.h"
#include "shop/pass/BattlePassView.h"
#include "shop/pass/PopupMerchantBattlePassTab.h"
#include "shop/pass/PopupPurchaseHeroicPass.h"
#include "shop/pass/UIBuyBattlePassLevel.h"

namespace talvenor::backend {
namespace {

const Text kHeroic = "com.orlent.talvenor.battlepassheroic", kWeek = "co.orlent.talvenor.sub1w";

/// Rules that the server enforces, whatever a client asks for.
struct PassRulesTest : BackendTest {
    std::optional<TestClient> me;

    PassRulesTest() {
        Clock::SetUtcNow(DateTime::Of(2030, 5, 7, 12));
        me.emplace(*this);
        EXPECT_EQ(me->Connect(), 0);
    }
    const StoredPlayer& Kept() { return *backend->Game().Players().Find(me->id); }
    BattlePass Pass(BattlePassType type = BattlePassType::HEROIC) {
        return Kept().Section<BattlePass>(PassKind::Of(type).entity);
    }
    void Earn(StatisticName points, int count) {
        me->Change([&](StoredPlayer& player) { player.statistics[points] = count; });
    }
    std::shared_ptr<GiftPack> Claim(const List<int>& free, const List<int>& paid) {
        return me->Ask(ClaimBattlePassRewardRequest{.alias = "HEROIC", .freeList = free, .paidList = paid})
            .reward;
    }
    void Pay(const Text& product) {
        me->Change([&](StoredPlayer& player) { AddReceipt(player, product); });
    }
    int CountMails(std::string_view name) {
        const auto inbox = Kept().Section<UndefinedMails>();
        return static_cast<int>(
            std::ranges::count_if(inbox.Mails, [&](const auto& mail) { return mail->Name == name; }));
    }
    /// Sets the clock, and lets the player come back then.
    void ComeAt(DateTime then) {
        Clock::SetUtcNow(then);
        EXPECT_EQ(me->ErrorOf(HelloRequest{}), 0);
    }
};

TEST_F(PassRulesTest, PointsOpenFreeRewardsAndMoneyThePaidOnes) {
    EXPECT_EQ(Pass().TotalLevel(), 1);
    Earn("HEROIC_POINT", 450);
    EXPECT_EQ(Pass().freeLevel, 5);
    EXPECT_EQ(Pass().cumQP, 450);
    EXPECT_EQ(Kept().Statistic("HEROIC_POINT"), 0);

    EXPECT_FALSE(Claim({6}, {})) << "not reached";
    EXPECT_FALSE(Claim({}, {1})) << "not paid for";
    EXPECT_FALSE(Claim({1, 1}, {})) << "twice at once";
    EXPECT_FALSE(Claim({}, {}));
    EXPECT_TRUE(Pass().freeClaimed.empty()) << "a refusal leaves all as it was";
    EXPECT_EQ(Claim({1, 3}, {})->GetPrimitiveInt("GE"), 30);
    EXPECT_FALSE(Claim({3}, {}));

    EXPECT_NE(me->ErrorOf(ActiveBattlePassRequest{.productId = kHeroic}), 0);
    Pay(kHeroic);
    const auto reward = me->Ask(ActiveBattlePassRequest{.productId = kHeroic}).reward;
    ASSERT_TRUE(reward);
    EXPECT_EQ(reward->GetPrimitiveInt("GE"), 300) << "of levels 1, 3 and 5";
    EXPECT_EQ(reward->GetPrimitiveInt("vipExp"), 100);
    EXPECT_EQ(Pass().paidClaimed.Count(), 5);
    Pay(kHeroic);
    EXPECT_NE(me->ErrorOf(ActiveBattlePassRequest{.productId = kHeroic}), 0);
    EXPECT_TRUE(Kept().FindItem(kHeroic)) << "it is kept for the next season";
}

TEST_F(PassRulesTest, LevelsForGemsEndWhereThePassEnds) {
    me->Change([](StoredPlayer& player) { player.currencies["GE"] = 3000; });
    const auto buy = [&](int upTo, int gems) {
        return me->ErrorOf(BuyBattlePassLevelRequest{.alias = "HEROIC", .uptoLevel = upTo, .spendGem = gems});
    };
    EXPECT_NE(buy(3, 100), 0) << "the price of one";
    EXPECT_NE(buy(31, 3000), 0) << "there are 30";
    EXPECT_EQ(buy(4, 300), 0);
    EXPECT_NE(buy(4, 300), 0) << "tapped twice";
    EXPECT_EQ(Kept().currencies.Get("GE"), 2700);
    EXPECT_TRUE(Claim({4}, {}));
    Earn("HEROIC_POINT", INT32_MAX);
    Earn("HEROIC_POINT", INT32_MAX);
    EXPECT_EQ(Pass().TotalLevel(), 30);
    EXPECT_EQ(Pass().paidLevel, 3);
}

TEST_F(PassRulesTest, LevelsBringFewerGemsThanTheyCost) {
    for (const PassKind& kind : PassKind::All()) {
        int gems = 0;
        for (int level = 2; level <= kind.maxLevel(); ++level)
            for (const GiftPack& reward : {(*kind.levels().Find(level))->GetFreeGiftPack(),
                                           (*kind.levels().Find(level))->GetPaidGiftPack()})
                gems += reward.GetPrimitiveInt("GE");
        EXPECT_LT(gems, (kind.maxLevel() - 1) * kind.Product().GemPerLevel) << kind.Alias();
    }
}

TEST_F(PassRulesTest, ASeasonIsAMonthAndLeavesNothingBehind) {
    Earn("HEROIC_POINT", 250);
    Pay(kHeroic);
    ASSERT_EQ(me->ErrorOf(ActiveBattlePassRequest{.productId = kHeroic}), 0);
    ASSERT_TRUE(Claim({1}, {}));
    const BattlePass before = Pass();
    EXPECT_EQ(before.endAt, DateTime::Of(2030, 5, 31, 23, 59, 59));
    ComeAt(DateTime::Of(2030, 5, 31, 23));
    EXPECT_EQ(CountMails("UI_HEROIC_PASS"), 0);
    ComeAt(DateTime::Of(2030, 6, 1));
    EXPECT_EQ(CountMails("UI_HEROIC_PASS"), 1);
    EXPECT_GT(Pass().version, before.version);
    EXPECT_TRUE(Pass().IsRunning());
    EXPECT_EQ(Pass().TotalLevel(), 1);
    EXPECT_FALSE(Pass().isPaid);
    EXPECT_FALSE(Claim({2}, {}));

    // The clock was ahead: the new season has begun early, and doesn't begin again when its month comes.
    Earn("HEROIC_POINT", 250);
    ComeAt(DateTime::Of(2030, 5, 20));
    EXPECT_TRUE(Pass().IsRunning());
    ComeAt(DateTime::Of(2030, 6, 1));
    EXPECT_EQ(CountMails("UI_HEROIC_PASS"), 1);
    EXPECT_EQ(Pass().cumQP, 250);
    ComeAt(DateTime::Of(2030, 6, 20));
    EXPECT_EQ(CountMails("UI_HEROIC_PASS"), 1) << "what was paid for still waits";
}

TEST_F(PassRulesTest, AMonthThatIsPaidForStaysSoWhateverTheClockHasSaid) {
    Pay(kHeroic);
    ASSERT_EQ(me->ErrorOf(ActiveBattlePassRequest{.productId = kHeroic}), 0);
    for (const int wrong : {1970, 2031}) {
        ComeAt(DateTime::Of(wrong, 1, 1));
        ComeAt(DateTime::Of(2030, 5, 20));
        EXPECT_TRUE(Pass().isPaid) << wrong;
    }
    ComeAt(DateTime::Of(2030, 6, 1));
    EXPECT_FALSE(Pass().isPaid);
}

TEST_F(PassRulesTest, ThreeMatchesADayBringMedals) {
    TestClient other(*this, "other");
    ASSERT_EQ(other.Connect(), 0);
    for (auto* client : {&*me, &other}) ASSERT_EQ(client->ErrorOf(ArenaActiveRankRequest{}), 0);
    me->Change([](StoredPlayer& player) { player.AddItem("ARENA_TICKET", 10); });
    const auto fight = [&] {
        EXPECT_EQ(me->ErrorOf(ArenaBeginRequest{.opponentId = other.id}), 0);
        return me->Ask(ArenaCompletedRequest{.result = BattleResult::LOSE})
            .giftPack->GetPrimitiveInt("GLORIUS_POINT");
    };
    const int each = fight();
    EXPECT_GT(each, 0);
    EXPECT_EQ(fight(), each);
    EXPECT_EQ(fight(), each);
    EXPECT_EQ(fight(), 0);
    EXPECT_EQ(Pass(BattlePassType::GLORIUS).cumQP, 3 * each);
    ComeAt(DateTime::Of(2030, 5, 8, 12));
    EXPECT_EQ(fight(), each);
}

TEST_F(PassRulesTest, ASubscriptionPaysEachDayAndEnds) {
    const auto pack = [&] { return Kept().Section<ShopSubscription>(); };
    EXPECT_NE(me->ErrorOf(SubscriptionRequest{.productId = kWeek}), 0) << "not paid for";
    Pay(kWeek);
    EXPECT_EQ(me->ErrorOf(SubscriptionRequest{.productId = kWeek}), 0);
    EXPECT_NE(me->ErrorOf(SubscriptionRequest{.productId = kWeek}), 0);
    EXPECT_EQ(pack().ExpiredAt.Date(), DateTime::Of(2030, 5, 14));
    EXPECT_EQ(CountMails("UI_SUBSCRIPTION"), 2) << "a welcome, and today's gift";
    ComeAt(DateTime::Of(2030, 5, 8, 1));
    ComeAt(DateTime::Of(2030, 5, 8, 23));
    EXPECT_EQ(CountMails("UI_SUBSCRIPTION"), 3);
    me->Change(
        [](StoredPlayer& player) { player.Edit<IdleTime>([&](auto& idle) { idle.lastCollect -= 3600; }); });
    const int gold = Kept().currencies.Get("GO");
    const auto idle = me->Ask(CollectIdleRewardRequest{}).reward;
    ASSERT_TRUE(idle->CurrenciesUnstack.Contains("GO_SUBS"));
    const int usual = idle->GetPrimitiveInt("GO"), more = idle->CurrenciesUnstackQuantity[0];
    EXPECT_EQ(more, usual / 5);
    EXPECT_EQ(Kept().currencies.Get("GO"), gold + usual + more);

    ComeAt(DateTime::Of(2030, 5, 20, 12));
    EXPECT_FALSE(pack().IsSubscribed());
    int gems = 0;  // in the last of these mails
    for (const auto& mail : Kept().Section<UndefinedMails>().Mails)
        if (mail->Name == "UI_SUBSCRIPTION") gems = mail->GetPrimitiveInt("GE");
    EXPECT_EQ(gems, 500) << "of the five days left";
    ComeAt(DateTime::Of(2030, 5, 21, 12));
    EXPECT_EQ(CountMails("UI_SUBSCRIPTION"), 4) << "what was paid for still waits, and none has come";
}

/// From the menu to the last reward, as a player does it.
struct PassScreenTest : OwnItemsTest {
    const BattlePass& Pass() { return *Me().Data.KeyBattlePass.heroic; }
    UIDialog& Top() { return *UIDialogManager::Instance().GetTopDialogShowing(); }
    void CloseReward() {
        ASSERT_TRUE(Wait([&] { return Top().dialogName == UIDialogName::PopupReward; }));
        Loop::Run(0.3);
        Top().CloseDialog();
        Loop::Run(0.3);
    }
};

TEST_F(PassScreenTest, ClaimsOneAndAllAndBuysThePass) {
    Change([](StoredPlayer& player) {
        player.statistics["HEROIC_POINT"] = 350;
        player.currencies["GE"] = 120;
    });
    ASSERT_TRUE(Wait([&] { return Menu()->btnBattlePass->IsActive(); }));
    Tap(Menu()->btnBattlePass);
    Loop::Run(0.3);
    ASSERT_EQ(Top().dialogName, UIDialogName::PopupBattlePass);
    const Ref<SceneObject> dialog = &Top().Owner();
    auto& view = *dialog->GetInChildren<BattlePassView>();
    const auto row = [&](int level) {
        return view.Heroic_Content->ShownItem(level - 1)->Get<BattlePassComp>();
    };
    EXPECT_EQ(view.TxtLevel->GetText(), "4");
    EXPECT_EQ(view.TextProcessBar->GetText(), "50/100");
    EXPECT_FALSE(row(5)->pnl_claim_free->IsEnabledAndShown()) << "what the next level brings is only seen";
    EXPECT_FALSE(row(5)->gridFree->giftPack()->IsEmpty());
    const auto marks = [&](int level) {  // of the free reward, and of that for owners of the pass
        std::string all;
        for (const auto& grid : {row(level)->gridFree, row(level)->gridPaid}) {
            const ItemDetailsComp& tile = *grid->listComps.at(0);
            all += tile.isLocked() ? "locked " : tile.isSelected() ? "taken " : "open ";
        }
        return all;
    };
    EXPECT_EQ(marks(4), "open locked ");
    EXPECT_EQ(marks(5), "locked locked ");
    const auto isGrey = [](const Ref<Button>& button) {
        return button->Owner().Get<Image>()->GetMaterial() != nullptr;
    };
    const auto& passes = *dialog->GetInChildren<PopupMerchantBattlePassTab>();
    EXPECT_TRUE(passes.notiHeroicPass->IsActive() && passes.notiCrusadePass->IsActive());
    EXPECT_FALSE(isGrey(view.btnCollectAll));
    const Ref<Image> badge = view.ImageBattlePassTypeIcon;
    EXPECT_TRUE(badge->GetMaterial()) << "grey, because the pass isn't bought yet";

    TapTwice(row(1)->pnl_claim_free);
    CloseReward();
    EXPECT_EQ(Pass().freeClaimed.Count(), 1);
    EXPECT_FALSE(row(1)->pnl_claim_free->IsEnabledAndShown());
    TapTwice(dialog, "btnCollectAll");
    CloseReward();
    EXPECT_EQ(Pass().freeClaimed.Count(), 4);
    EXPECT_EQ(marks(4), "taken locked ");
    EXPECT_TRUE(isGrey(view.btnCollectAll)) << "nothing is left";
    EXPECT_FALSE(passes.notiHeroicPass->IsActive());
    EXPECT_TRUE(passes.notiCrusadePass->IsActive()) << "its first reward still waits";

    TapTwice(view.btnUnlockPass);
    Loop::Run(0.3);
    auto& offer = dynamic_cast<PopupPurchaseHeroicPass&>(Top());
    const int gems = Me().Currency.Gem, promised = offer.gridReceive->giftPack()->GetPrimitiveInt("GE");
    EXPECT_LT(promised, offer.gridUnlock->giftPack()->GetPrimitiveInt("GE")) << "more comes with the levels";
    TapTwice(offer.btnPurchase);
    Answer("UI_YES");
    CloseReward();
    EXPECT_TRUE(Pass().isPaid);
    EXPECT_FALSE(badge->GetMaterial());
    EXPECT_EQ(Me().Currency.Gem, gems + promised);
    ASSERT_TRUE(Wait([&] { return Top().dialogName == UIDialogName::PopupBattlePass; }));

    view.OnUnlockPassClicked();
    auto& levels = *dialog->GetInChildren<UIBuyBattlePassLevel>();
    EXPECT_EQ(levels.txt_current_max_level->GetText(), "4 → 5 / 30");
    EXPECT_EQ(PriceOn(levels.btnPurchase), 100);
    levels.OnClickedChangedBuyAmount(1);
    EXPECT_EQ(levels.txt_current_max_level->GetText(), "4 → 6 / 30");
    EXPECT_EQ(levels.txtQuantityToBuy->GetText(), "2");
    EXPECT_EQ(PriceOn(levels.btnPurchase), 200);
    TapTwice(levels.btnPurchase);
    ASSERT_TRUE(Wait([&] { return Pass().TotalLevel() == 6; }));
    EXPECT_EQ(Me().Currency.Gem, gems + promised - 200);
    ASSERT_TRUE(Wait([&] { return !levels.IsEnabledAndShown(); }));
    EXPECT_EQ(view.TxtLevel->GetText(), "6");
    ASSERT_TRUE(row(6)->pnl_claim_hero->IsEnabledAndShown());

    // The last level ends the sale.
    Change([](StoredPlayer& player) { player.statistics["HEROIC_POINT"] = 2300; });
    EXPECT_EQ(view.TxtLevel->GetText(), "29");
    view.OnUnlockPassClicked();
    levels.OnClickedChangedBuyAmount(1);
    EXPECT_EQ(levels.txt_current_max_level->GetText(), "29 → 30 / 30");
    TapTwice(levels.btnPurchase);
    ASSERT_TRUE(Wait([&] { return view.TxtLevel->GetText() == "30"; }));
    EXPECT_EQ(Caption(view.btnUnlockPass), Translate("UI_MAX_LEVEL"));
    EXPECT_FALSE(view.btnUnlockPass->IsInteractable());
    EXPECT_EQ(view.ProcessBar->Value(), 1);
    EXPECT_EQ(view.TextProcessBar->GetText(), "");

    Top().CloseDialog();
    Loop::Run(0.3);
    Open<UIDialog>(UIDialogName::PopupBattlePass);
    EXPECT_LT(view.Heroic_Content->View().VerticalPosition(), 0.95f) << "level 7 is the next to claim";
}

/// The connection was lost after the player had paid.
TEST_F(PassScreenTest, AnUnclaimedPurchaseIsNotPaidAgain) {
    Change([](StoredPlayer& player) { AddReceipt(player, kHeroic); });
    Open<UIDialog>(UIDialogName::PopupBattlePass);
    TapTwice(&Top().Owner(), "btnUnlockPass");
    Loop::Run(0.3);
    TapTwice(dynamic_cast<PopupPurchaseHeroicPass&>(Top()).btnPurchase);
    EXPECT_TRUE(Wait([&] { return Pass().isPaid; }));
    EXPECT_FALSE(Question().isShown());
    EXPECT_FALSE(Item(kHeroic));
}

TEST_F(PassScreenTest, RewardsOfAnEndedSeasonAreNotSold) {
    Open<UIDialog>(UIDialogName::PopupBattlePass);
    TapTwice(&Top().Owner(), "btnUnlockPass");
    Loop::Run(0.3);
    const int season = Pass().version;
    Clock::SetUtcNow(UtcTime::NextMonth());
    ASSERT_TRUE(Wait([&] { return Pass().version != season; }));
    TapTwice(dynamic_cast<PopupPurchaseHeroicPass&>(Top()).btnPurchase);
    EXPECT_FALSE(Question().isShown());
    EXPECT_EQ(Top().dialogName, UIDialogName::PopupBattlePass);
}

}  // namespace
}  // namespace talvenor::backend
