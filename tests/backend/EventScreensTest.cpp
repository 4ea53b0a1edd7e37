#include <algorithm>
#include <functional>
#include <set>

#include "AtTheScreen.h"
#include "Schedule.h"
#include "StoredPlayer.h"
#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"
#include "events/WaysToGetMore.h"
#include "events/bosses/EventBossPage.h"
#include "events/bosses/PopupEventWorldBossInfo.h"
#include "events/bosses/PopupEventWorldBossReward.h"
#include "events/bosses/WorldBossBoard.h"
#include "events/hub/PopupEventAdvance.h"
#include "events/hub/PopupEvents.h"
#include "events/hub/PopupEventsComp.h"
#include "events/items/CollectKeyPanels.h"
#include "events/items/PopupEventCollectKey.h"
#include "events/items/PopupEventExchange.h"
#include "events/items/PopupEventLostTreasure.h"
#include "events/items/PopupEventRiseOfEmpire.h"
#include "events/items/PopupTheCollector.h"
#include "events/items/UILostTreasureQuestComp.h"
#include "events/logins/PopupDailyLogin.h"
#include "events/logins/PopupEventLogin.h"
#include "events/logins/PopupNewComerLogin.h"
#include "events/sigils/PopupEventLostSigils.h"
#include "events/sigils/SigilNeededComp.h"
#include "events/sigils/UISigilChallenger.h"
#include "events/sigils/UISigilExchange.h"
#include "events/wheel/PopupWheelOfFortune.h"
#include "events/wheel/SpinWheel.h"
#include "events/wheel/UIFWChestComp.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/collection/PopupHeroSkin.h"
#include "heroes/team_setup/UIFormationComp.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "items/UIItemExchange.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigLostTreasure.h"
#include "model/config/ConfigTheCollector.h"
#include "model/config/ConfigWheelOfFortune.h"
#include "model/data/KeyEvent.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/LoginRewards.h"
#include "model/events/RiseOfEmpire.h"
#include "model/events/WorldBoss.h"
#include "model/net/messages/EventMessages.h"
#include "model/pvp/Leaderboards.h"
#include "modes/bounty/PopupBountyHunter.h"
#include "social/UILeaderboardComp.h"
#include "ui/ActionBackUI.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor::backend {
namespace {

struct EventScreensTest : AtTheScreenTest {
    StoredPlayer& Kept() { return *backend->Game().Players().Find(Me().PlayerId); }
    void Change(const std::function<void(StoredPlayer&)>& change) {
        backend->Game().Change(Kept(), [&] { change(Kept()); });
        bool isKnown = false;  // the answer to a request comes after all pushes
        ServerAPINetwork::Instance().SendRequest(
            MarkAsSeenRecommendRequest{},
            {.finally = [&](auto&, ClientDataPlayer&) { isKnown = true; }, .showError = false});
        ASSERT_TRUE(Wait([&] { return isKnown; }));
    }
    void Own(const char* item, int count) {
        Change([&](StoredPlayer& player) {
            if (!player.FindItem(item)) player.AddItem(item);
            player.FindItem(item)->RemainingUses = count;
        });
        ASSERT_TRUE(Wait([&] { return Me().Inventory.CountOf(item) == count; }));
    }
    /// Logs in at the beginning of a day on which the event runs, but not on its last one.
    void Enter(GameEventType event) {
        do {
            Clock::SetUtcNow(UtcTime::Tomorrow());
            Schedule::Keep();
        } while (!ConfigEvent::IsEventActive(event) || ConfigEvent::IsEventConcluded(event));
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        backend->Game().Change(Kept(), [&] {
            Kept().statistics["stage"] = 605;
            for (const char* item : {"DUNGEON_TREASURE", "FORTUNE_WHEEL_TICKET"}) Kept().AddItem(item, 100);
        });
        ASSERT_TRUE(Wait([&] { return Me().Inventory.CountOf("FORTUNE_WHEEL_TICKET") == 100; }));
    }
    /// Returns what the prize dialog shows, once it is open.
    GiftPack Prize() {
        EXPECT_TRUE(Wait([&] { return ShownDialog<PopupReward>() != nullptr; }));
        Loop::Run(0.3);  // a tap while the reward fades in doesn't count
        return ShownDialog<PopupReward>() ? *ShownDialog<PopupReward>()->itemGrid->giftPack() : GiftPack();
    }
};

TEST_F(EventScreensTest, TwoTapsTradeThreeTimesAsChosenAndOnlyOnce) {
    Enter(GameEventType::Treasure_Hunter);
    const int scrolls = Me().Inventory.CountOf("HERO_SCROLL_COMMON");
    auto& hunt = Open<PopupEventExchange>(UIDialogName::PopupEventExchange);
    EXPECT_EQ(hunt.txtTreasure->GetText(), "100");
    EXPECT_TRUE(hunt.txtEventTime->GetText().starts_with(Translate("UI_ENDS_IN")));
    EXPECT_TRUE(hunt.txtChallengeTime->GetText().starts_with(Translate("UI_DROPS_ENDS_IN")));
    const auto trade = hunt.content->Child(0)->GetAllInChildren<Button>().back();
    trade->Click();
    ActionBackUI::EventBack();
    EXPECT_FALSE(hunt.uiItemExchange->Owner().IsActive());
    EXPECT_TRUE(ShownDialog<PopupEventExchange>()) << "the back key has only closed the panel";
    trade->Click();
    EXPECT_EQ(hunt.uiItemExchange->txtItemRequired->GetText(), "20");
    hunt.uiItemExchange->OnClickedMore();
    hunt.uiItemExchange->OnClickedMore();
    EXPECT_EQ(hunt.uiItemExchange->txtAmountGain->GetText(), "3");
    EXPECT_EQ(hunt.uiItemExchange->txtItemRequired->GetText(), "60");
    hunt.uiItemExchange->OnClickedExchange();
    hunt.uiItemExchange->OnClickedExchange();
    ASSERT_TRUE(Wait([&] { return hunt.txtTreasure->GetText() == "40"; }));
    Loop::Run(0.5);
    EXPECT_EQ(Me().Inventory.CountOf("DUNGEON_TREASURE"), 40);
    EXPECT_EQ(Me().Inventory.CountOf("HERO_SCROLL_COMMON"), scrolls + 3);
    const auto says = [&](int place, int left) {
        const std::string text = Translate("UI_EXCHANGABLE") + ": " + std::to_string(left) + "\n";
        return Seen(*hunt.content->Child(place)).find(text) != std::string::npos;
    };
    EXPECT_TRUE(says(0, 17));
    const auto isOpen = [&] {
        return hunt.content->Child(0)->GetAllInChildren<Button>().back()->IsInteractable();
    };
    for (const auto& [owned, isEnough] : {std::pair{20, true}, {19, false}}) {
        backend->Game().Change(
            Kept(), [&, count = owned] { Kept().FindItem("DUNGEON_TREASURE")->RemainingUses = count; });
        EXPECT_TRUE(Wait([&, count = owned] { return Me().Inventory.CountOf("DUNGEON_TREASURE") == count; }));
        hunt.Shown();
        EXPECT_EQ(isOpen(), isEnough) << owned;
    }
    Change([](StoredPlayer& player) {
        player.Edit<EventTreasureHunter>(
            [](auto& event) { event.listExchangeItem.at(0)->numExchanged = 20; });
    });
    const int last = hunt.content->ChildCount() - 1;
    EXPECT_TRUE(Wait([&] { return says(last, 0); })) << "what is used up comes last";
    EXPECT_FALSE(says(0, 0));
}

TEST_F(EventScreensTest, AnEventIsNewUntilThePlayerHasSeenIt) {
    Enter(GameEventType::The_Lost_Treasure);
    const auto row = [](PopupEvents& hub) -> PopupEventsComp& {
        return *hub.pnlContent->FindChild("LostTreasure")->Get<PopupEventsComp>();
    };
    auto& hub = Open<PopupEvents>(UIDialogName::PopupEvents);
    ASSERT_TRUE(row(hub).Owner().IsActive());
    EXPECT_TRUE(row(hub).ImageNotify->IsActive());
    EXPECT_TRUE(std::ranges::any_of(hub.pnlContent->GetAllInChildren<PopupEventsComp>(),
                                    [](const auto& one) { return one->trialHeroInfo != nullptr; }));
    row(hub).OnClick();
    Loop::Run(0.3);
    ASSERT_TRUE(Front<PopupEventLostTreasure>());
    const double isSaved = Clock::Time() + 1;
    ASSERT_TRUE(Wait([&] { return Clock::Time() > isSaved; }));
    Start();
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_FALSE(row(Open<PopupEvents>(UIDialogName::PopupEvents)).ImageNotify->IsActive());
}

TEST_F(EventScreensTest, TheCollectorsChestsOpenWhenEnoughIsFound) {
    Enter(GameEventType::Treasure_Hunter);
    const auto& chests = GameConfigManager::ConfigTheCollector->Records();
    backend->Game().Change(Kept(), [&] {
        Kept().Edit<EventTreasureHunter>(
            [&](auto& event) { event.itemAccumulate = chests[1]->itemRequired; });
    });
    ASSERT_TRUE(Wait([&] { return Me().Data.KeyEvent->treasureHunter->itemAccumulate > 0; }));
    auto& tower = Open<PopupTheCollector>(UIDialogName::PopupTheCollector,
                                          PopupTheCollector::Param{GameEventType::Treasure_Hunter});
    const auto open = [&] {
        std::vector<Ref<Button>> buttons;  // from the highest floor
        for (const auto& button : tower.floorContent->GetAllInChildren<Button>())
            if (button->Owner().name == "btnCollect" && button->IsEnabledAndShown())
                buttons.push_back(button);
        return buttons;
    };
    ASSERT_EQ(open().size(), 2u);
    const auto picture = [&](int floor) -> PictureRef {  // of the chest there
        const Ref<SceneObject> row = tower.floorContent->Child(tower.floorContent->ChildCount() - 1 - floor);
        for (const auto& image : row->GetAllInChildren<Image>())
            if (image->Owner().name == "imgChest") return image->GetPicture();
        return nullptr;
    };
    for (int taps = 0; taps < 2; ++taps) open()[1]->Click();
    GiftPack promised;
    promised.AddCustomRewards(chests[0]->listRewards);
    EXPECT_EQ(Prize().Items, promised.Items);
    EXPECT_TRUE(Wait([&] { return open().size() == 1; }));
    EXPECT_EQ(Kept().Section<EventTreasureHunter>().listChestClaimed, List<int>({chests[0]->id}));
    for (const int floor : {0, 1})
        EXPECT_EQ(picture(floor), (*SpriteResource::GetListSpriteChests(chests[floor]->chestIcon))[!floor])
            << "the first one is empty";
}

TEST_F(EventScreensTest, EachDayOfPlayingBringsTheNextReward) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    for (const int day : {0, 1}) {
        auto& calendar = Open<PopupDailyLogin>(UIDialogName::PopupDailyLogin);
        const auto card = [&](int place) { return calendar.pnlDays->Child(place)->Get<LoginDayCard>(); };
        const auto isTaken = [&](int place) {
            const bool isGrey = card(place)->itemGrid->listComps.at(0)->img_item->GetMaterial() != nullptr;
            EXPECT_EQ(isGrey, card(place)->pnlTick->IsActive()) << place;
            return isGrey;
        };
        ASSERT_TRUE(calendar.btnClaim->IsActive());
        EXPECT_TRUE(card(day)->fxReward->IsActive() && !card(day + 1)->fxReward->IsActive());
        EXPECT_NE(calendar.txtProgress->GetText().find(std::to_string(day + 1) + "/"), Text::npos);
        const GiftPack promised = *card(day)->itemGrid->giftPack();
        calendar.CloseDialog();
        const GiftPack given = Prize();
        EXPECT_TRUE(given.PrimitiveInts == promised.PrimitiveInts && given.Items == promised.Items);
        ShownDialog<PopupReward>()->OnClick();
        Loop::Run(0.5);
        Open<PopupDailyLogin>(UIDialogName::PopupDailyLogin);
        EXPECT_TRUE(isTaken(day) && !isTaken(day + 1));
        EXPECT_FALSE(calendar.btnClaim->IsActive()) << "once a day";
        calendar.CloseDialog();
        Loop::Run(0.5);
        EXPECT_FALSE(ShownDialog<PopupReward>());
        Clock::SetUtcNow(UtcTime::Tomorrow().AddSeconds(60));
    }
}

