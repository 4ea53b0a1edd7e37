#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>

#include "AtTheScreen.h"
#include "ComputerPlayerTalk.h"
#include "ComputerPlayers.h"
#include "Relations.h"
#include "TestClient.h"
#include "data/Me.h"
#include "engine/time/Clock.h"
#include "foundation/QEVGameConst.h"
#include "model/net/messages/ChatMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/ChatMessage.h"
#include "model/social/FriendRecords.h"
#include "model/social/WhisperData.h"
#include "net/api/RequestSender.h"
#include "social/friends/FriendGifts.h"
#include "social/friends/PFFriendManager.h"
#include "social/friends/PopupApproveFriend.h"
#include "social/friends/PopupApproveFriendComp.h"
#include "social/friends/UIFriendComp.h"
#include "social/friends/UIFriendTab.h"
#include "ui/UIFloatingText.h"

namespace talvenor::backend {
namespace {

using Status = FriendStatus;

struct FriendsTest : BackendTest {
    /// A player who notes what he hears about friends.
    struct Person : TestClient {
        std::vector<int> news;  // by FriendNotifyFromServerMessage

        Person(FriendsTest& test, const std::string& device) : TestClient(test, device) {
            router.Subscribe<FriendNotifyFromServerMessage>(
                [this](FriendNotifyFromServerMessage& message, NetPlayer&) {
                    news.push_back(message.notifyId);
                });
            EXPECT_EQ(Connect(), 0);
        }
        const StoredPlayer& Kept() { return *test.backend->Game().Players().Find(id); }
        Status To(const Person& other) { return Relations::Of(Kept(), other.id); }
        FriendReward Gifts() { return Kept().Section<FriendReward>(); }
    };
    Person ann{*this, "ann"}, bob{*this, "bob"};

    void MakeFriends() {
        EXPECT_EQ(ann.ErrorOf(FriendAddRequest{.friendId = bob.id}), 0);
        EXPECT_EQ(bob.ErrorOf(FriendApproveRequest{.friendIds = {ann.id}, .isApprove = {true}}), 0);
    }
};

TEST_F(FriendsTest, BothSidesAgreeAfterEachStep) {
    const auto expect = [&](Status annsView, Status bobsView) {
        EXPECT_EQ(ann.To(bob), annsView);
        EXPECT_EQ(bob.To(ann), bobsView);
    };
    EXPECT_EQ(ann.ErrorOf(FriendAddRequest{.friendId = ann.id}), Error::PLAYER_NOT_EXIST);
    EXPECT_EQ(ann.ErrorOf(FriendAddRequest{.friendId = bob.id}), 0);
    expect(Status::REQUESTED, Status::RESPONSE);
    EXPECT_EQ(ann.ErrorOf(FriendApproveRequest{.friendIds = {bob.id}, .isApprove = {true}}),
              Error::PLAYER_NOT_EXIST)
        << "she has asked, so he decides";
    EXPECT_EQ(bob.ErrorOf(FriendApproveRequest{.friendIds = {ann.id}, .isApprove = {false}}), 0);
    expect(Status::NOT_EXIST, Status::NOT_EXIST);

    EXPECT_EQ(ann.ErrorOf(FriendAddRequest{.friendId = bob.id}), 0);
    EXPECT_EQ(bob.ErrorOf(FriendAddRequest{.friendId = ann.id}), 0) << "who asks back has accepted";
    expect(Status::FRIEND, Status::FRIEND);
    EXPECT_EQ(ann.ErrorOf(FriendAddRequest{.friendId = bob.id}), Error::ALREADY_FRIEND);
    EXPECT_EQ(bob.ErrorOf(FriendRemoveRequest{.friendId = ann.id}), 0);
    expect(Status::NOT_EXIST, Status::NOT_EXIST);

    MakeFriends();
    EXPECT_EQ(bob.ErrorOf(FriendApproveRequest{.friendIds = {ann.id}, .isApprove = {true}}), 0)
        << "two buttons may tell the same";
    EXPECT_EQ(ann.ErrorOf(FriendBlockRequest{.friendId = bob.id}), 0);
    expect(Status::BLOCKED, Status::NOT_EXIST);
    EXPECT_EQ(bob.ErrorOf(FriendAddRequest{.friendId = ann.id}), Error::BLOCKED_BY_PLAYER);
    EXPECT_TRUE(bob.Ask(GetListFriendSuggestRequest{}).datas.empty()) << "nor is she suggested to him";
    EXPECT_EQ(ann.ErrorOf(FriendUnBlockRequest{.friendId = bob.id}), 0);
    expect(Status::NOT_EXIST, Status::NOT_EXIST);

    using News = FriendNotifyFromServerMessage;
    ASSERT_TRUE(bob.Until([&] { return bob.news.size() == 4; }));
    EXPECT_EQ(bob.news, (std::vector<int>{News::NEW_FRIEND_REQUEST, News::NEW_FRIEND_REQUEST,
                                          News::NEW_FRIEND_REQUEST, News::HAVE_BEEN_REMOVE}));
}

TEST_F(FriendsTest, AGiftArrivesOnceADay) {
    Clock::SetUtcNow(DateTime::Of(2030, 5, 6, 12));
    EXPECT_EQ(ann.ErrorOf(FriendSendAndReceiveGiftRequest{.sendList = {bob.id}}), Error::NOT_A_FRIEND);
    MakeFriends();
    const int points = bob.Kept().currencies.Get("FP");
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(ann.ErrorOf(FriendSendAndReceiveGiftRequest{.sendList = {bob.id}}), 0);
        EXPECT_EQ(bob.ErrorOf(FriendSendAndReceiveGiftRequest{.receiveList = {ann.id, ann.id, bob.id}}), 0);
    }
    EXPECT_EQ(bob.Kept().currencies.Get("FP"), points + 1);

