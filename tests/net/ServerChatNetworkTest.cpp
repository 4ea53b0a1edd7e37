/*
 * Runs the chat client against a test server in the same process and checks how it keeps unread
 * lines, reconnects after drops, delays profile updates and behaves with no address. The fixture's
 * constructor answers logins and points the server list at the test server's port. A test then
 * adjusts the answer or the list, calls Start(), and pumps frames with Until() until the expected
 * state shows. Broadcast() and server.last rely on a connected player, so they come after Start().
 */
#include <functional>

#include "model/net/messages/ChatMessages.h"
#include "model/social/ChatMessage.h"
#include "net/Servers.h"
#include "net/accounts/GameServerSuggestion.h"
#include "net/chat/NetChatConfig.h"
#include "net/chat/ServerChatNetwork.h"
#include "support/EngineTest.h"

namespace talvenor {

std::shared_ptr<ChatMessage> Line(Text text, ChatChanel chanel = ChatChanel::GLOBAL, Text room = nullptr) {
    ChatMessage line;
    line.textMessage = text;
    line.chanel = chanel;
    line.roomName = room;
    return std::make_shared<ChatMessage>(line);
}

struct ServerChatNetworkTest : EngineTest {
    TestServer server;
    TitleDataServers servers;
    int logins = 0;
    // Read when a login arrives, so a test that wants a history fills it in before Start().
    ChatLoginResponse answer{.token = "token"};