TEST_F(EventScreensTest, ARowOfTheLostTreasureOpensItsChest) {
    Enter(GameEventType::The_Lost_Treasure);
    backend->Game().Change(Kept(), [&] {
        for (const auto* slot : GameConfigManager::ConfigLostTreasure->Records())
            Kept().CountAction(ActionName::Of(slot->keyQuest), slot->valueRequired - (slot->idx == 1));
    });
    const auto treasure = [&] { return Kept().Section<EventTheLostTreasure>(); };
    auto& board = Open<PopupEventLostTreasure>(UIDialogName::PopupEventLostTreasure);
    const auto collect = [&](const Ref<SceneObject>& place) {
        EXPECT_TRUE(Wait([&] {  // until the game knows that the quests are done
            place->GetAllInChildren<Button>()[0]->Click();
            return board.pnlQuestInfo->btnCollect->IsActive();
        }));
        board.pnlQuestInfo->OnClickedCollect();
        Prize();
        Loop::Run(0.3);
        ShownDialog<PopupReward>()->OnClick();
        Loop::Run(0.3);
    };
    for (const int slot : {4, 5, 6}) collect(board.gridContent->Child(slot - 1));
    collect(board.listChestHorizontal->Child(1));
    EXPECT_EQ(treasure().listHorizontalClaimed, List<int>({2}));
    const auto isReady = [&](int slot) {
        return Seen(*board.gridContent->Child(slot - 1)).find("imgReady") != std::string::npos;
    };
    EXPECT_TRUE(!isReady(1) && isReady(2)) << "one hero is still to be levelled up";
    const auto look = [&](const Ref<SceneObject>& place) {
        place->GetAllInChildren<Button>()[0]->Click();
        const UILostTreasureQuestComp& info = *board.pnlQuestInfo;
        return std::string(info.txtQuestProgress->GetText()) + (info.btnCollect->IsActive() ? " take" : "") +
               (info.btnAdvance->IsActive() ? " go" : "");
    };
    EXPECT_EQ(look(board.gridContent->Child(0)), "4/5 go");
    EXPECT_EQ(look(board.gridContent->Child(1)), "Completed take");
    EXPECT_EQ(look(board.listChestVertical->Child(0)), "1/5");
    board.pnlQuestInfo->OnClosed();
    EXPECT_TRUE(treasure().listVerticalClaimed.empty());
    const auto pictures = [](const Ref<SceneObject>& chests) {
        std::set<PictureRef> all;
        for (const auto& icon : chests->GetAllInChildren<Image>())
            if (icon->Owner().name == "ChestIcon") all.insert(icon->GetPicture());
        return all.size();
    };
    EXPECT_EQ(pictures(board.listChestHorizontal), 2u) << "one is empty now";
    EXPECT_EQ(pictures(board.listChestVertical), 1u);
    EXPECT_FALSE(board.btnCollectFinal->IsActive());
    Change([](StoredPlayer& player) {
        player.Edit<EventTheLostTreasure>(
            [](auto& event) { event.listSlotClaimed = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}; });
    });
    board.Shown();
    EXPECT_TRUE(board.btnCollectFinal->IsActive() && !board.imgFinalChestClaimed->IsActive());
    board.OnClickedCollectFinalChest();
    EXPECT_FALSE(Prize().IsEmpty());
    EXPECT_TRUE(!board.btnCollectFinal->IsActive() && board.imgFinalChestClaimed->IsActive());
}

