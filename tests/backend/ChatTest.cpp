#include <algorithm>

#include "AtTheScreen.h"
#include "TestClient.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "foundation/UtcTime.h"
#include "model/net/messages/ChatMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/ChatMessage.h"
#include "model/social/MasterClan.h"
#include "net/NetSignals.h"
#include "net/chat/ServerChatNetwork.h"
#include "social/SocialSignals.h"
#include "social/chat/ChatView.h"
#include "social/chat/ClientWhisperManager.h"
#include "social/chat/UIChannelChatComp.h"
#include "social/chat/UIChatComp.h"
#include "social/chat/UIChatTab.h"
#include "social/chat/UIEmoteComp.h"
#include "social/chat/WhisperTo.h"
#include "social/clan/ClientClanManager.h"
#include "social/friends/PFFriendManager.h"
#include "ui/AddPanel.h"
#include "ui/GameUtilsTexts.h"
#include "ui/reddot/BaseNotificationComponent.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor::backend {
namespace {

/// The player looks at the chat; Bob plays without a screen.
struct ChatTest : AtTheScreenTest {
    std::unique_ptr<TestClient> bob;
    List<Text> heard = kEmpty;  // by Bob
    Text bobsId;
    Ref<SceneObject> screen;
    Ref<UIChatTab> page;

    void SetUp() override {
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        bob = std::make_unique<TestClient>(*this, "bob");
        bob->router.Subscribe<WhisperMessageFromServer>(
            [this](WhisperMessageFromServer& message, NetPlayer&) {
                heard.push_back(message.chatMessage->textMessage);
            });
        ASSERT_EQ(bob->Connect(), 0);
        bobsId = bob->id;
        OpenChat();
    }
    void TearDown() override { bob = nullptr; }

