/*
 * Runs a realtime client against servers in the same process and checks the exact bytes and
 * callbacks of connecting, requests, messages, datagrams and pings. Two servers play the API and
 * the battle side, and plain sockets stand for peers that speak bare datagrams. Tests drive both
 * ends through Until or the loop before they check an effect. Packets begin with a two-byte
 * header, numbers after it take four bytes, and texts carry a four-byte length, all with the low
 * byte first.
 */
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/core/Messages.h"
#include "engine/io/Settings.h"
#include "engine/text/Translate.h"
#include "foundation/SessionReset.h"
#include "net/NetSignals.h"
#include "net/Servers.h"
#include "spare/realtime/NetworkConnectionHelper.h"
#include "spare/realtime/ZKNetClient.h"
#include "spare/realtime/ZKRoomManager.h"
#include "support/EngineTest.h"
#include "support/TestAccounts.h"
#include "support/WebServer.h"

namespace talvenor {

using namespace std::string_literals;

/// A realtime server. When a client connects, it only shows the key.
struct RealtimeServer : NetListener {
    std::vector<std::string> packets;
    std::shared_ptr<NetPeer> last;
    int connects = 0;
    NetServer server{*this};

    // Port 0 lets the system pick a free port, which the fixture asks for afterwards.
    explicit RealtimeServer(const std::string& key) { server.Start("127.0.0.1", 0, key); }
    template <class... Body>
    void Send(MessageHeader header, Body... numbers) {
        // Needs a connected client, since last is null before the first connection and after the
        // end of one.
        FrameWriter writer;
        writer.PutInt16(static_cast<int16_t>(header));
        (writer.PutInt32(static_cast<int>(numbers)), ...);
        last->Send(writer.Bytes());
        last->Flush();
    }
    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override { last = peer, ++connects; }
    void OnPeerMessage(const std::shared_ptr<NetPeer>&, FrameReader& frame) override {
        std::string bytes;
        while (frame.AvailableBytes() >= 2) {
            // Each number is split back into its bytes, low byte first, so packets holds the bytes
            // as they were sent.
            int16_t two = frame.GetInt16();
            bytes += {static_cast<char>(two), static_cast<char>(two >> 8)};
        }
        packets.push_back(bytes);
    }
    void OnPeerDisconnected(const std::shared_ptr<NetPeer>&, const DisconnectInfo&) override {
        last = nullptr;
    }
};

/// A socket without a connection, on the loopback address.
struct PlainSocket {
    int fd = socket(AF_INET, SOCK_DGRAM, 0);
    sockaddr_in own{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}}, sender{};
    socklen_t size = sizeof own;

    explicit PlainSocket(int port = 0) {
        own.sin_port = htons(port);
        EXPECT_EQ(bind(fd, reinterpret_cast<sockaddr*>(&own), size), 0);
        // With port 0 the system has chosen one; this fetches it for Address.
        getsockname(fd, reinterpret_cast<sockaddr*>(&own), &size);
    }
    ~PlainSocket() { close(fd); }
    std::string Address() const { return "127.0.0.1:" + std::to_string(ntohs(own.sin_port)); }
    std::string Receive() {
        char bytes[1000];
        // Gives up after five seconds, so a missing packet yields an empty text and not a hang.
        timeval patience{5, 0};
        setsockopt(fd, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        // Also notes the sender, to whom a test can reply afterwards.
        ssize_t count = recvfrom(fd, bytes, sizeof bytes, 0, reinterpret_cast<sockaddr*>(&sender), &size);
        return {bytes, static_cast<size_t>(std::max<ssize_t>(count, 0))};
    }
    void Send(const std::string& bytes, const sockaddr_in& to) const {
        sendto(fd, bytes.data(), bytes.size(), 0, reinterpret_cast<const sockaddr*>(&to), sizeof to);
    }
};

struct NumberRequest : ZKUBaseRequest {
    NumberRequest() : ZKUBaseRequest(RequestType::TEST) {}
    void Write(FrameWriter& body) const override { body.PutInt32(5); }
};
struct NumberResponse : ZKUBaseReceiveResponse {
    using ZKUBaseReceiveResponse::ZKUBaseReceiveResponse;
    int number = 0;
    void Read(FrameReader& body) override {
        number = body.GetInt32();
        // Read but not kept, so an answer without this second number breaks off after number is
        // set.
        body.GetInt32();
    }
};
struct NumberMessage : ZKUBaseMessageReceiver {
    // Handlers are registered by type and not as objects, so what they get is gathered in a static
    // list, which the fixture clears for each test.
    static inline std::vector<int> received;
    int number = 0;
    void Read(FrameReader& body) override { number = body.GetInt32(); }
    void Process() override { received.push_back(number); }
};

struct ZKNetClientTest : EngineTest {
    TestAccounts accounts;
    // The s suffix keeps the zero bytes; a plain literal would end at the first one. The keys are
    // texts with their lengths: P, T and K with a final 1 for the API server, S and P for the
    // battle server.
    RealtimeServer api{"\1\0\0\0P\1\0\0\0T\1\0\0\0K\1"s}, battle{"\1\0\0\0S\1\0\0\0P"s};
    // The comma expression stores the setting before the client is added.
    ZKNetClient& client =
        (Settings::Set("realtime.secret", "K"), SceneObject::Create("Network")->Add<ZKNetClient>());
    std::vector<std::pair<ErrorCode, int>> answers;
    Object listener;