TEST_F(EventScreensTest, ADayOfANewcomerIsClaimedOnce) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    auto& calendar = Open<PopupNewComerLogin>(UIDialogName::PopupNewComerLogin);
    const auto day = [&](int number) { return calendar.contents->Child(number - 1)->Get<LoginDayRow>(); };
    ASSERT_TRUE(day(1)->btnClaim->Owner().IsActive());
    EXPECT_FALSE(day(2)->btnClaim->Owner().IsActive());
    day(1)->btnClaim->Click();
    EXPECT_FALSE(Prize().IsEmpty());
    EXPECT_TRUE(Kept().Section<NewComerLoginReward>().IsClaimed(1));
    const auto isTaken = [&] { return day(1)->pnlTick->IsActive() && !day(1)->btnClaim->Owner().IsActive(); };
    EXPECT_TRUE(isTaken());
    calendar.Shown();
    EXPECT_TRUE(isTaken()) << "also when the player looks again";
}

TEST_F(EventScreensTest, NoWayLeadsToABossWhoIsGone) {
    Enter(GameEventType::WorldBoss);
    auto& rewards = Open<PopupEventWorldBossReward>(UIDialogName::PopupEventWorldBossReward);
    const auto ways = [&] {
        return std::ranges::count_if(rewards.rewardContent->GetAllInChildren<UIWorldBossRewardComp>(),
                                     [](const auto& row) { return row->btnGoTo->IsEnabledAndShown(); });
    };
    EXPECT_GT(ways(), 0);
    Clock::SetUtcNow(ConfigEvent::GetEvent(GameEventType::WorldBoss)->dtConcludedAt.AddSeconds(60));
    rewards.Shown();
    EXPECT_EQ(ways(), 0);
}

TEST_F(EventScreensTest, ASkinIsTradedWhereItsPageLeadsTo) {
    Enter(GameEventType::Lunar);
    backend->Game().Change(Kept(), [&] { Kept().AddItem("GOLD_INGOT", 750); });
    ASSERT_TRUE(Wait([&] { return Me().Inventory.CountOf("GOLD_INGOT") == 750; }));
    const Ref<SceneObject> tile = SceneObject::Create("Wukong");
    tile->Add<HeroTierComp>().LoadUI(
        *GameConfigManager::configHero->GetConfigRecordByCatalogId("hero_Wukong"), 1, 3, 0);
    auto& page =
        Open<PopupHeroInfo>(UIDialogName::PopupHeroInfo,
                            PopupHeroInfo::Param{.comp = tile->Get<HeroTierComp>(), .skinToShow = 2});
    page.pnl_skin->OnEquipOrAquireSkinClicked();
    page.pnl_skin->pnlAcquireContent->Child(0)->GetAllInChildren<Button>()[0]->Click();
    Loop::Run(0.3);
    auto* festival = Front<PopupEventExchange>();
    ASSERT_TRUE(festival);
    EXPECT_FALSE(festival->btnCollector->IsActive()) << "he only takes treasures";
    festival->content->Child(2)->GetAllInChildren<Button>().back()->Click();
    festival->uiItemExchange->OnClickedExchange();
    EXPECT_TRUE(Prize().Items.Contains("heroSkin_2"));
    Loop::Run(0.3);
    ShownDialog<PopupReward>()->OnClick();
    festival->OnEscapePress();
    EXPECT_EQ(Front<PopupHeroInfo>(), &page);
    EXPECT_EQ(page.pnl_skin->txt_equip_or_acquire->GetText(), Translate("UI_EQUIP"));
}