    // A gift also reaches a friend who has been away for days.
    bob.connection.Stop();
    Clock::SetUtcNow(DateTime::Of(2030, 5, 9, 12));
    EXPECT_EQ(ann.ErrorOf(FriendSendAndReceiveGiftRequest{.sendList = {bob.id}}), 0);
    EXPECT_EQ(bob.Connect(), 0);
    EXPECT_EQ(bob.Gifts().todayGiftsFromFriends.Count(), 1);
    EXPECT_EQ(bob.ErrorOf(FriendSendAndReceiveGiftRequest{.receiveList = {ann.id}}), 0);
    EXPECT_EQ(bob.Kept().currencies.Get("FP"), points + 2);

    MakeComputerPlayers();
    List<Text> friends = kEmpty;
    for (int number = 1; number < QEVGameConst::MAX_DAILY_SEND_FRIEND_GIFT; ++number)
        friends.push_back(ComputerPlayers::Find(backend->Game().Players(), 1, number)->id);
    ann.Change([&](StoredPlayer& player) {
        for (const Text& id : friends) player.friends[id] = Status::FRIEND;
    });
    EXPECT_EQ(ann.ErrorOf(FriendSendAndReceiveGiftRequest{.sendList = friends}), 0);
    EXPECT_TRUE(ann.Gifts().todaySent.Contains(friends.back())) << "the last one of the day";
}

TEST_F(FriendsTest, OthersAreFoundByNameAndListedWithTheirTags) {
    ann.Change([](StoredPlayer& player) { player.displayName = "Ann"; });
    const std::string ticket = bob.ticket;
    EXPECT_EQ(Ask("GetAccountInfo", {{"TitleDisplayName", "ANN\u200B"}}, ticket)["AccountInfo"]["PlayFabId"],
              ann.id);
    for (const char* name : {"", "Anna"})
        EXPECT_EQ(Ask("GetAccountInfo", {{"TitleDisplayName", name}}, ticket)["errorCode"], 1001) << name;
    Person other(*this, "other");  // an account with the same name
    other.Change([](StoredPlayer& player) { player.displayName = "Ann"; });
    for (Person* near : {&other, &ann}) {
        for (Person* one : {&ann, &other})
            one->Change([&](StoredPlayer& player) { player.statistics["server"] = one == near ? 1 : 2; });
        EXPECT_EQ(Ask("GetAccountInfo", {{"TitleDisplayName", "Ann"}}, ticket)["AccountInfo"]["PlayFabId"],
                  near->id);
    }

    MakeFriends();
    const Json friends = Ask("GetFriendsList", Json::object(), ticket)["Friends"];
    ASSERT_EQ(friends.size(), 1u);
    EXPECT_EQ(friends[0]["FriendPlayFabId"], ann.id);
    EXPECT_EQ(friends[0]["Tags"], Json({"FRIEND"}));
    const auto status = [&] {
        const Json list = Ask("GetFriendsList", Json::object(), ticket);
        for (const Json& one : list["Friends"][0]["Profile"]["Statistics"])
            if (one["Name"] == "status") return one["Value"].get<int>();
        return -1;
    };
    EXPECT_EQ(status(), 0) << "online";
    ann.connection.Stop();
    EXPECT_TRUE(bob.Until([&] { return status() > 0; })) << "since when she is gone";
}

TEST_F(FriendsTest, AWhisperWaitsForWhomItIsMeant) {
    allowedErrors.push_back("can't be read");
    const auto whisper = [](Person& from, const Person& to) {
        return from.ErrorOf(WhisperBroadcastRequest{
            .guestId = to.id,
            .chatMessage = std::make_shared<ChatMessage>(
                ChatMessage{.textMessage = "Psst!" + std::string(1000, '.'), .roomName = "nowhere"})});
    };
    bob.connection.Stop();
    ASSERT_TRUE(ann.Until([&] { return !bob.Kept().isOnline; }));
    EXPECT_EQ(whisper(ann, bob), 0);
    const Json kept = Json::parse(std::string(bob.Kept().documents.Get("Whisper")));
    const Json& line = kept[ann.id]["listMessage"][0];
    EXPECT_EQ(line["textMessage"], "Psst!" + std::string(75, '.')) << "no longer than any line";
    EXPECT_EQ(line["roomName"], bob.id);

    ASSERT_EQ(bob.Connect(), 0);
    EXPECT_EQ(bob.ErrorOf(FriendBlockRequest{.friendId = ann.id}), 0);
    EXPECT_EQ(whisper(ann, bob), Error::BLOCKED_BY_PLAYER);
    EXPECT_EQ(whisper(bob, ann), Error::PLAYER_HAS_BEEN_BLOCK);

    // A player who is unblocked while he is away has to find it in his record, because his game never asks.
    ann.connection.Stop();
    ann.Change([&](StoredPlayer& player) {
        player.documents["Whisper"] = ToJson(
            Whispers{{bob.id, std::make_shared<WhisperData>(WhisperData{.isBlockedByReceiver = true})}});
    });
    EXPECT_EQ(bob.ErrorOf(FriendUnBlockRequest{.friendId = ann.id}), 0);
    EXPECT_FALSE(ann.Kept().Document<Whispers>("Whisper").Get(bob.id)->isBlockedByReceiver);

    ann.Change([](StoredPlayer& player) { player.documents["Whisper"] = "{damaged"; });
    EXPECT_EQ(bob.ErrorOf(FriendBlockRequest{.friendId = ann.id}), 0);
}

TEST_F(FriendsTest, ComputerPlayersChatAndAskForFriendship) {
    ComputerPlayers others(backend->Game());
    do others.Update();
    while (others.IsBusy());
    Clock::SetUtcNow(Clock::UtcNow().AddSeconds(60));
    EXPECT_EQ(ann.ErrorOf(HelloRequest{}), 0);
    const auto talk = ComputerPlayerTalk::LinesOfToday(backend->Game().Players(), 1);
    ASSERT_GE(talk.Count(), 10);  // and one of this hour, if it was said by now
    EXPECT_LT(talk[0]->createAt, talk[9]->createAt);
    EXPECT_NE(talk[0]->textMessage, talk[1]->textMessage);
    const auto inEnglish = ComputerPlayerTalk::LinesOfToday(backend->Game().Players(), 1, "English");
    ASSERT_GE(inEnglish.Count(), 10);
    for (const auto& line : inEnglish)
        EXPECT_TRUE(std::ranges::none_of(talk, [&](const auto& other) {
            return other->textMessage == line->textMessage;
        })) << line->textMessage;
    EXPECT_EQ(ComputerPlayerTalk::LinesOfToday(backend->Game().Players(), 1, "German").Count(), 0);

    List<Text> asking;
    for (const auto& [id, status] : ann.Kept().friends)
        if (status == Status::RESPONSE) asking.push_back(id);
    ASSERT_EQ(asking.Count(), 5);
    EXPECT_EQ(ann.ErrorOf(FriendApproveRequest{.friendIds = asking, .isApprove = List<bool>(5, true)}), 0);
    EXPECT_EQ(ann.ErrorOf(FriendSendAndReceiveGiftRequest{.sendList = asking, .receiveList = asking}), 0);
    EXPECT_EQ(ann.Kept().currencies.Get("FP"), 5);

    for (int number = 1; number <= 40; ++number)
        ann.ErrorOf(
            FriendAddRequest{.friendId = ComputerPlayers::Find(backend->Game().Players(), 1, number)->id});
    EXPECT_EQ(Relations::Count(ann.Kept(), Status::FRIEND), QEVGameConst::MAX_FRIEND);
}

TEST_F(FriendsTest, TheChatNeverShowsTheSamePageAgain) {
    MakeComputerPlayers();
    std::set<std::string> pages;
    for (int hour = 1; hour <= 100; ++hour) {
        Clock::SetUtcNow(Clock::UtcNow().AddSeconds(3600));
        std::string page;
        for (const auto& line : ComputerPlayerTalk::LinesOfToday(backend->Game().Players(), 1))
            page += line->textMessage;
        EXPECT_TRUE(pages.insert(page).second) << "after " << hour << " hours: " << page;
    }
}

}  // namespace