    /// Shows the chat, which the menu only opens later in the campaign.
    void OpenChat() {
        screen = SceneObject::Create("screen");
        screen->Add<Canvas>();
        AddPanel(screen, "UIChatTab");
        page = screen->GetInChildren<UIChatTab>();
        Loop::Run(0.1);
        ASSERT_TRUE(Wait([] {
            const auto* chat = ServerChatNetwork::Instance().PlayerMe();
            return chat && chat->IsValidConnection();
        }));
    }
    void Say(const char* text) {
        Loop::Run(1);  // nobody types faster
        page->chat->inputField->SetText(text);
        page->chat->OnSubmitMessage();
    }
    int BobSays(const char* text) {
        auto line = std::make_shared<ChatMessage>();
        line->textMessage = text;
        return bob->ErrorOf(
            WhisperBroadcastRequest{.guestId = Me().PlayerId, .guestServer = 1, .chatMessage = line});
    }
    /// Returns the lines that are shown, from top to bottom.
    std::vector<std::string> Lines() {
        std::vector<std::string> lines;
        RecyclingList& list = *page->chat->loopListView;
        for (int i = 0; i < list.ItemCount(); ++i)
            if (const auto item = list.ShownItem(i))
                lines.emplace_back(item->Get<UIChatComp>()->txt_content->GetText());
        return lines;
    }
    bool See(std::vector<std::string> lines) {
        return Wait([&] { return Lines() == lines; });
    }
    void WhisperWithBob() {
        WhisperTo::wanted = PublicPlayer{.id = bobsId, .name = "Bob", .server = 1};
        Messages::Send(MessageType::OnMoveToWhisper);
    }
};

TEST_F(ChatTest, ALineGoesOutOnceAndWhatIsTypedMeanwhileStays) {
    StoredPlayer& me = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(me, [&] { me.currencies["GE"] = 2000; });
    ClientClanManager::RequestCreateClan("Owls", "Hello", 0, 1, ClanVerificationType::OPEN, "en", {});
    ASSERT_TRUE(Wait([] { return ClientClanManager::myClan != nullptr; }));
    TextInput& input = *page->chat->inputField;
    for (const ChatChanel to : {ChatChanel::LANGUAGE, ChatChanel::CLAN, ChatChanel::WHISPER}) {
        if (to == ChatChanel::CLAN)
            Messages::Send(MessageType::OnChangeChannelChat, UIChatTab::ChannelName{to, "Owls"});
        if (to == ChatChanel::WHISPER) WhisperWithBob();
        for (int taps = 0; taps < 3; ++taps) Say("Hello");  // before the server has answered
        input.SetText("Hello there");
        EXPECT_TRUE(Wait([&] { return input.GetText() != "Hello there"; }));
        EXPECT_EQ(input.GetText(), " there");
        Loop::Run(1);
        EXPECT_EQ(std::ranges::count(Lines(), "Hello"), 1) << ToString(to);

        input.SetText("");
        Say("Late");
        Loop::Run(10.5);  // without an answer
        EXPECT_EQ(input.GetText(), "Late") << "it can be sent again";
        EXPECT_TRUE(Wait([&] { return input.GetText().empty(); })) << ToString(to);
        EXPECT_EQ(std::ranges::count(Lines(), "Late"), 1) << ToString(to);
        UIManager::Instance().HideAllActiveMessageBox();
    }
    input.SetText("");
    Say("ok");
    input.SetText("");
    input.SetText("okay, tomorrow");
    EXPECT_TRUE(Wait([&] { return Lines().back() == "ok"; }));
    EXPECT_EQ(input.GetText(), "okay, tomorrow") << "a line of its own";
}

TEST_F(ChatTest, WhispersGoBackAndForthUntilOneBlocksTheOther) {
    WhisperWithBob();
    EXPECT_EQ(page->txt_channel->GetText(), "Bob");
    Say("Hello <b>Bob</b>");
    EXPECT_TRUE(See({"Hello <\u200Bb>Bob<\u200B/b>"}));
    EXPECT_TRUE(Wait([&] { return bob->connection.Update(), heard.Contains("Hello <b>Bob</b>"); }));
    EXPECT_NE(backend->Game().Players().Find(bobsId)->documents.Get("Whisper").find("Hello"), Text::npos)
        << "his line might have been dead";
    EXPECT_TRUE(page->chat->inputField->GetText().empty());
    EXPECT_EQ(BobSays("Hi!"), 0);
    EXPECT_TRUE(See({"Hello <\u200Bb>Bob<\u200B/b>", "Hi!"}));
    EXPECT_EQ(page->txt_channel->GetText(), "New Player") << "he has never given himself a name";
    bob->Change([](StoredPlayer& player) { player.displayName = "Bobby"; });
    Clock::SetUtcNow(UtcTime::Now().AddSeconds(61));  // the game asks for a profile once a minute
    EXPECT_TRUE(Wait([&] {
        page->tgl_channel->SetOn(!page->tgl_channel->IsOn());
        return page->txt_channel->GetText() == "Bobby";
    }));
    page->tgl_channel->SetOn(false);
    WhisperWithBob();
    EXPECT_EQ(page->txt_channel->GetText(), "Bob") << "his profile knows his newest name";

    // The server refuses whispers to a player who has blocked this one, and they aren't shown as sent.
    bob->Change([&](StoredPlayer& player) { player.friends[Me().PlayerId] = FriendStatus::BLOCKED; });
    const auto kept = ClientWhisperManager::Instance().GetWhisperData(bobsId);
    for (int tries = 0; tries < 2; ++tries) {
        Say("Are you there?");
        EXPECT_TRUE(Wait([&] { return kept->Count() == 3; }));
        EXPECT_TRUE(Wait([&] { return kept->Count() == 2; }));
    }
    EXPECT_TRUE(See({"Hello <\u200Bb>Bob<\u200B/b>", "Hi!"}));
    EXPECT_EQ(page->chat->inputField->GetText(), "Are you there?");

    kept->isBlockedByReceiver = true;
    Messages::Send(MessageType::UpdateChannelChatMessage, bobsId, true);
    EXPECT_TRUE(page->chat->inputField->GetText().empty()) << "the whole world would read it next";
    EXPECT_TRUE(page->tgl_channel->IsOn()) << "nobody stands there without having chosen it";
    EXPECT_FALSE(page->chat->pnlChat->IsActive());
    ASSERT_EQ(kept->Count(), 1) << "what he said is gone for good";
    EXPECT_EQ(kept->listMessage[0]->playerId, Me().PlayerId);
}

TEST_F(ChatTest, FollowsWhatOthersSayWhileTheReaderIsAtTheEnd) {
    const auto hear = [&](int64_t when) {
        ServerChatNetwork::Instance().OnReceiveBroadcastChat(
            std::make_shared<ChatMessage>(ChatMessage{.playerId = "x",
                                                      .createAt = when,
                                                      .textMessage = std::to_string(when),
                                                      .chanel = ChatChanel::LANGUAGE,
                                                      .roomName = "English"}));
        Loop::Run(1);
    };
    const ScrollView& view = page->chat->loopListView->View();
    for (int when = 10; when < 30; ++when) {
        hear(when);
        ASSERT_LT(view.VerticalPosition(), 0.01f) << when;
    }
    page->chat->loopListView->View().SetVerticalPosition(0.5f);
    hear(30);
    EXPECT_GT(view.VerticalPosition(), 0.3f) << "he reads what was said before";
    page->chat->loopListView->View().SetVerticalPosition(1);
    hear(1);
    Loop::Run(0.1);
    EXPECT_EQ(Lines().at(0), "1") << "said before the others, heard after them";
}

TEST_F(ChatTest, TheListOfChannelsLeadsToEachOfThem) {
    StoredPlayer& me = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(me, [&] { me.currencies["GE"] = 2000; });
    ClientClanManager::RequestCreateClan("Owls", "Hello", 0, 1, ClanVerificationType::OPEN, "en", {});
    ASSERT_TRUE(Wait([] { return ClientClanManager::myClan != nullptr; }));
    bob->Change([](StoredPlayer& player) { player.displayName = "Bob"; });
    Messages::Send(MessageType::OnChangeChannelChat, UIChatTab::ChannelName{ChatChanel::CLAN, "Owls"});
    Say("Hoot");
    EXPECT_TRUE(Wait([&] { return Lines().back() == "Hoot"; }));
    Messages::Send(MessageType::OnChangeChannelChat, UIChatTab::ChannelName{ChatChanel::LANGUAGE, "English"});
    Say("one");
    EXPECT_TRUE(See({"one"}));
    EXPECT_EQ(BobSays("Hi!"), 0);
    EXPECT_TRUE(Wait([&] { return ClientWhisperManager::Instance().GetWhisperData(bobsId) != nullptr; }));
    page->tgl_channel->SetOn(true);
    EXPECT_FALSE(page->chat->pnlChat->IsActive()) << "the list covers it";
    const auto rows = [&] { return page->channels->GetAllInChildren<UIChannelChatComp>(); };
    const struct {
        std::string name, last;
        bool isNew;
    } expected[] = {{Translate("UI_GLOBAL_CHAT"), "", false},
                    {Translate("UI_ENGLISH_CHANNEL"), "one", false},
                    {"Owls", "Hoot", false},
                    {"Bob", "Hi!", true}};
    ASSERT_EQ(rows().size(), std::size(expected));
    for (size_t i = 0; i < std::size(expected); ++i) {
        EXPECT_TRUE(Wait([&] { return rows()[i]->txt_channel_name->GetText() == expected[i].name; })) << i;
        EXPECT_EQ(rows()[i]->txt_current_chat->GetText(), expected[i].last) << i;
        EXPECT_EQ(rows()[i]->noti->IsActive(), expected[i].isNew) << i;
        EXPECT_EQ(rows()[i]->mark->IsActive(), i == 1) << i;
        EXPECT_EQ(rows()[i]->img_logo->IsActive(), i < 2) << i;
        EXPECT_EQ(rows()[i]->imgClanBadge->Owner().IsActive(), i == 2) << i;
        EXPECT_EQ(rows()[i]->pnlAvatar->Owner().IsActive(), i == 3) << i;
    }
    for (const size_t i : {3, 2, 0, 1}) {
        page->tgl_channel->SetOn(true);
        rows()[i]->OnClick();
        EXPECT_EQ(page->txt_channel->GetText(), expected[i].name);
        EXPECT_FALSE(page->tgl_channel->IsOn());
        EXPECT_TRUE(page->chat->pnlChat->IsActive());
        EXPECT_TRUE(Wait([&] { return (Lines().empty() ? "" : Lines().back()) == expected[i].last; })) << i;
        const RecyclingList& list = *page->chat->loopListView;
        if (const Ref<SceneObject> last = list.ShownItem(list.ItemCount() - 1))
            EXPECT_EQ(last->name, i == 3 ? "item_left" : "item_right") << "only Bob's line is on the left";
    }
    page->tgl_channel->SetOn(true);
    EXPECT_FALSE(rows()[3]->noti->IsActive()) << "it was read";
    rows()[3]->OnClick();
    Say("Hello");
    EXPECT_TRUE(See({"Hi!", "Hello"}));
    page->tgl_channel->SetOn(true);
    ASSERT_EQ(rows().size(), std::size(expected));
    EXPECT_EQ(rows()[3]->txt_current_chat->GetText(), "Hello");
}

TEST_F(ChatTest, AWhisperHasADotUntilItIsRead) {
    screen->SetActive(false);
    const Ref<SceneObject> dot = SceneObject::Create("dot");
    dot->Add<BaseNotificationComponent>().typeNoti = NoticeType::WHISPER;
    UINotificationManager::AddChildsNotiComponent(dot);
    EXPECT_FALSE(dot->IsActive());
    EXPECT_EQ(BobSays("Hi!"), 0);
    EXPECT_TRUE(Wait([&] { return dot->IsActive(); }));
    screen->SetActive(true);
    EXPECT_TRUE(dot->IsActive()) << "the world's lines are shown";
    WhisperWithBob();
    EXPECT_FALSE(dot->IsActive());
}

TEST_F(ChatTest, EachLineIsThereOnceAfterTheChatHasReconnected) {
    Say("one");
    EXPECT_TRUE(See({"one"}));
    WhisperWithBob();
    Say("psst");
    EXPECT_TRUE(See({"psst"}));

    const auto reconnect = [&] {
        bool isBack = false;
        const auto note = ServerChatNetwork::Instance().OnLoginServerChatSuccess.Add([&] { isBack = true; });
        ServerChatNetwork::Instance().PlayerMe()->Disconnect();
        EXPECT_TRUE(Wait([&] { return isBack; }));
        ServerChatNetwork::Instance().OnLoginServerChatSuccess.Remove(note);
    };
    reconnect();
    Loop::Run(1);
    EXPECT_TRUE(See({"psst"}));
    screen->SetActive(false);
    reconnect();
    screen->SetActive(true);
    EXPECT_TRUE(See({"psst"}));
    Messages::Send(MessageType::OnChangeChannelChat, UIChatTab::ChannelName{ChatChanel::LANGUAGE, "English"});
    EXPECT_TRUE(See({"one"}));

    DestroyNow(screen);  // as when only the game server's connection was lost
    OpenChat();
    EXPECT_TRUE(See({"one"}));
}

TEST_F(ChatTest, AfterACutTheChatIsBackWithTheGameAndFriendsAreThoseOfNow) {
    const ServerChatNetwork& chat = ServerChatNetwork::Instance();
    for (int drops = 0; drops < 3; ++drops) {
        ASSERT_TRUE(Wait([&] { return chat.PlayerMe() && chat.PlayerMe()->IsValidConnection(); }));
        chat.PlayerMe()->Disconnect();
        ASSERT_TRUE(Wait([&] { return !chat.PlayerMe()->IsValidConnection(); }));
    }
    ASSERT_TRUE(Wait([&] { return chat.IsLost(); })) << "it doesn't come back by itself";
    CutTheConnection();
    const Text me = Me().PlayerId;
    bob->Change([&](StoredPlayer& player) { player.friends[me] = FriendStatus::FRIEND; });
    StoredPlayer& mine = *backend->Game().Players().Find(me);
    backend->Game().Change(mine, [&] { mine.friends[bobsId] = FriendStatus::FRIEND; });
    EXPECT_FALSE(PFFriendManager::IsFriend(bobsId));
    Answer("UI_RETRY");
    EXPECT_TRUE(Wait([&] { return PFFriendManager::IsFriend(bobsId) && !chat.IsLost(); }));
}

TEST_F(ChatTest, ALineThatACutHasSwallowedHoldsUpNoOther) {
    ServerChatNetwork& chat = ServerChatNetwork::Instance();
    Say("one");
    chat.PlayerMe()->Disconnect();
    ASSERT_TRUE(Wait([&] { return !chat.PlayerMe()->IsValidConnection(); }));
    ASSERT_TRUE(Wait([&] { return chat.PlayerMe()->IsValidConnection(); }));
    Say("two");
    EXPECT_TRUE(Wait([&] { return std::ranges::count(Lines(), "two") == 1; }));
}

TEST_F(ChatTest, ComputerPlayersTalkToWhoeverWasThereBeforeThem) {
    EXPECT_EQ(page->chat->loopListView->ItemCount(), 0);
    MakeComputerPlayers();
    EXPECT_TRUE(Wait([&] { return page->chat->loopListView->ItemCount() >= 10; }));
    page->tgl_channel->SetOn(true);
    Loop::Run(0.5);
    EXPECT_EQ(page->channels->GetAllInChildren<UIChannelChatComp>().size(), 2u) << "the world and a language";
}

TEST_F(ChatTest, AClockThatIsSetRightLetsNobodySayEverythingTwice) {
    const DateTime now = UtcTime::Now();
    // Counts the lines at a time of the server. Holds the clock, because a computer player may talk at any
    // second. The server sends everything in order, so all its lines are there once the player's own line has
    // come.
    const auto countAt = [&](int hours) {
        const auto hold = [&] { Clock::SetUtcNow(now.AddSeconds(hours * 3600)); };
        int steps = 0;
        Wait([&] { return hold(), ++steps > 3; });
        Say("Hello");
        EXPECT_TRUE(Wait([&] { return hold(), page->chat->inputField->GetText().empty(); }));
        return page->chat->loopListView->ItemCount();
    };
    MakeComputerPlayers();
    const int heard = countAt(0);
    EXPECT_GE(heard, 11);
    EXPECT_EQ(countAt(-3), heard + 1);
    EXPECT_EQ(countAt(0), heard + 2);
}

TEST_F(ChatTest, LinesInQuickSuccessionAreHeldBack) {
    Say("one");
    page->chat->OnSubmitMessage();
    EXPECT_TRUE(See({"one"}));
    page->chat->inputField->SetText("");
    page->chat->toggle_emote->SetOn(true);
    const auto emotes = page->chat->emoteScrollContent->GetAllInChildren<UIEmoteComp>();
    ASSERT_GT(emotes.size(), 1u);
    for (const int which : {0, 1}) emotes[which]->OnEmoteItemClick();
    EXPECT_TRUE(Wait([&] { return page->chat->loopListView->ItemCount() == 2; }));
    Loop::Run(0.5);
    EXPECT_EQ(page->chat->loopListView->ItemCount(), 2);
    const auto emote = page->chat->loopListView->ShownItem(1)->Get<UIChatComp>();
    EXPECT_TRUE(emote->img_bg_emote->IsActive());
    EXPECT_FALSE(emote->img_bg_content->IsActive());
}

TEST_F(ChatTest, OnlyATextCanBeSent) {
    const SceneObject& button = page->chat->btn_chat->Owner();
    EXPECT_FALSE(button.IsActive());
    EXPECT_TRUE(page->chat->txtNoLines->IsActive());
    Say("  ");
    EXPECT_FALSE(button.IsActive());
    Loop::Run(1);
    page->chat->inputField->SetText("one");
    EXPECT_TRUE(button.IsActive());
    page->chat->OnSubmitMessage();
    EXPECT_TRUE(See({"one"}));
    EXPECT_FALSE(button.IsActive());
    EXPECT_FALSE(page->chat->txtNoLines->IsActive());

    constexpr int kLater = 2 * UtcTime::SECOND_IN_HOUR + 600;
    Clock::SetUtcNow(UtcTime::Now().AddSeconds(kLater));
    for (const bool isShown : {false, true}) screen->SetActive(isShown);
    EXPECT_EQ(page->chat->loopListView->ShownItem(0)->Get<UIChatComp>()->txt_time->GetText(),
              GameUtils::GetStringTimeByTotalSecondsForChat(kLater));
}

}  // namespace
}  // namespace talvenor::backend