TEST_F(EventScreensTest, AnOpenCalendarFollowsItsFeast) {
    Clock::SetUtcNow(DateTime::Of(2030, 5, 21, 12));
    Enter(GameEventType::Lunar);
    const ConfigEventLoginRecord* feast = *std::ranges::find_if(
        GameConfigManager::ConfigEventLogin->Records(), &ConfigEventLoginRecord::IsActive);
    Open<PopupEventLogin>(UIDialogName::PopupEventLogin, feast).CloseDialog();
    Prize();
    auto& calendar = Open<PopupEventLogin>(UIDialogName::PopupEventLogin, feast);
    EXPECT_FALSE(calendar.btnClaim->IsActive()) << "taken today";
    Clock::SetUtcNow(UtcTime::Now().AddDays(1));
    EXPECT_TRUE(Wait([&] { return calendar.btnClaim->IsActive(); }));
    auto* record =
        dynamic_cast<LoginAutoClaimModel*>(Me().Data.KeyReward.GetLoginModelByType(feast->EventLoginType()));
    ASSERT_TRUE(record);
    record->CurrentDayIndex = feast->Rewards.Count() - 1;
    calendar.Shown();
    EXPECT_TRUE(!calendar.btnClaim->IsActive() && calendar.btnClose->IsActive()) << "all days are taken";
    for (const auto& day : calendar.pnlDays->GetAllInChildren<LoginDayCard>())
        EXPECT_TRUE(day->pnlTick->IsActive());
    Clock::SetUtcNow(feast->ExpiredAt.AddSeconds(1));
    EXPECT_TRUE(Wait([&] { return calendar.state == DialogState::Hidden; }));
}

TEST_F(EventScreensTest, TheLastTicketSpinsTheWheel) {
    Enter(GameEventType::FortuneWheel);
    backend->Game().Change(Kept(), [&] { Kept().FindItem("FORTUNE_WHEEL_TICKET")->RemainingUses = 1; });
    ASSERT_TRUE(Wait([&] { return Me().Inventory.CountOf("FORTUNE_WHEEL_TICKET") == 1; }));
    auto& wheel = Open<PopupWheelOfFortune>(UIDialogName::PopupWheelOfFortune);
    wheel.OnClickedSpin(1);
    EXPECT_TRUE(Wait([&] { return wheel.spinWheel->IsSpinning(); }));
    EXPECT_EQ(Me().Inventory.CountOf("FORTUNE_WHEEL_TICKET"), 0);
}

TEST_F(EventScreensTest, TapsThatCloseThePrizeDoNotSpinTheWheel) {
    Enter(GameEventType::FortuneWheel);
    auto& wheel = Open<PopupWheelOfFortune>(UIDialogName::PopupWheelOfFortune);
    int tickets = Me().Inventory.CountOf("FORTUNE_WHEEL_TICKET");
    for (const double gap : kGaps) {
        wheel.OnClickedSpin(1);
        Prize();
        TapThrice(MiddleOf(wheel.btnSpin), gap);
        Play(1);
        EXPECT_TRUE(wheel.btnSpin->IsActive());
        EXPECT_EQ(Me().Inventory.CountOf("FORTUNE_WHEEL_TICKET"), --tickets) << gap;
    }
}

/// Spins for five prizes: waits for the first, stops the wheel for the second, and skips the rest.
TEST_F(EventScreensTest, TheWheelShowsWhatTheServerHasDrawn) {
    Enter(GameEventType::FortuneWheel);
    auto& wheel = Open<PopupWheelOfFortune>(UIDialogName::PopupWheelOfFortune);
    const auto before = Kept().currencies;
    wheel.OnClickedSpin(5);
    wheel.OnClickedSpin(5);  // a double tap
    ASSERT_TRUE(Wait([&] { return wheel.spinWheel->IsSpinning(); }));
    EXPECT_EQ(Me().Inventory.CountOf("FORTUNE_WHEEL_TICKET"), 95);
    EXPECT_EQ(wheel.txtStop->GetText(), "Stop (5)");
    wheel.OnEscapePress();
    EXPECT_EQ(wheel.state, DialogState::Shown) << "not while it spins";

    GiftPack all = Prize();
    const Ref<SceneObject> disc = &wheel.spinWheel->Owner();
    const auto height = [&](int place) { return disc->Child(place)->transform.Position().y; };
    int top = 0;
    for (int place = 1; place < disc->ChildCount(); ++place)
        if (height(place) > height(top)) top = place;
    const int won = all.PrimitiveInts.empty() ? all.ItemQuantities[0] : all.PrimitiveInts.begin()->second;
    EXPECT_NE(Seen(*disc->Child(top)).find(": " + GameUtils::MinimizeValue(won, true) + "\n"),
              std::string::npos)
        << "the pointer is at another prize than " << won;
    ShownDialog<PopupReward>()->OnClick();
    ASSERT_TRUE(Wait([&] { return wheel.spinWheel->IsSpinning(); }));
    EXPECT_EQ(wheel.txtStop->GetText(), "Stop (4)");
    wheel.OnClickedStop();
    all.AddGiftPack(Prize());
    // Without a tap the prize closes by itself.
    ASSERT_TRUE(Wait([&] { return wheel.spinWheel->IsSpinning(); }));
    wheel.OnClickedSkip();
    all.AddGiftPack(Prize());
    EXPECT_TRUE(wheel.btnSpin->IsActive());
    ShownDialog<PopupReward>()->OnClick();
    Loop::Run(1);
    EXPECT_FALSE(ShownDialog<PopupReward>()) << "that was all";
    for (const auto& [currency, amount] : all.PrimitiveInts)
        EXPECT_EQ(Kept().currencies.Get(currency) - before.Get(currency), amount) << currency;
    wheel.OnEscapePress();
    EXPECT_NE(wheel.state, DialogState::Shown);
}