TEST_F(AtTheScreenTest, AFriendRequestAppearsOnTheOpenPage) {
    ASSERT_TRUE(Wait([&] { return IsWelcome() && PFFriendManager::FriendInfos.IsLoad; }));
    auto& page = Open<PopupApproveFriend>(UIDialogName::PopupApproveFriend);
    EXPECT_FALSE(page.pnlAnswers->IsActive());
    TestClient other(*this, "other");
    ASSERT_EQ(other.Connect(), 0);
    other.Change([](StoredPlayer& player) { player.displayName = "Bob"; });
    EXPECT_EQ(other.ErrorOf(FriendAddRequest{.friendId = Me().PlayerId}), 0);
    ASSERT_TRUE(Wait([&] { return page.pnlAnswers->IsActive(); }));
    const auto* row = page.contents->Child(0)->Get<PopupApproveFriendComp>();
    ASSERT_TRUE(row->Owner().IsShown());
    EXPECT_EQ(row->TextDisplayName->GetText(), "Bob");
    Tap(row->BtnApprove);
    ASSERT_TRUE(Wait([&] { return PFFriendManager::IsFriend(row->Shown().id); }));
    EXPECT_FALSE(row->Owner().IsShown());
}

TEST_F(AtTheScreenTest, TheGameFollowsItsFriends) {
    ASSERT_TRUE(Wait([&] { return IsWelcome() && PFFriendManager::FriendInfos.IsLoad; }));
    EXPECT_TRUE(PFFriendManager::FriendInfos.All().empty());
    TestClient other(*this, "other");
    ASSERT_EQ(other.Connect(), 0);
    other.Change([](StoredPlayer& player) { player.displayName = "Bob"; });
    static Text id;
    id = nullptr;
    PFFriendManager::SearchFriend(
        "BOB", [](const FriendInfo* found, const auto&) { id = found ? found->FriendPlayFabId : "none"; });
    ASSERT_TRUE(Wait([&] { return !id.IsNull(); }));
    ASSERT_EQ(id, other.id);

    RequestSender ask;
    PFFriendManager::RequestAddFriend(ask, id);
    ASSERT_TRUE(Wait([&] { return backend->Game().Players().Find(id)->friends.Contains(Me().PlayerId); }));
    EXPECT_EQ(other.ErrorOf(FriendApproveRequest{.friendIds = {Me().PlayerId}, .isApprove = {true}}), 0);
    ASSERT_TRUE(Wait([&] { return PFFriendManager::IsFriend(id); })) << "the server says so";
    EXPECT_EQ(PFFriendManager::GetDisplayName(id), "Bob");
    EXPECT_EQ(PFFriendManager::FindSameCampaignNodeFriends(101).size(), 1u);
    EXPECT_TRUE(PFFriendManager::FindSameCampaignNodeFriends(102).empty());
    EXPECT_EQ(other.ErrorOf(FriendSendAndReceiveGiftRequest{.sendList = {Me().PlayerId}}), 0);
    ASSERT_TRUE(Wait([&] {
        const auto gifts = Me().Data.KeyFriend.friendReward;
        return gifts && gifts->todayGiftsFromFriends.Contains(id);
    }));
    StoredPlayer& mine = *backend->Game().Players().Find(Me().PlayerId);
    const Ref<SceneObject> texts = &static_cast<Overlays&>(UIManager::Instance()).uiFloatingText->Owner();
    for (const int before : {QEVGameConst::MAX_DAILY_RECEIVE_FRIEND_GIFT, 0}) {
        backend->Game().Change(mine, [&] {
            mine.Edit<FriendReward>([&](auto& gifts) { gifts.todayReceived.assign(before, "another"); });
        });
        PFFriendManager::RequestSendAndReceiveGift(ask, kEmpty, {id});
        const std::string answer = Translate(before ? "UI_NOTHING_COLLECT_OR_SEND" : "UI_GIFT_COLLECTED");
        EXPECT_TRUE(Wait([&] {
            return std::ranges::any_of(texts->GetAllInChildren<Label>(),
                                       [&](const auto& text) { return text->GetText() == answer; });
        })) << "after "
            << before;
    }

    GameManager::instance->BeginPreparation();
    EXPECT_EQ(other.ErrorOf(FriendRemoveRequest{.friendId = Me().PlayerId}), 0);
    ASSERT_TRUE(Wait([] { return PFFriendManager::NeedPullFriendList; }));
    GameManager::instance->ForceGotoMainMenu();
    ASSERT_TRUE(Wait([&] { return !PFFriendManager::IsFriend(id); })) << "news wait for a battle's end";
}

