#include "PagesTest.h"
#include "engine/time/Clock.h"
#include "engine/ui/Toggle.h"
#include "events/comeback/PopupEventComeback.h"
#include "events/comeback/UIEventComebackClan.h"
#include "events/comeback/UIEventComebackFriend.h"
#include "events/logins/LoginDayCard.h"
#include "events/logins/PopupComebackLogin.h"
#include "foundation/UtcTime.h"
#include "model/events/LoginRewards.h"
#include "model/net/messages/ClanMessages.h"
#include "shop/merchant/PopupMerchantNew.h"
#include "social/clan/PopupClanInfo.h"
#include "social/clan/UIClanComp.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor::backend {

/// A player who has just come back after a long time.
struct ComebackScreensTest : WithBobTest {
    void SetUp() override {
        WithBobTest::SetUp();
        Change([](StoredPlayer& player) {
            const DateTime now = UtcTime::Now();
            player.statistics["stage"] = 605;
            player.SetSection(ComebackLoginReward{
                .activeAt = now, .canClaimAt = now, .LastLoginAt = now, .EventConcludeAt = now.AddDays(14)});
        });
    }
    ComebackLoginReward Kept() { return Mine().Section<ComebackLoginReward>(); }
};

TEST_F(ComebackScreensTest, TheCalendarGivesADayADay) {
    auto& calendar = Open<PopupComebackLogin>(UIDialogName::PopupComebackLogin);
    const auto days = [&] {
        std::string marks;
        for (const auto& day : RowsOf<LoginDayCard>(calendar.pnlDays))
            marks += day->pnlTick->IsActive() ? 'x' : day->fxReward->IsActive() ? '!' : '.';
        return marks + (calendar.btnClaim->IsActive() ? " claim" : "") +
               (calendar.btnClose->IsActive() ? " close" : "");
    };
    for (const auto& [before, after] :
         {std::pair{"!...... claim", "x...... close"}, {"x!..... claim", "xx..... close"}}) {
        EXPECT_EQ(days(), before);
        const int day = Kept().currentDayIdx + 1;
        const GiftPack promised = *RowsOf<LoginDayCard>(calendar.pnlDays)[day]->itemGrid->giftPack();
        calendar.CloseDialog();
        const GiftPack given = TakeReward();
        EXPECT_TRUE(given.PrimitiveInts == promised.PrimitiveInts && given.Items == promised.Items);
        EXPECT_EQ(Kept().currentDayIdx, day);
        Open<PopupComebackLogin>(UIDialogName::PopupComebackLogin);
        EXPECT_EQ(days(), after);
        EXPECT_EQ(Plain(calendar.txtProgress),
                  Translate("UI_LOGIN_PROGRESS") + ": " + std::to_string(day + 1) + "/7");
        Clock::SetUtcNow(UtcTime::Tomorrow().AddSeconds(60));
        calendar.Shown();
    }
}

TEST_F(ComebackScreensTest, TheEventBringsACheapCardAndFriends) {
    auto& event = Open<PopupEventComeback>(UIDialogName::PopupEventComeback);
    EXPECT_EQ(event.txtTitle->GetText(), Translate("UI_MONTHLY_CARD_OFFER"));
    EXPECT_EQ(event.txtPrice->GetText(), "0.99$");
    EXPECT_EQ(event.txtOldPrice->GetText(), "4.99$");
    EXPECT_EQ(event.txtProceed->GetText(), Translate("UI_PROCEED"));
    EXPECT_TRUE(Wait([&] { return Kept().seenRecommend; }));

    Tap(&event.toggleFriend->Owner());
    EXPECT_TRUE(event.pnlFriend->Owner().IsActive() && !event.pnlOffer->IsActive());
    const auto players = [&] { return RowsOf<PlayerRow>(event.pnlFriend->pnlContent); };
    ASSERT_TRUE(Wait([&] { return players().size() == 1; }));
    EXPECT_EQ(players()[0]->TextDisplayName->GetText(), "Bob");
    const auto says = [&](std::string_view key) {
        return Seen(players()[0]->Owner()).find(Translate(key)) != std::string::npos;
    };
    EXPECT_TRUE(says("UI_ADD_FRIEND"));
    event.pnlFriend->OnClickedAddAll();
    EXPECT_TRUE(IsTold("UI_REQUEST_SENT"));
    EXPECT_TRUE(Wait([&] { return says("UI_REQUEST_SENT"); }));

    Tap(&event.toggleHero->Owner());
    EXPECT_FALSE(RowsOf<Button>(event.heroes).empty());

    Change([](StoredPlayer& player) {
        player.Edit<ComebackLoginReward>([](auto& login) { login.boughtOfferPack = true; });
    });
    event.CloseDialog();
    Open<PopupEventComeback>(UIDialogName::PopupEventComeback);
    EXPECT_EQ(event.txtProceed->GetText(), Translate("UI_ALREADY_PURCHASED"));
    event.OnClickedProceed();
    EXPECT_FALSE(Front<PopupMerchantNew>());
}

/// A player without a clan joins one, after which the event suggests no more.
TEST_F(ComebackScreensTest, TheEventSuggestsAClan) {
    bob->Change([](StoredPlayer& player) { player.currencies["GE"] = 5000; });
    ASSERT_EQ(bob->ErrorOf(ClanCreateRequest{.clanName = "Owls", .clanNotice = "Hoot", .lang = "en"}), 0);
    auto& event = Open<PopupEventComeback>(UIDialogName::PopupEventComeback);
    Tap(&event.toggleClan->Owner());
    const auto* page = event.pnlClan->GetInChildren<UIEventComebackClan>();
    ASSERT_TRUE(page);
    const auto clans = [&] { return RowsOf<UIClanComp>(page->pnlContent); };
    ASSERT_TRUE(Wait([&] { return clans().size() == 1; }));
    EXPECT_TRUE(page->btnRefresh->IsActive() && !page->pnlInfoEmpty->IsActive());
    TapTwice(clans()[0]->Owner().GetAllInChildren<Button>()[0]);
    ASSERT_TRUE(Wait([&] { return Front<PopupClanInfo>(); }));
    Loop::Run(0.3);
    TapTwice(Front<PopupClanInfo>()->btnClanJoin);
    EXPECT_TRUE(Wait([&] { return Kept().joinedNewClan; }));
    EXPECT_TRUE(Wait([&] { return page->pnlInfoEmpty->IsActive(); }));
    EXPECT_FALSE(page->btnRefresh->IsActive() || page->pnlContent->IsActive());
    EXPECT_TRUE(Me().IsJoinedClan());
}

}  // namespace talvenor::backend