TEST_F(EventScreensTest, AClaimedRewardForEpicHeroesIsNotOfferedAgain) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    backend->Game().Change(Kept(), [&] {
        RiseOfEmpire event{.expireAt = UtcTime::Now().AddDays(3), .numEpicOrAboveAcquired = 10};
        event.Init();
        Kept().SetSection(event);
        Kept().statistics["stage"] = 605;
    });
    ASSERT_TRUE(Wait([&] { return Me().IsEventRiseOfEmpireActive(); }));
    auto& dialog = Open<PopupEventRiseOfEmpire>(UIDialogName::PopupEventRiseOfEmpire);
    const auto buttons = [&] {
        std::string names;
        for (const auto& button : dialog.pnlContent->GetAllInChildren<Button>())
            if (button->Owner().name.starts_with("btn")) names += button->Owner().name.substr(3) + " ";
        return names;
    };
    EXPECT_EQ(buttons(), "Claim Claim Go ") << "the second one needs exactly ten heroes";
    for (const Ref<Button>& button : dialog.pnlContent->Child(0)->GetAllInChildren<Button>())
        if (button->Owner().name == "btnClaim") button->Click();
    EXPECT_FALSE(Prize().IsEmpty());
    EXPECT_EQ(buttons(), "Claim Go ");
}

/// A button for several spins mustn't call the player before he has the tickets for it.
TEST_F(EventScreensTest, TheWheelMarksTheSpinsThatThePlayerCanPay) {
    Enter(GameEventType::FortuneWheel);
    auto& wheel = Open<PopupWheelOfFortune>(UIDialogName::PopupWheelOfFortune);
    for (const auto& [tickets, canSpin, canSpinFiveTimes] :
         {std::tuple{0, false, false}, {1, true, false}, {4, true, false}, {5, true, true}}) {
        Own("FORTUNE_WHEEL_TICKET", tickets);
        wheel.Shown();
        EXPECT_EQ(wheel.txtTicket->GetText(), std::to_string(tickets));
        EXPECT_EQ(wheel.notiSpin->IsActive(), canSpin) << tickets;
        EXPECT_EQ(wheel.notiSpinMulti->IsActive(), canSpinFiveTimes) << tickets;
        const Color usual = GameUtils::GetColorByStringHex("#fff2c5");
        EXPECT_EQ(wheel.txtNumSpin->GetColor() == usual, canSpin) << tickets;
        EXPECT_EQ(wheel.txtNumSpinMulti->GetColor() == usual, canSpinFiveTimes) << tickets;
    }
    Own("FORTUNE_WHEEL_TICKET", 4);
    wheel.OnClickedSpin(5);
    Loop::Run(0.5);
    EXPECT_EQ(Me().Inventory.CountOf("FORTUNE_WHEEL_TICKET"), 4);
    const auto* ways = wheel.Owner().GetInChildren<WaysToGetMore>();
    ASSERT_TRUE(ways) << "it tells where to get more";
    EXPECT_NE(Seen(*ways->content).find("txtTime: " + Translate("UI_ENDS_IN")), std::string::npos);
    float chances = 0;
    for (const auto& label : wheel.pnlChances->GetAllInChildren<Label>(true))
        if (label->Owner().name == "txtProbability") chances += std::stof(std::string(label->GetText()));
    EXPECT_NEAR(chances, 100, 0.1f);
}

TEST_F(EventScreensTest, TheWheelsChestsOpenOneAfterTheOther) {
    Enter(GameEventType::FortuneWheel);
    Change([](StoredPlayer& player) {
        player.Edit<EventFortuneWheel>([](auto& event) {
            event.progressPoint = 30;
            event.seenEvent = true;
        });
    });
    auto& hub = Open<PopupEvents>(UIDialogName::PopupEvents);
    const Ref<SceneObject> dot =
        hub.pnlContent->FindChild("FortuneWheel")->Get<PopupEventsComp>()->ImageNotify;
    EXPECT_TRUE(dot->IsActive()) << "two chests are waiting";
    auto& wheel = Open<PopupWheelOfFortune>(UIDialogName::PopupWheelOfFortune);
    EXPECT_EQ(wheel.txtProgress->GetText(), "30");
    const auto chests = [&] { return wheel.pnlChest->GetAllInChildren<UIFWChestComp>(); };
    const auto read = [&] {
        std::string all;
        for (const auto& chest : chests())
            all += std::string(chest->PointText->GetText()) + (chest->imgNotice->IsActive() ? "! " : " ");
        return all;
    };
    EXPECT_EQ(read(), "10! 25! 45 70 100 ");
    const auto picture = [&](int place) { return chests()[place]->ChestIcon->GetPicture(); };
    const auto full = picture(0), third = picture(2);
    for (const int place : {1, 0}) {
        const auto* chest = GameConfigManager::ConfigWheelOfFortuneMilestoneReward->Records()[place];
        for (int taps = 0; taps < 2; ++taps) chests()[place]->OnClicked();
        EXPECT_EQ(Prize().PrimitiveInts, chest->GenerateGiftPack().PrimitiveInts);
        ShownDialog<PopupReward>()->OnClick();
        Loop::Run(0.5);
        EXPECT_NE(picture(place), full) << "it is empty";
        EXPECT_EQ(picture(2), third);
    }
    EXPECT_EQ(read(), "10 25 45 70 100 ");
    EXPECT_EQ(Kept().Section<EventFortuneWheel>().claimedChestId.Count(), 2);
    chests()[2]->OnClicked();
    EXPECT_TRUE(wheel.ChestTooltip->IsActive()) << "it only tells what is in it";
    EXPECT_TRUE(wheel.Rewards->giftPack()->Items.Contains("EPIC_SOULSTONE"));
    wheel.CloseDialog();
    EXPECT_TRUE(Wait([&] { return !dot->IsActive(); }));
}