TEST_F(AtTheScreenTest, FriendsSendEachOtherGifts) {
    ASSERT_TRUE(Wait([&] { return IsWelcome() && PFFriendManager::FriendInfos.IsLoad; }));
    TestClient bob(*this, "bob");
    ASSERT_EQ(bob.Connect(), 0);
    const Text me = Me().PlayerId, bobsId = bob.id;
    EXPECT_EQ(bob.ErrorOf(FriendAddRequest{.friendId = me}), 0);
    auto& requests = Open<PopupApproveFriend>(UIDialogName::PopupApproveFriend);
    ASSERT_TRUE(Wait([&] { return requests.pnlAnswers->IsActive(); }));
    requests.OnButtonIgnoreAllClick();
    ASSERT_TRUE(Wait([&] { return !requests.pnlAnswers->IsActive(); }));
    EXPECT_FALSE(PFFriendManager::IsFriend(bobsId)) << "refused";
    requests.CloseDialog();
    EXPECT_EQ(bob.ErrorOf(FriendAddRequest{.friendId = me}), 0);
    RequestSender ask;
    PFFriendManager::RequestApproveFriends(ask, {bobsId}, true);
    ASSERT_TRUE(Wait([&] { return PFFriendManager::IsFriend(bobsId); }));
    const auto& page = Show<UIFriendTab>("UIFriendTab");
    const auto& row = *page.contents->Child(0)->Get<UIFriendComp>();
    const StoredPlayer& other = *backend->Game().Players().Find(bobsId);

    EXPECT_FALSE(row.BtnReceiveGift->Owner().IsActive());
    row.BtnSendGift->Click();
    row.BtnSendGift->Click();
    EXPECT_TRUE(Wait([&] { return other.Section<FriendReward>().todayGiftsFromFriends.Contains(me); }));
    EXPECT_EQ(bob.ErrorOf(FriendSendAndReceiveGiftRequest{.sendList = {me}}), 0);
    ASSERT_TRUE(Wait([&] { return row.BtnReceiveGift->Owner().IsActive(); }));
    const int points = Me().Currency.FriendPoint;
    row.BtnReceiveGift->Click();
    row.BtnReceiveGift->Click();
    EXPECT_TRUE(Wait([&] { return page.txtFriendPoint->GetText() == std::to_string(points + 1); }));
    EXPECT_EQ(page.txtDailySendStatus->GetText(),
              Translate("UI_DAILY_MAXIMUM", 1, FriendGifts::kMaxCollected));
    EXPECT_FALSE(page.notifySendAndReceive->IsActive()) << "everything is done for today";
    EXPECT_FALSE(Question().isShown());
}

}  // namespace talvenor::backend
