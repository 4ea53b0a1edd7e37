#include <algorithm>

#include "AtTheScreen.h"
#include "Schedule.h"
#include "StoredPlayer.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "events/bosses/PopupEventWorldBossReward.h"
#include "events/hub/PopupEvents.h"
#include "events/hub/PopupEventsComp.h"
#include "events/items/PopupEventExchange.h"
#include "events/items/PopupEventLostTreasure.h"
#include "events/items/PopupEventRiseOfEmpire.h"
#include "events/items/PopupTheCollector.h"
#include "events/items/UILostTreasureQuestComp.h"
#include "events/logins/PopupDailyLogin.h"
#include "events/logins/PopupEventLogin.h"
#include "events/logins/PopupNewComerLogin.h"
#include "events/wheel/PopupWheelOfFortune.h"
#include "events/wheel/SpinWheel.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "heroes/collection/PopupHeroSkin.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "items/UIItemExchange.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigLostTreasure.h"
#include "model/config/ConfigTheCollector.h"
#include "model/data/KeyEvent.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/LoginRewards.h"
#include "model/events/RiseOfEmpire.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {
namespace {

struct EventScreensTest : AtTheScreenTest {
    StoredPlayer& Kept() { return *backend->Game().Players().Find(Me().PlayerId); }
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
    hunt.content->Child(0)->GetAllInChildren<Button>().back()->Click();
    hunt.uiItemExchange->OnClickedMore();
    hunt.uiItemExchange->OnClickedMore();
    hunt.uiItemExchange->OnClickedExchange();
    hunt.uiItemExchange->OnClickedExchange();
    ASSERT_TRUE(Wait([&] { return hunt.txtTreasure->GetText() == "40"; }));
    Loop::Run(0.5);
    EXPECT_EQ(Me().Inventory.CountOf("DUNGEON_TREASURE"), 40);
    EXPECT_EQ(Me().Inventory.CountOf("HERO_SCROLL_COMMON"), scrolls + 3);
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
}

TEST_F(EventScreensTest, AnEventIsNewUntilThePlayerHasSeenIt) {
    Enter(GameEventType::The_Lost_Treasure);
    const auto row = [](PopupEvents& hub) -> PopupEventsComp& {
        return *hub.pnlContent->FindChild("LostTreasure")->Get<PopupEventsComp>();
    };
    auto& hub = Open<PopupEvents>(UIDialogName::PopupEvents);
    ASSERT_TRUE(row(hub).Owner().IsActive());
    EXPECT_TRUE(row(hub).ImageNotify->IsActive());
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
    for (int taps = 0; taps < 2; ++taps) open()[1]->Click();
    GiftPack promised;
    promised.AddCustomRewards(chests[0]->listRewards);
    EXPECT_EQ(Prize().Items, promised.Items);
    EXPECT_TRUE(Wait([&] { return open().size() == 1; }));
    EXPECT_EQ(Kept().Section<EventTreasureHunter>().listChestClaimed, List<int>({chests[0]->id}));
}

TEST_F(EventScreensTest, EachDayOfPlayingBringsTheNextReward) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    for (const int day : {0, 1}) {
        auto& calendar = Open<PopupDailyLogin>(UIDialogName::PopupDailyLogin);
        const auto card = [&](int place) { return calendar.pnlDays->Child(place)->Get<LoginDayCard>(); };
        const auto isTaken = [&](int place) { return card(place)->pnlTick->IsActive(); };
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
            Kept().CountAction(slot->keyQuest, slot->valueRequired);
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
    EXPECT_TRUE(treasure().listVerticalClaimed.empty());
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
        RiseOfEmpire event{.expireAt = UtcTime::Now().AddDays(3), .numEpicOrAboveAcquired = 100};
        event.Init();
        Kept().SetSection(event);
        Kept().statistics["stage"] = 605;
    });
    ASSERT_TRUE(Wait([&] { return Me().IsEventRiseOfEmpireActive(); }));
    auto& dialog = Open<PopupEventRiseOfEmpire>(UIDialogName::PopupEventRiseOfEmpire);
    const auto claimable = [&] {
        return std::ranges::count_if(dialog.pnlContent->GetAllInChildren<Button>(), [](const auto& button) {
            return button->Owner().name == "btnClaim" && button->IsEnabledAndShown();
        });
    };
    const auto before = claimable();
    for (const Ref<Button>& button : dialog.pnlContent->Child(0)->GetAllInChildren<Button>())
        if (button->Owner().name == "btnClaim") button->Click();
    EXPECT_FALSE(Prize().IsEmpty());
    EXPECT_EQ(claimable(), before - 1);
}

}  // namespace
}  // namespace talvenor::backend