/// Three events take turns. Each has an entry with a red dot until the player has seen it, and leads to the
/// place where it helps him.
TEST_F(EventScreensTest, TheEventOfTheWeekLeadsToWhereItHelps) {
    Enter(GameEventType::FortuneWheel);
    const std::pair<const char*, UIDialogName> kEvents[] = {{"X2AFK", UIDialogName::PopupCollectIdleReward},
                                                            {"X2Bounty", UIDialogName::PopupBountyHunter},
                                                            {"DailyDungeon", UIDialogName::PopupDungeon}};
    std::set<std::string> seen;
    for (int week = 0; week < 3; ++week) {
        Clock::SetUtcNow(UtcTime::Now().AddDays(7));
        Change([](StoredPlayer&) {});
        ASSERT_TRUE(Wait([&] { return Me().Data.KeyEventOffer.weeklyEvent->endDate > UtcTime::Now(); }));
        const auto& [name, target] = kEvents[Me().Data.KeyEventOffer.weeklyEvent->eventId];
        seen.insert(name);
        auto& hub = Open<PopupEvents>(UIDialogName::PopupEvents);
        for (const auto& [other, dialog] : kEvents)
            EXPECT_EQ(hub.pnlContent->FindChild(other)->IsActive(), name == other)
                << other << " in week " << week;
        auto& row = *hub.pnlContent->FindChild(name)->Get<PopupEventsComp>();
        EXPECT_TRUE(row.ImageNotify->IsActive()) << name;
        row.OnClick();
        Loop::Run(0.3);
        auto* event = Front<PopupEventAdvance>();
        ASSERT_TRUE(event) << name;
        EXPECT_TRUE(event->ExpiredTime->IsRunning());
        EXPECT_TRUE(Wait([&] { return !row.ImageNotify->IsActive(); })) << name << " was seen";
        event->OnClickedAdvance();
        EXPECT_TRUE(Wait([&, target = target] {
            return UIDialogManager::Instance().IsDialogActivating(target);
        })) << name;
        if (const auto bounties = ShownDialog<PopupBountyHunter>())
            EXPECT_TRUE(bounties->pnl_eventX2->IsActive());
        Loop::Run(0.5);
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
    }
    EXPECT_EQ(seen.size(), 3u);
}

TEST_F(EventScreensTest, ABossCanBeFoughtSoManyTimesADay) {
    Enter(GameEventType::FortuneWheel);
    auto& page = Open<EventBossPage>(UIDialogName::PopupEventNagaBoss);
    const auto state = [&] {
        return std::string(page.txtAttemptRemaining->GetText()) + " " + Caption(page.btnChallenge) +
               (page.btnChallenge->Owner().Get<Image>()->GetMaterial() ? " grey" : "");
    };
    EXPECT_EQ(page.txtBossName->GetText(), Translate("UI_NAGA_QUEEN"));
    EXPECT_EQ(state(), "Challenges left today: 3/3 Challenge");
    EXPECT_TRUE(Wait([&] { return Kept().Section<EventFortuneWheel>().seenBossDaily; }));
    for (const auto& [fought, text] : {std::pair{1, "Challenges left today: 2/3 Challenge"},
                                       {3, "Challenges left today: 0/3 Enough for Today grey"}}) {
        Change([&, fought = fought](StoredPlayer& player) {
            player.Edit<EventFortuneWheel>([&](auto& event) { event.countDailyActive = fought; });
        });
        EXPECT_TRUE(Wait([&, text = text] { return state() == text; })) << state();
    }
    page.OnClickedChallengeBoss();
    EXPECT_FALSE(TeamSetup());
    Change([](StoredPlayer& player) {
        player.Edit<EventFortuneWheel>([](auto& event) { event.countDailyActive = 2; });
    });
    ASSERT_TRUE(Wait([&] { return state() == "Challenges left today: 1/3 Challenge"; }));
    page.OnClickedChallengeBoss();
    EXPECT_TRUE(Wait([&] { return TeamSetup(); }));
}

/// The crowns of the world boss bring rewards. Once all battles of the day are fought, gems buy new ones.
TEST_F(EventScreensTest, TheWorldBossIsFoughtAgainForGems) {
    Enter(GameEventType::WorldBoss);
    Own("ITEM_CROWN", 6);
    Change([](StoredPlayer& player) {
        player.currencies["GE"] = 500;
        player.Edit<EventWorldBoss>([](auto& event) {
            event.limitChallange = 0;
            event.totalEventItem = 228;
        });
    });
    auto& page = Open<PopupEventWorldBossInfo>(UIDialogName::PopupEventWorldBossInfo);
    EXPECT_TRUE(page.btnRefresh->Owner().IsActive() && !page.btnChallenge->Owner().IsActive());
    EXPECT_TRUE(page.imgNoti->IsActive()) << "a reward is waiting";
    EXPECT_TRUE(Wait([&] { return page.txtBossProgress->GetText() == "16.00%"; }));
    for (const auto& star : page.Star->GetAllInChildren<Image>())
        EXPECT_TRUE(star->GetMaterial()) << "the first star needs a fifth of all crowns";
    const int price = PriceOn(page.btnRefresh);
    page.btnRefresh->Click();
    ASSERT_TRUE(Wait([&] { return Question().isShown(); }));
    EXPECT_EQ(Question().txtSourceOwned->GetText(), "500");
    EXPECT_EQ(Question().txtSourceOwned->GetColor(), Theme::ColorOf("text")) << "that is enough";
    Answer("UI_YES");
    EXPECT_TRUE(Wait([&] { return page.btnChallenge->Owner().IsActive(); }));
    EXPECT_FALSE(page.btnRefresh->Owner().IsActive());
    EXPECT_EQ(Kept().currencies.Get("GE"), 500 - price);
    EXPECT_EQ(Kept().Section<EventWorldBoss>().limitChallange, 3);

    auto& rewards = Open<PopupEventWorldBossReward>(UIDialogName::PopupEventWorldBossReward);
    const auto rows = [&] {
        std::string all;
        for (const auto& row : rewards.rewardContent->GetAllInChildren<UIWorldBossRewardComp>())
            all += row->checkTs->IsActive()            ? "taken "
                   : row->btnClaim->Owner().IsActive() ? "claim "
                                                       : std::string(row->txtProgress->GetText()) + " ";
        return all;
    };
    EXPECT_EQ(rewards.txtTreasure->GetText(), "6");
    EXPECT_TRUE(rows().starts_with("claim 6/20 ")) << rows();
    EXPECT_TRUE(rewards.individualNoti->IsActive() && !rewards.serverNoti->IsActive());
    for (int taps = 0; taps < 2; ++taps)
        rewards.rewardContent->GetInChildren<UIWorldBossRewardComp>()->btnClaim->Click();
    EXPECT_EQ(Prize().GetPrimitiveInt("GE"), 50);
    EXPECT_TRUE(Wait([&] { return rows().starts_with("taken 6/20 "); })) << rows();
    EXPECT_FALSE(rewards.individualNoti->IsActive());
    rewards.toggleBoard->SetOn(true);
    EXPECT_FALSE(rewards.pnlRewards->IsActive()) << "the board takes their place";
    EXPECT_EQ(rewards.pnlBoard->myRank->txt_progress->GetText(), "6");
    const UIWorldBossTopPlayerReward& place = *rewards.pnlBoard->topPlayerContent;
    EXPECT_TRUE(Wait([&] { return place.TxtMyRank->GetText() == "1"; }));
    EXPECT_EQ(place.ImgReward->GetText(), std::to_string(EventWorldBoss::GemsOfPlace(1)));
}

