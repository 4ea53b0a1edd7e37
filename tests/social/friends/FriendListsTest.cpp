#include <gtest/gtest.h>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "social/SocialSignals.h"
#include "social/friends/FriendGifts.h"
#include "social/friends/FriendsHere.h"
#include "social/friends/PFFriendManager.h"
#include "social/friends/PopupApproveFriendComp.h"
#include "social/friends/PopupFriendProgress.h"
#include "social/friends/UIFriendTab.h"
#include "support/EngineTest.h"
#include "ui/Dialogs.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/PlayerRow.h"

namespace talvenor {

static FriendInfo Person(const std::string& id, std::optional<int> status = {}, const char* tag = "FRIEND") {
    FriendInfo info{.FriendPlayFabId = id, .Tags = {tag}};
    if (status) info.Statistics["status"] = *status;
    return info;
}

TEST(FriendLists, BeginWithThoseOnlineAndEndWithThoseLongGone) {
    std::string order;
    for (const FriendInfo& one :
         UIFriendTab::InOrder({Person("a", 50), Person("b", 0), Person("c"), Person("d", 90), Person("e", 0),
                               Person("f", 50), Person("g")}))
        order += one.FriendPlayFabId;
    EXPECT_EQ(order, "ebcgdaf");
}

struct FriendsHereTest : EngineTest {};

TEST_F(FriendsHereTest, FriendsAreSortedByLevel) {
    Dialogs::Open();
    SetPlayerMe(std::make_shared<ClientDataPlayer>("me"));
    const Ref<SceneObject> screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    auto& here = *SceneObject::Copy(Resources::Load<SceneObject>("Widgets/FriendsHere"), screen)
                      ->Get<FriendsHere>();
    here.Show({});
    EXPECT_FALSE(here.Owner().IsActive());
    PFFriend::List friends;
    for (const int level : {3, 9, 1, 7, 5, 4, 2}) {
        friends.push_back(Person("f" + std::to_string(level)));
        friends.back().TitleDisplayName = "F" + std::to_string(level);
        friends.back().Statistics["level"] = level;
    }
    here.Show(friends);
    EXPECT_TRUE(here.Owner().IsActive());
    EXPECT_EQ(here.avatars->GetAllInChildren<AvatarSlotComp>().size(), static_cast<size_t>(here.most));
    here.OnClick();
    Loop::Run(0.5);
    std::string names;
    const auto& all = dynamic_cast<PopupFriendProgress&>(*UIManager::Instance().GetTopDialogShowing());
    for (const auto& row : all.contents->GetAllInChildren<PlayerRow>())
        names += std::string(row->TextDisplayName->GetText()) + " ";
    EXPECT_EQ(names, "F9 F7 F5 F4 F3 F2 F1 ");

    Messages::Send(MessageType::OnDownloadFriendCompleted);  // none of them is a friend any more
    Loop::Run(0.5);
    EXPECT_FALSE(all.Owner().IsActive());
}

struct FriendGiftsTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");
    FriendReward today{.lastUpdate = UtcTime::Now()};
    PFFriend::List friends;

    FriendGiftsTest() {
        SetPlayerMe(me);
        for (int i = 0; i < 35; ++i) friends.push_back(Person("f" + std::to_string(i)));
    }
    FriendGifts::Exchange All() {
        me->Data.KeyFriend.friendReward = std::make_shared<FriendReward>(today);
        return FriendGifts::Now().PlanExchange(friends);
    }
};

TEST_F(FriendGiftsTest, AreLimitedEachDay) {
    EXPECT_EQ(All().send.Count(), 30);
    EXPECT_TRUE(All().receive.empty());
    today.todaySent = {"f0", "f1"};
    for (int i = 0; i < 23; ++i) today.todayGiftsFromFriends.push_back("f" + std::to_string(i));
    for (int i = 0; i < 18; ++i) today.todayReceived.push_back("f" + std::to_string(i));
    const auto all = All();
    EXPECT_EQ(all.send.Count(), 28);
    EXPECT_EQ(all.receive, (List<Text>{"f18", "f19"}));

    today.lastUpdate = UtcTime::Now().AddDays(-1);
    EXPECT_EQ(All().send.Count(), 30) << "a new day, whatever the server has said so far";
    EXPECT_FALSE(FriendGifts::Now().IsCollected("f0"));
}

TEST_F(FriendGiftsTest, RowsOfferWhatCanBeDoneAboutSomebody) {
    PFFriendManager::FriendInfos.ImportFromPlayFab(
        {Person("friend"), Person("asked", {}, "REQUESTED"), Person("asks", {}, "RESPONSE")});
    const Ref<SceneObject> screen = SceneObject::Create("screen");
    screen->Add<Canvas>();
    auto& row = *SceneObject::Copy(Resources::Load<SceneObject>("Widgets/PopupApproveFriendComp"), screen)
                     ->Get<PopupApproveFriendComp>();
    using SubTab = PopupApproveFriend::SubTab;
    const struct {
        const char* who;
        SubTab tab;
        std::string shown;
    } cases[] = {{"asks", SubTab::REQUESTS, "approve reject "},
                 {"nobody", SubTab::BLOCKED, "unblock "},
                 {"asked", SubTab::SEARCH, "sent "},
                 {"asks", SubTab::SEARCH, "asks "},
                 {"friend", SubTab::SEARCH, ""},
                 {"me", SubTab::SEARCH, ""},
                 {"nobody", SubTab::SEARCH, "add "}};
    for (const auto& one : cases) {
        row.Render(Person(one.who), one.tab);
        std::string shown;
        const auto look = [&](const Ref<SceneObject>& button, const char* name) {
            if (button->IsActive()) shown += std::string(name) + ' ';
        };
        look(row.BtnApprove, "approve"), look(row.BtnReject, "reject"), look(row.BtnRemove, "unblock");
        look(row.BtnAddFriend, "add"), look(row.BtnRequestSent, "sent"), look(row.BtnAcceptFriend, "asks");
        EXPECT_EQ(shown, one.shown) << one.who;
    }
    PFFriendManager::ClearAll();
}

}  // namespace talvenor