    ServerChatNetworkTest() {
        server.router.Subscribe<ChatPlayerLoginRequest>(
            [this](ChatPlayerLoginRequest& request, NetPlayer& player) {
                EXPECT_EQ(request.sessionTicket, "ticket");
                EXPECT_TRUE(request.pullHistory);
                ++logins;
                player.Reply(request, answer);
            });
        TitleDataServerChat chat;
        chat.ips = {"", "127.0.0.1"};
        chat.port = server.server.Port();
        servers.Chat = {{"any", std::make_shared<TitleDataServerChat>(chat)}};
        NetChatConfig::Instance().secret = "key";
    }
    ServerChatNetwork& Chat() { return ServerChatNetwork::Instance(); }
    bool Until(auto condition) {
        // Qualified because the member's own name hides the free function.
        return talvenor::Until(
            server, [] { Loop::Frame(0.001); }, condition);
    }
    bool IsLoggedIn() { return Chat().PlayerMe() && Chat().PlayerMe()->IsValidConnection(); }
    void Start() {
        Chat().StartService("me", "ticket", 3, &servers);
        // ASSERT_TRUE returns from the enclosing function, so Start() has to stay void.
        ASSERT_TRUE(Until([&] { return IsLoggedIn(); }));
    }
    void Broadcast(std::shared_ptr<ChatMessage> line) {
        ChatServerSendBroadcastResponse broadcast;
        broadcast.msg = line;
        server.last->Send(broadcast, true);
    }
};

TEST_F(ServerChatNetworkTest, LinesWaitUntilAChatIsOpen) {
    answer.history = {Line("old"), Line("older", ChatChanel::LANGUAGE, "French")};
    Start();
    // One room keeps 100 lines, so the 101st pushes out "0" and leaves "1" in front.
    for (int i = 0; i < 101; ++i) Broadcast(Line(std::to_string(i), ChatChanel::LANGUAGE, "German"));
    Broadcast(Line("end"));
    ServerChatNetwork::Lines global;
    // Fetching lines also takes them, so repeated polls add up without duplicates: "old", "older"
    // and "end" make 3. "older" is marked French but came in a history headed by a global line.
    ASSERT_TRUE(Until([&] {
        for (const auto& line : Chat().GetNotShowMessages(ChatChanel::GLOBAL, nullptr))
            global.push_back(line);
        return global.Count() == 3;
    })) << "a history is filed under its first line's room";
    ServerChatNetwork::Lines german = Chat().GetNotShowMessages(ChatChanel::LANGUAGE, "German");
    ASSERT_EQ(german.Count(), 100);
    EXPECT_EQ(german[0]->textMessage, "1") << "the oldest goes first";
    // A room already read out still gives a list, whereas one that never had lines filed under it
    // gives null.
    EXPECT_FALSE(Chat().GetNotShowMessages(ChatChanel::LANGUAGE, "German").IsNull());
    EXPECT_TRUE(Chat().GetNotShowMessages(ChatChanel::LANGUAGE, "French").IsNull());

    const Ref<SceneObject> page = SceneObject::Create("page");
    Chat().OnReceiveBroadcastChat.Add(page, [](const std::shared_ptr<ChatMessage>&) {});
    // The handler goes with its owner, so the next line has to wait as if no chat were open.
    DestroyNow(page);
    Broadcast(Line("nobody reads it yet"));
    ASSERT_TRUE(Until([&] { return !Chat().GetNotShowMessages(ChatChanel::GLOBAL, nullptr).empty(); }));

    Text shown;
    Chat().OnReceiveBroadcastChat.Add(
        [&](const std::shared_ptr<ChatMessage>& line) { shown = line->textMessage; });
    Broadcast(Line("hello"));
    ASSERT_TRUE(Until([&] { return shown == "hello"; }));
    EXPECT_TRUE(Chat().GetNotShowMessages(ChatChanel::GLOBAL, nullptr).empty());
}

TEST_F(ServerChatNetworkTest, ComesBackTwiceAndThenOnlyWithThePlayer) {
    Start();
    const std::function<void()> ways[] = {[this] { Chat().TryAgain(); },
                                          [] {
                                              NetChatConfig::Instance().OnApplicationFocusOrUnPause(false);
                                              NetChatConfig::Instance().OnApplicationFocusOrUnPause(true);
                                          }};
    for (const auto& comeBack : ways) {
        // Start() or the previous pass left one live session; counting it as 1, two drops lead to
        // 2 and 3, and comeBack() to 4.
        logins = 1;
        for (int drops = 1; drops <= 2; ++drops) {
            server.last->Disconnect();
            // Just after a drop IsLoggedIn() may still reflect the old connection; the count
            // proves a new login.
            ASSERT_TRUE(Until([&] { return logins == drops + 1 && IsLoggedIn(); }));
        }
        server.last->Disconnect();
        ASSERT_TRUE(Until([&] { return !IsLoggedIn(); }));
        int frames = 0;
        // Only passes frames, giving an unwanted third reconnect time to show up in logins.
        Until([&] { return ++frames > 200; });
        EXPECT_EQ(logins, 3);
        EXPECT_TRUE(Chat().IsLost());
        comeBack();
        ASSERT_TRUE(Until([&] { return logins == 4 && IsLoggedIn(); }));
        EXPECT_FALSE(Chat().IsLost());
    }
}

TEST_F(ServerChatNetworkTest, TellsOfANewProfileWhenItIsTime) {
    int updates = 0;
    server.router.Subscribe<ChatPlayerUpdateProfileMessage>(
        [&](ChatPlayerUpdateProfileMessage&, NetPlayer&) { ++updates; });
    Start();
    Chat().SendUpdateProfileMessage(2);
    // The undelayed update arrives first and must not cancel the one still waiting.
    Chat().SendUpdateProfileMessage(0);
    ASSERT_TRUE(Until([&] { return updates == 1; }));
    Loop::Run(2.1);
    EXPECT_TRUE(Until([&] { return updates == 2; }));
}

TEST_F(ServerChatNetworkTest, WithoutAnAddressItGivesUp) {
    servers.Chat = {{"any", std::make_shared<TitleDataServerChat>()}};
    Chat().StartService("me", "ticket", 3, &servers);
    // Started means asked to run, not connected: it holds without an address until StopService().
    EXPECT_TRUE(Chat().IsStarted());
    EXPECT_FALSE(Chat().SendMessage(ChatPlayerUpdateProfileMessage{}));
    Chat().StopService();
    EXPECT_FALSE(Chat().IsStarted());
}

}  // namespace talvenor