/// Some feasts let the player claim the days in any order, each with a button of its own.
TEST_F(EventScreensTest, DaysOfAFeastAreClaimedInAnyOrder) {
    Enter(GameEventType::Lunar);
    const auto& calendars = GameConfigManager::ConfigEventLogin->Records();
    const auto isByHand = [&](const ConfigEventLoginRecord* calendar) {
        return calendar->IsActive() &&
               dynamic_cast<LoginManualClaimModel*>(
                   Me().Data.KeyReward.GetLoginModelByType(calendar->EventLoginType()));
    };
    for (int weeks = 0; weeks < 60 && std::ranges::none_of(calendars, isByHand); ++weeks) {
        Clock::SetUtcNow(UtcTime::Now().AddDays(7));
        Schedule::Keep();
    }
    const ConfigEventLoginRecord* feast = *std::ranges::find_if(calendars, isByHand);
    Change([](StoredPlayer&) {});  // the server opens the first day, and then the second
    Clock::SetUtcNow(UtcTime::Tomorrow().AddSeconds(60));
    Change([](StoredPlayer&) {});
    auto& calendar = Open<PopupEventLogin>(UIDialogName::PopupEventLogin, feast);
    const auto days = [&] {
        std::string all;
        for (const auto& row : calendar.pnlContent->GetAllInChildren<LoginDayRow>())
            all += row->pnlTick->IsActive() ? 'x' : row->btnClaim->Owner().IsActive() ? '!' : '.';
        return all;
    };
    ASSERT_TRUE(Wait([&] { return days() == "!!....."; })) << days();
    calendar.pnlContent->Child(1)->Get<LoginDayRow>()->btnClaim->Click();
    EXPECT_EQ(Prize().Items, feast->GetGiftPack(1)->Items);
    EXPECT_TRUE(Wait([&] { return days() == "!x....."; })) << days();
    ShownDialog<PopupReward>()->OnClick();
    Loop::Run(0.3);
    calendar.CloseDialog();
    Loop::Run(0.5);
    EXPECT_FALSE(ShownDialog<PopupReward>()) << "closing it claims nothing";
}

TEST_F(EventScreensTest, SigilsOfSeveralRacesAreTradedTogether) {
    Enter(GameEventType::Lost_Sigil);
    Change([](StoredPlayer& player) {
        GiftPack sigils;
        sigils.AddItem("sigil_Beast", 35);
        sigils.AddItem("sigil_Elf", 12);
        player.Grant(sigils);
    });
    auto& event = Open<PopupEventLostSigils>(UIDialogName::PopupEventLostSigils);
    const auto owned = [&](int place) {
        return event.pnlSigils->Child(place)->Get<SigilNeededComp>()->txtResource->GetText();
    };
    const auto trade = [&](int place) {
        return event.content->Child(place)->GetAllInChildren<Button>().back();
    };
    EXPECT_EQ(owned(0), "35");
    EXPECT_TRUE(trade(0)->IsInteractable());
    EXPECT_FALSE(trade(1)->IsInteractable()) << "sigils of other races are missing";
    trade(0)->Click();
    event.uiSigilExchange->OnClickedMost();
    EXPECT_EQ(event.uiSigilExchange->txtAmountGain->GetText(), "2") << "there are elves for two";
    event.uiSigilExchange->OnClickedExchange();
    EXPECT_FALSE(Prize().IsEmpty());
    EXPECT_EQ(owned(0), "15");
    EXPECT_FALSE(trade(0)->IsInteractable());
    EXPECT_EQ(Kept().Section<EventLostSigil>().beastSigil, 15);
    Change([](StoredPlayer& player) {
        player.Edit<EventLostSigil>([](auto& event) { event.listExchangeItem.at(0)->numExchanged = 99; });
    });
    const Ref<SceneObject> last = event.content->Child(event.content->ChildCount() - 1);
    EXPECT_NE(Seen(*last).find(Translate("UI_EXCHANGABLE") + ": 0"), std::string::npos)
        << "what is used up comes last";
}

/// Pays for another opponent, and fights with that one.
TEST_F(EventScreensTest, SigilsAreFoughtForWithTheOpponentOnTheScreen) {
    Enter(GameEventType::Lost_Sigil);
    MakeComputerPlayers();
    Change([](StoredPlayer& player) { player.currencies["GE"] = 100; });
    auto& event = Open<PopupEventLostSigils>(UIDialogName::PopupEventLostSigils);
    EXPECT_TRUE(event.imgNotice->IsActive()) << "the player hasn't fought today";
    event.btnChallenge->Click();
    ASSERT_TRUE(event.Owner().GetInChildren<UISigilChallenger>());
    auto& panel = *event.Owner().GetInChildren<UISigilChallenger>();
    const auto isFound = [&] { return panel.btnChallenge->IsInteractable(); };
    const auto opponent = [&] { return Kept().Section<EventLostSigil>().curOpponentProfile; };
    ASSERT_TRUE(Wait(isFound));
    EXPECT_TRUE(Wait([&] { return opponent() && opponent()->playFabId == panel.player->Shown().id; }));
    EXPECT_FALSE(panel.team->Owner().GetAllInChildren<HeroTierComp>().empty());

    const int price = PriceOn(panel.btnRefresh);
    for (int taps = 0; taps < 2; ++taps) panel.btnRefresh->Click();
    ASSERT_TRUE(Wait([&] { return !isFound(); })) << "the game looks for another one";
    ASSERT_TRUE(Wait(isFound));
    EXPECT_EQ(Kept().currencies.Get("GE"), 100 - price);
    const Text id = panel.player->Shown().id;
    EXPECT_TRUE(Wait([&] { return opponent() && opponent()->playFabId == id; }));
    panel.btnChallenge->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    EXPECT_EQ(GameManager::instance->setup.opponentId, id);
}