    ZKNetClientTest() {
        PlayFabClient::LogIn({.SessionTicket = "T"});
        client.PlayFabId = "P";
        client.SessionTicket = "T";
        client.host = "127.0.0.1";
        client.port = api.server.Port();
        NumberMessage::received.clear();
    }

    bool Until(auto condition) {
        // Qualified because this member hides the free function of the same name. That one is
        // given the API server, so the battle server and the loop are moved on in the step below.
        return talvenor::Until(
            api,
            [&] {
                battle.server.Update();
                Loop::Frame(0.001);
            },
            condition);
    }
    void Connect() {
        client.ConnectServerAPI(true);
        // Both ends have to be ready: the client may be through before the server has noted its
        // peer, and Send needs last.
        ASSERT_TRUE(Until([&] { return client.IsConnectedServerAPI() && !client.Connecting && api.last; }));
    }
    // The default limit is long enough to keep time-outs away from tests that are not about them.
    void Ask(float timeOut = 100) {
        client.Request<NumberResponse>(
            std::make_shared<NumberRequest>(),
            [&](NumberResponse& r, const ZKURequestUnit&) {
                answers.push_back({r.ErrorCode, r.number});
            },
            timeOut);
    }
};

TEST_F(ZKNetClientTest, RequestsAreAnsweredOnce) {
    Connect();
    Ask();
    Ask();  // ignored: only one request of a kind at a time
    ASSERT_TRUE(Until([&] { return !api.packets.empty(); }));
    // 0x03E9 is the header, 0x0A the request type and 5 the body; the ignored request leaves no
    // packet.
    EXPECT_EQ(api.packets, std::vector{"\xE9\3\x0A\0\0\0\5\0\0\0"s});
    api.Send(MessageHeader::OnRequestResponse, RequestType::TEST, ErrorCode::OK, 8, 0);
    api.Send(MessageHeader::OnRequestResponse, RequestType::TEST, ErrorCode::OK, 9, 0);
    // Once this message is there, both answers are, too. The second one must not answer the next request.
    client.AddMessageServerHandler<NumberMessage>(MessageFromServerAPI::SYNC_VC_GEM);
    api.Send(MessageHeader::OnServerEmit, MessageFromServerAPI::SYNC_VC_GEM, 60);
    ASSERT_TRUE(Until([&] { return !NumberMessage::received.empty(); }));

    Ask();
    // No body follows the error code, so number stays 0.
    api.Send(MessageHeader::OnRequestResponse, RequestType::TEST, ErrorCode::ROOM_FULL);
    ASSERT_TRUE(Until([&] { return answers.size() == 2; }));
    Ask();
    api.Send(MessageHeader::OnRequestResponse, RequestType::TEST, ErrorCode::OK, 7);
    ASSERT_TRUE(Until([&] { return answers.size() == 3; }));
    EXPECT_EQ(answers, (std::vector<std::pair<ErrorCode, int>>{
                           {ErrorCode::OK, 8}, {ErrorCode::ROOM_FULL, 0}, {ErrorCode::OK, 7}}))
        << "the last one is cut off, and what there is of it arrives";
}

TEST_F(ZKNetClientTest, RequestsRunOutOfTimeOnce) {
    Connect();
    Ask(0.5f);
    // 0.4 is within the limit of 0.5, and the next frame makes it 0.6, yet the callback runs only
    // one frame after that.
    Loop::Frame(0.4);
    Loop::Frame(0.2);
    EXPECT_TRUE(answers.empty());
    Loop::Frame(0.001);
    std::pair late(ErrorCode::REQUEST_TIME_OUT, 0);
    EXPECT_EQ(answers, std::vector{late});

    // The answer comes in the frame in which the time is over.
    Ask(0.5f);
    Loop::Frame(0.6);
    api.Send(MessageHeader::OnRequestResponse, RequestType::TEST, ErrorCode::OK, 8, 0);
    // The packet travels in real time, which the loop's own time does not cover.
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    Loop::Run(0.1);
    // One more than before: the time-out or the answer may count, but not both.
    EXPECT_EQ(answers.size(), 2u);

    Ask(0.5f);
    EXPECT_TRUE(client.IsProcessingRequest(RequestType::TEST));
    EXPECT_TRUE(client.CancelRequest(RequestType::TEST));
    // Runs past the limit of 0.5, so a cancelled request must not bring a time-out either.
    Loop::Run(1);
    EXPECT_EQ(answers.size(), 2u);
}

TEST_F(ZKNetClientTest, TellsServersApart) {
    std::vector<int> fromBattle;
    client.OnReceiveBattleMessage.Add([&](FrameReader& packet) { fromBattle.push_back(packet.GetInt32()); });
    client.AddMessageServerHandler<NumberMessage>(MessageFromServerAPI::SYNC_VC_GEM);
    int apis = 0, all = 0;
    client.OnConnected.Add([&](const auto&) { ++all; });
    client.OnConnectedAPI.Add([&](const auto&) { ++apis; });

    // The spaces around the address must not matter. The key carries S before P, the reverse of
    // the arguments.
    client.ConnectHost(" 127.0.0.1 ", battle.server.Port(), "P", "S");
    ASSERT_TRUE(Until([&] { return all && battle.last; }));
    EXPECT_EQ(apis, 0) << "being the first does not make it the API server";
    Connect();
    EXPECT_EQ(apis, 1);
    // A battle packet is handed over with its header already read, so the first number the
    // listener gets is 70.
    battle.Send(MessageHeader::OnServerEmit, 70);
    // No handler is registered for this message; it must not reach the one for SYNC_VC_GEM, which
    // would then record 50.
    api.Send(MessageHeader::OnServerEmit, MessageFromServerAPI::SYNC_VC_GOLD, 50);
    api.Send(MessageHeader::OnServerEmit, MessageFromServerAPI::SYNC_VC_GEM, 60);
    ASSERT_TRUE(Until([&] { return !fromBattle.empty() && !NumberMessage::received.empty(); }));
    EXPECT_EQ(fromBattle, std::vector{70});
    EXPECT_EQ(NumberMessage::received, std::vector{60});
}

TEST_F(ZKNetClientTest, SendsMessages) {
    Connect();
    client.SendMessageNetwork(MsgEndGame(7));
    ASSERT_TRUE(Until([&] { return !api.packets.empty(); }));
    // The server of this test reads two bytes at a time and so misses the last one.
    EXPECT_EQ(api.packets[0], "\xEB\3\x34\x4E\0\0\1\0\0\0P\7\0\0"s);

    auto body = [](const ZKUBaseMessageSender& message) {
        FrameWriter writer;
        message.Write(writer);
        return std::string(writer.Bytes().begin(), writer.Bytes().end());
    };
    // A null list writes nothing, an empty one a two-byte count of 0, and a filled one its count
    // and then four bytes per number.
    EXPECT_EQ(body(MsgUserQuitGame(7, "P", nullptr)), "\7\0\0\0\1\0\0\0P"s);
    EXPECT_EQ(body(MsgUserQuitGame(7, "P", kEmpty)), "\7\0\0\0\1\0\0\0P\0\0"s);
    EXPECT_EQ(body(MsgUserQuitGame(7, "P", {3})), "\7\0\0\0\1\0\0\0P\1\0\3\0\0\0"s);
}

TEST_F(ZKNetClientTest, AsksByDatagramWhenTheConnectionHasEnded) {
    Connect();
    std::vector<Text> notices;
    Messages::Of(MessageType::OnPeerDisconnected).Add(Ref(&listener), [&](const Text& why) {
        notices.push_back(why);
    });
    DisconnectInfo told;
    client.OnDisconnectedAPI.Add([&](const DisconnectInfo& info) { told = info; });
    // Kept because the plain socket below takes over this very port once the server has stopped.
    int port = api.server.Port();
    api.server.Stop();
    ASSERT_TRUE(Until([&] { return !notices.empty(); }));
    EXPECT_EQ(notices, std::vector<Text>{Translate("UI_NETWORK_ERROR")});
    EXPECT_EQ(told.SocketErrorCode, 10057);

    PlainSocket server(port), stranger;
    Ask();
    // No frame runs between Ask and this, so the datagram has to leave without the loop. Unlike
    // the packet on a connection, it also names the player, P.
    EXPECT_EQ(server.Receive(), "\xD1\7\x0A\0\0\0\1\0\0\0P\5\0\0\0"s);
    // Well formed and sent first, but from another port; if it were accepted, the number would be
    // 1.
    stranger.Send("\xD1\7\x0A\0\0\0\0\0\0\0\1\0\0\0\0\0\0\0"s, server.sender);
    server.Send("\xD1\7\x0A\0\0\0\0\0\0\0\2\0\0\0\0\0\0\0"s, server.sender);
    ASSERT_TRUE(Until([&] { return !answers.empty(); }));
    EXPECT_EQ(answers[0].second, 2) << "only the API server may answer";
}

TEST_F(ZKNetClientTest, LastWordsCanAskForSilence) {
    Connect();
    int told = 0;
    client.OnDisconnected.Add([&](const auto&, const DisconnectInfo&) { ++told; });
    uint8_t words[] = {'E'};
    // With the byte E as parting words, the connection ends without the OnDisconnected signal.
    api.last->Disconnect(words);
    ASSERT_TRUE(Until([&] { return !client.IsConnectedServerAPI(); }));
    Loop::Run(0.1);
    EXPECT_EQ(told, 0);
}

TEST_F(ZKNetClientTest, Pings) {
    std::vector<bool> pongs;
    client.OnReceivedPingPong.Add([&](bool isReachable) { pongs.push_back(isReachable); });
    PlainSocket server;
    client.PingPong(server.Address());
    EXPECT_EQ(server.Receive(), "\xEC\3"s);
    server.Send("\xEC\3"s, server.sender);
    ASSERT_TRUE(Until([&] { return !pongs.empty(); }));
    client.PingPong(server.Address());
    // Nobody replies this time, so false has to come within 2.1 seconds.
    Loop::Run(2.1);
    EXPECT_EQ(pongs, (std::vector{true, false}));
    EXPECT_FALSE(client.InitializedNetwork()) << "a ping is no attempt to connect";
}

TEST_F(ZKNetClientTest, ResetsTheSession) {
    Connect();
    int reset = 0;
    OnSessionReset().Add(Ref(&listener), [&] { ++reset; });
    ZKRoomManager::Instance().JoinRoom(std::make_shared<ZKRoom>(7));
    // Still open when the session ends. It must vanish without a callback, even though its limit
    // of 0.1 passes in the run below.
    Ask(0.1f);
    client.ManualDisconnect();
    EXPECT_TRUE(Until([&] { return !api.last; }));
    Loop::Run(1);
    EXPECT_TRUE(answers.empty());
    EXPECT_FALSE(PlayFabClient::IsLoggedIn());
    EXPECT_FALSE(ZKRoomManager::Instance().IsOnAnyRoom());
    EXPECT_EQ(reset, 1);

    // The disconnect has logged the player out, so the login is repeated before the client
    // connects again.
    PlayFabClient::LogIn({.SessionTicket = "T"});
    Connect();
}

TEST_F(ZKNetClientTest, TheHelperTriesAgainAndThenLooksForTheInternet) {
    WebServer internet([](const std::string& request) {
        return WebServer::Reply(request.starts_with("GET /there") ? 200 : 404, "");
    });
    auto& helper = client.Owner().Add<NetworkConnectionHelper>();
    std::vector<std::string> notices;
    for (Signal<> notice : {MessageType::OnNetworkNotReached, MessageType::OnNetworkNotAvailable})
        Messages::Of(notice).Add(Ref(&listener), [&, notice] { notices.emplace_back(notice.name); });

    // Lacks the final byte 1, which the key has when ConnectServerAPI is called with true.
    std::string key = "\1\0\0\0P\1\0\0\0T\1\0\0\0K"s;  // nobody logs in this time
    RealtimeServer second(key);
    client.host = "";  // leads nowhere, at once
    client.ConnectServerAPI(false);
    Loop::Run(1);
    EXPECT_EQ(notices, std::vector<std::string>{"OnNetworkNotAvailable"}) << "there is no page to try";

    auto connect = [&] {
        client.host = "127.0.0.1";
        client.port = second.server.Port();
        client.ConnectServerAPI(false);
        return talvenor::Until(
            second, [] { Loop::Frame(0.001); }, [&] { return client.IsConnectedServerAPI() && second.last; });
    };
    ASSERT_TRUE(connect());
    second.last->Disconnect();
    // The first connection was asked for by the test; the second has to come without any call from
    // it.
    ASSERT_TRUE(talvenor::Until(
        second, [] { Loop::Frame(0.001); }, [&] { return second.connects == 2; }))
        << "it comes back by itself";

    client.host = "";
    // The server is out of reach now, but the second page answers. One good page is enough to
    // report OnNetworkNotReached instead of OnNetworkNotAvailable.
    helper.pingHosts = {internet.Url("/gone"), internet.Url("/there")};
    second.last->Disconnect();
    ASSERT_TRUE(talvenor::Until(
        second, [] { Loop::Frame(0.01); }, [&] { return notices.size() == 2; }));
    EXPECT_EQ(notices[1], "OnNetworkNotReached");
}

}  // namespace talvenor