TEST_F(EventScreensTest, ImpatientTapsPayForOneOpponent) {
    Enter(GameEventType::Lost_Sigil);
    MakeComputerPlayers();
    Change([](StoredPlayer& player) { player.currencies["GE"] = 100; });
    Open<PopupEventLostSigils>(UIDialogName::PopupEventLostSigils).btnChallenge->Click();
    auto& panel = *Front<PopupEventLostSigils>()->Owner().GetInChildren<UISigilChallenger>();
    int gems = 100;
    for (const double gap : kGaps) {
        ASSERT_TRUE(Wait([&] { return panel.btnRefresh->IsInteractable(); }));
        Play(1.5);
        gems -= PriceOn(panel.btnRefresh);
        TapThrice(MiddleOf(&panel.btnRefresh->Owner()), gap);
        Play(1);
        EXPECT_EQ(Kept().currencies.Get("GE"), gems) << gap;
    }
}

TEST_F(EventScreensTest, TapsThatEndTheAnimationOpenNoBrick) {
    Enter(GameEventType::Collect_Key);
    Own("EVENT_COLLECT_KEY", 10);
    Change([](StoredPlayer& player) {
        player.Edit<EventCollectKey>([](auto& event) { event.hasBegun = true; });
    });
    auto& tower = Open<PopupEventCollectKey>(UIDialogName::PopupEventCollectKey);
    for (const double gap : kGaps) {
        tower.blockRayCastDuringAnim->SetActive(true);
        Play(1.5);
        TapThrice(MiddleOf(tower.content->Child(8)), gap);
        Play(1);
        EXPECT_FALSE(tower.blockRayCastDuringAnim->IsActive());
        EXPECT_EQ(Me().Inventory.CountOf("EVENT_COLLECT_KEY"), 10) << gap;
    }
    TapThrice(MiddleOf(tower.content->Child(8)), 0.1);
    Play(1);
    EXPECT_EQ(Me().Inventory.CountOf("EVENT_COLLECT_KEY"), 9);
}

/// Searches a floor for the item of the player's choice: first with one key, and then with all that are left.
TEST_F(EventScreensTest, AFloorOfTheTowerIsSearchedForTheChosenItem) {
    Enter(GameEventType::Collect_Key);
    constexpr int kBricks = EventCollectKey::kBricks;
    Own("EVENT_COLLECT_KEY", kBricks);
    auto& tower = Open<PopupEventCollectKey>(UIDialogName::PopupEventCollectKey);
    const auto event = [&] { return Kept().Section<EventCollectKey>(); };
    const auto closed = [&] {
        return std::ranges::count_if(tower.content->GetAllInChildren<Image>(),
                                     [](const auto& part) { return part->Owner().name == "imgBrick"; });
    };
    const auto closePrizes = [&] {
        while (ShownDialog<PopupReward>()) ShownDialog<PopupReward>()->CloseDialog(), Loop::Run(0.5);
    };
    EXPECT_EQ(tower.txtKeyQuantity->GetText(), std::to_string(kBricks));
    EXPECT_TRUE(tower.tutHandItem->IsActive() && tower.btnBegin->IsActive());
    EXPECT_TRUE(tower.itemDesire->IsEmpty());
    tower.OnClickedBegin();
    Loop::Run(0.3);
    EXPECT_FALSE(event().hasBegun) << "for which item?";

    tower.OnClickedShowSelectItem();
    const auto& choice = *tower.selectItemGO;
    EXPECT_EQ(choice.txtRewardRegular->GetText(), Translate("UI_FLOOR_REWARD", "1-9"));
    EXPECT_EQ(choice.txtRewardUltimate->GetText(), Translate("UI_FLOOR_REWARD", 10));
    const auto cells = choice.content->GetAllInChildren<ItemDetailsComp>();
    ASSERT_GT(cells.size(), 2u);
    choice.content->Child(1)->GetAllInChildren<Button>().back()->Click();
    EXPECT_TRUE(cells[1]->isSelected() && !cells[0]->isSelected() && !cells[1]->isLocked());
    tower.selectItemGO->OnClickedSave();
    ASSERT_TRUE(Wait([&] { return !choice.Owner().IsActive(); }));
    EXPECT_EQ(event().itemDesire, "EPIC_SOULSTONE");
    EXPECT_FALSE(tower.itemDesire->IsEmpty() || tower.tutHandItem->IsActive());
    EXPECT_TRUE(tower.tutHandBegin->IsActive());

    tower.OnClickedBegin();
    ASSERT_TRUE(Wait([&] { return tower.blockRayCastDuringAnim->IsActive(); }));
    tower.OnClickedEndAnim();
    EXPECT_FALSE(tower.btnBegin->IsActive() || tower.tutHandBegin->IsActive());
    EXPECT_EQ(closed(), kBricks);
    EXPECT_TRUE(tower.btnAutoSearch->IsActive());
    tower.OnClickOpenBrick(7);
    ASSERT_TRUE(Wait([&] { return closed() == kBricks - 1; }));
    Loop::Run(1);
    closePrizes();
    EXPECT_EQ(tower.txtKeyQuantity->GetText(), std::to_string(kBricks - 1));
    Own("EVENT_COLLECT_KEY", kBricks - 2);
    tower.Shown();
    EXPECT_FALSE(tower.btnAutoSearch->IsActive()) << "one key is missing";
    Own("EVENT_COLLECT_KEY", kBricks + 1);
    tower.Shown();
    ASSERT_TRUE(tower.btnAutoSearch->IsActive());

    tower.OnClickedAutoSearch(0);
    ASSERT_TRUE(tower.pnlConfirmAutoSearch->IsActive());
    tower.OnClickedAutoSearch(1);
    ASSERT_TRUE(Wait([&] { return tower.blockRayCastDuringAnim->IsActive(); }));
    tower.OnClickedEndAnim();
    EXPECT_FALSE(Prize().IsEmpty());
    closePrizes();
    EXPECT_EQ(closed(), 0);
    EXPECT_EQ(tower.txtKeyQuantity->GetText(), "2");
    EXPECT_TRUE(tower.itemDesire->isSelected()) << "found";
    EXPECT_FALSE(tower.btnAutoSearch->IsActive());
    tower.OnClickedMoveNextFloor();
    ASSERT_TRUE(Wait([&] { return tower.blockRayCastDuringAnim->IsActive(); }));
    tower.OnClickedEndAnim();
    EXPECT_EQ(event().floor, 2);
    EXPECT_EQ(tower.txtFloor->GetText(), Translate("UI_EVENT_COLLECT_KEY_FLOOR", 2));
    EXPECT_TRUE(tower.btnBegin->IsActive());
    tower.OnClickedShowSelectItem();
    EXPECT_NE(Seen(*choice.content->Child(1)).find("4/5"), std::string::npos) << "one was found";
}

}  // namespace
}  // namespace talvenor::backend
