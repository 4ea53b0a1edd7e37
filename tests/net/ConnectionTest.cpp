#include <arpa/inet.h>
#include <enet/enet.h>
#include <sys/socket.h>
#include <unistd.h>

#include "model/net/KickReason.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/transport/NetEvents.h"
#include "net/Relay.h"
#include "net/Servers.h"
#include "net/transport/NetClient.h"
#include "net/transport/TimeOutChecker.h"
#include "support/EngineTest.h"

namespace talvenor {

struct TestClient : ClientReceiveNetDataHandler {
    NetRouter<NetPlayer> router{"test client"};
    std::shared_ptr<NetPlayer> player;
    std::vector<DisconnectInfo> ends;
    NetClient client{"test", *this};

    void Perform(NetClient&, const std::shared_ptr<NetPeer>&, FrameReader& frame) override {
        router.ReadAllPackets(frame, *player);
    }
    void OnConnectFail(NetClient&, const std::shared_ptr<NetPeer>&, const DisconnectInfo& info) override {
        ends.push_back(info);
    }
    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override {
        player = std::make_shared<NetPlayer>("me", peer);
    }
    void OnTimeRequestTimeOut(const RequestTimeOut&) override {}
};

/// Each test runs over both transports.
struct Connection : testing::TestWithParam<bool> {
    TestServer server;
    TestClient me;

    bool Start() {
        return GetParam() ? me.client.StartTCP("127.0.0.1", server.server.Port())
                          : me.client.StartUDP("127.0.0.1", server.server.Port(), "key");
    }
    bool Until(auto condition) {
        return talvenor::Until(
            server, [&] { me.client.Update(); }, condition);
    }
    void Connect() {
        ASSERT_TRUE(Start());
        ASSERT_TRUE(Until([&] { return me.player && server.last; }));
    }
};
INSTANTIATE_TEST_SUITE_P(Over, Connection, testing::Bool(),
                         [](const auto& info) { return info.param ? "TCP" : "UDP"; });

TEST_P(Connection, RequestsAreAnsweredAndCarryTheToken) {
    std::vector<std::string> tokens;
    server.router.Subscribe<TestRequest>([&](TestRequest& request, NetPlayer& player) {
        tokens.push_back(request.Header.Token);
        if (request.msg == "bad")
            player.Refuse(request, 7);
        else
            player.Reply(request, TestResponse{.msg = request.msg});
    });
    server.router.SubscribeUnknown(
        [](const RequestHeader& header, NetPlayer& player) { player.Refuse(header, 1); });
    Connect();

    std::string order;
    auto ask = [&](auto request) {
        using Answer = typename decltype(request)::Answer;
        me.router.SendRequest(*me.player, request,
                              {.response = [&](Answer&, NetPlayer&) { order += 'r'; },
                               .success = [&](Answer&, NetPlayer&) { order += 's'; },
                               .error = [&](Answer&, int error) { order += std::to_string(error); },
                               .finally = [&](Answer&, NetPlayer&) { order += 'f'; }});
    };
    ask(TestRequest{.msg = std::string(30000, 'x')});  // far more than a datagram holds
    me.player->Token = "secret";
    ask(TestRequest{.msg = "bad"});
    ask(HelloRequest{});
    ASSERT_TRUE(Until([&] { return order.size() >= 9; }));
    EXPECT_EQ(order, "rsfr7fr1f");
    EXPECT_EQ(tokens, (std::vector<std::string>{"", "secret"}));
}

TEST_P(Connection, TheServerPushes) {
    Connect();
    Text received;
    me.router.Subscribe<TestRequest>([&](TestRequest& push, NetPlayer&) { received = push.msg; });
    server.last->Send(TestRequest{.msg = "news"}, true);
    EXPECT_TRUE(Until([&] { return received == "news"; }));
}

TEST_P(Connection, EndsAtBothEndsAndStartsAnew) {
    Connect();
    server.last->Kick(KickReason::REASON_FORCE_UPDATE);
    ASSERT_TRUE(Until([&] { return !me.ends.empty() && server.players.empty(); }));
    EXPECT_EQ(me.ends[0].Reason, DisconnectReason::RemoteConnectionClose);
    EXPECT_FALSE(me.player->IsConnected());
    if (!GetParam()) {
        KickReason why;
        FrameReader(me.ends[0].AdditionalData).GetBody(TypeOf<KickReason>::value, &why);
        EXPECT_EQ(why.reason, KickReason::REASON_FORCE_UPDATE);
    }

    EXPECT_FALSE(Start()) << "the old connection has to be stopped first";
    me.client.Stop();
    me.player = nullptr;
    Connect();
    me.client.Stop();
    EXPECT_TRUE(Until([&] { return server.players.empty(); }));
}

TEST_P(Connection, DestroyedInTheMiddleItLeavesNothingBehind) {
    std::weak_ptr<NetPeer> peer;
    {
        TestClient hasty;
        ASSERT_TRUE(GetParam() ? hasty.client.StartTCP("127.0.0.1", server.server.Port())
                               : hasty.client.StartUDP("127.0.0.1", server.server.Port(), "key"));
        peer = hasty.client.Peer();
        ASSERT_TRUE(Until([&] { return server.last && peer.lock()->IsConnected(); }));
    }
    EXPECT_TRUE(peer.expired()) << "an event that nobody took held the connection";
}

TEST_P(Connection, NamesAreLookedUpWhileTheGameGoesOn) {
    auto start = [&](const char* host) {
        const int port = server.server.Port();
        return GetParam() ? me.client.StartTCP(host, port) : me.client.StartUDP(host, port, "key");
    };
    ASSERT_TRUE(start("no..host"));
    ASSERT_TRUE(Until([&] { return !me.ends.empty(); }));
    EXPECT_EQ(me.ends[0].Reason, DisconnectReason::HostUnreachable);
    me.client.Stop();
    ASSERT_TRUE(start("localhost"));
    EXPECT_TRUE(Until([&] { return me.player != nullptr; }));
}

TEST_P(Connection, ASlowReaderHoldsBackTheSender) {
    Connect();
    int read = 0;
    server.router.Subscribe<TestRequest>(
        [&](TestRequest& request, NetPlayer&) { read += request.msg == std::to_string(read); });
    constexpr int kAll = 75'000;
    for (int i = 0; i < kAll; ++i) me.player->Send(TestRequest{.msg = std::to_string(i)});
    const NetPeer& sender = *server.last->Peer();
    for (int i = 0; i < 1000 && !sender.IsFull(); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_TRUE(sender.IsFull());
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    EXPECT_LT(sender.Unread(), NetPeer::kMaxUnread * 5 / 4);
    for (int i = 0; i < 6 && read < kAll; ++i) Until([&] { return read == kAll; });
    EXPECT_EQ(read, kAll);
}

struct UdpConnection : Connection {};
INSTANTIATE_TEST_SUITE_P(Over, UdpConnection, testing::Values(false), [](const auto&) { return "UDP"; });

TEST_P(UdpConnection, NeedsTheKeyAndAServer) {
    me.client.StartUDP("127.0.0.1", server.server.Port(), "another key");
    ASSERT_TRUE(Until([&] { return me.ends.size() == 1; }));
    EXPECT_EQ(me.ends[0].Reason, DisconnectReason::ConnectionRejected);
    EXPECT_EQ(server.connects, 0);
    me.client.Stop();

    int port = server.server.Port();
    server.server.Stop();
    me.client.Params.ReconnectDelay = std::chrono::milliseconds(10);
    me.client.StartUDP("127.0.0.1", port, "key");
    ASSERT_TRUE(Until([&] { return me.ends.size() == 2; }));
    EXPECT_EQ(me.ends[1].Reason, DisconnectReason::ConnectionFailed);
    me.client.Stop();
    EXPECT_ANY_THROW(me.client.StartUDP("", port, "key"));
}

TEST_P(UdpConnection, SilenceEndsIt) {
    Relay net(server.server.Port());
    me.client.Params.DisconnectTimeout = std::chrono::milliseconds(300);
    me.client.Params.PingInterval = std::chrono::milliseconds(50);
    me.client.StartUDP("127.0.0.1", net.Port(), "key");
    for (int i = 0; i < 2; ++i) {
        const auto later = std::chrono::steady_clock::now() + std::chrono::milliseconds(600);
        Until([&] { return std::chrono::steady_clock::now() > later; });
        ASSERT_TRUE(me.player && me.player->IsConnected()) << "pings keep it up";
        enet_time_set(enet_time_get() + 3'600'000);  // as when somebody sets the device's clock
    }
    net.isCut = true;
    ASSERT_TRUE(Until([&] { return !me.ends.empty(); }));
    EXPECT_EQ(me.ends[0].Reason, DisconnectReason::Timeout);
}

TEST_P(UdpConnection, HoldsOutAsLongAsItIsTold) {
    Relay net(server.server.Port());
    me.client.StartUDP("127.0.0.1", net.Port(), "key");
    ASSERT_TRUE(Until([&] { return me.player != nullptr; }));
    net.isCut = true;
    me.player->Send(TestRequest{}, true);
    std::this_thread::sleep_for(std::chrono::milliseconds(6000));
    me.client.Update();
    EXPECT_TRUE(me.player->IsConnected()) << "after 6 of 10 seconds";
    net.isCut = false;
    int heard = 0;
    server.router.Subscribe<TestRequest>([&](TestRequest&, NetPlayer&) { ++heard; });
    EXPECT_TRUE(Until([&] { return heard > 0; }));
    const auto later = std::chrono::steady_clock::now() + std::chrono::seconds(1);
    Until([&] { return std::chrono::steady_clock::now() > later; });
    EXPECT_EQ(heard, 1);
}

TEST_P(UdpConnection, LostPacketsAreRepeated) {
    server.router.Subscribe<TestRequest>(
        [](TestRequest& request, NetPlayer& player) { player.Reply(request, TestResponse{}); });
    Relay net(server.server.Port());
    me.client.Params.ReconnectDelay = std::chrono::milliseconds(20);
    me.client.Params.MaxConnectAttempts = 100;
    me.client.StartUDP("127.0.0.1", net.Port(), "key");
    ASSERT_TRUE(Until([&] { return me.player != nullptr; }));
    int answers = 0;
    auto ask = [&] {
        TestRequest request;
        me.router.SendRequest(*me.player, request,
                              {.success = [&](TestResponse&, NetPlayer&) { ++answers; }});
    };
    for (int i = 1; i <= 50; ++i) {  // until it knows how fast the connection is
        ask();
        ASSERT_TRUE(Until([&] { return answers == i; }));
    }
    net.isCut = true;
    ask();
    std::this_thread::sleep_for(std::chrono::milliseconds(800));
    EXPECT_GT(net.lost, 2);
    net.isCut = false;
    EXPECT_TRUE(Until([&] { return answers == 51; }));
}

TEST_P(UdpConnection, LosesNothingOnABadLine) {
    std::vector<std::string> read;
    server.router.Subscribe<TestRequest>(
        [&](TestRequest& request, NetPlayer&) { read.push_back(request.msg.substr(0, 2)); });
    Relay net(server.server.Port());
    me.client.Params.ReconnectDelay = std::chrono::milliseconds(50);
    me.client.Params.MaxConnectAttempts = 100;
    me.client.StartUDP("127.0.0.1", net.Port(), "key");
    ASSERT_TRUE(Until([&] { return me.player != nullptr; }));
    net.loss = 10;
    std::vector<std::string> sent;
    for (int i = 10; i < 60; ++i) {  // some fit into a datagram, some don't
        sent.push_back(std::to_string(i));
        me.player->Send(TestRequest{.msg = sent.back() + std::string(i % 5 ? 10 : 3000, ' ')}, true);
    }
    for (int i = 0; i < 4 && read.size() < sent.size(); ++i)
        Until([&] { return read.size() >= sent.size(); });
    EXPECT_EQ(read, sent);
}

TEST_P(UdpConnection, TheLargestAllowedMessageArrives) {
    bool hasLastCome = false;
    server.router.Subscribe<TestRequest>(
        [&](TestRequest& request, NetPlayer&) { hasLastCome = request.msg == "the last"; });
    me.client.Params.MaxMessageSize = 1000;
    Connect();
    // The longest are refused. If one of the others got lost, all after it would wait for it.
    for (int length = 900; length <= 1000; ++length)
        me.player->Send(TestRequest{.msg = std::string(length, ' ')});
    me.player->Send(TestRequest{.msg = "the last"});
    EXPECT_TRUE(Until([&] { return hasLastCome; }));
}

TEST_P(UdpConnection, PacketsOfStrangersAreIgnored) {
    Connect();
    const std::string own = server.last->Peer()->Address();
    server.last->Disconnect();
    ASSERT_TRUE(Until([&] { return !me.ends.empty(); }));
    const std::shared_ptr<NetPlayer> before = me.player;
    TestClient stranger;
    stranger.client.Params.ReconnectDelay = std::chrono::milliseconds(30);
    stranger.client.StartUDP("127.0.0.1", std::stoi(own.substr(own.find(':') + 1)), "key");
    ASSERT_TRUE(Until([&] {
        stranger.client.Update();
        return !stranger.ends.empty() || me.player != before;
    }));
    EXPECT_EQ(me.player, before);
}

TEST_P(UdpConnection, APeerWithoutAcknowledgementsIsDisconnected) {
    constexpr size_t kChannels = 2;
    ENetAddress to{.port = static_cast<enet_uint16>(server.server.Port())};
    enet_address_set_host_ip(&to, "127.0.0.1");
    ENetHost* host = enet_host_create(nullptr, 1, kChannels, 0, 0);
    enet_host_connect(host, &to, kChannels, 0);
    const auto until = [&](auto condition) {
        const auto listen = [&] {
            ENetEvent event;
            while (enet_host_service(host, &event, 0) > 0) {
                if (event.type == ENET_EVENT_TYPE_RECEIVE) enet_packet_destroy(event.packet);
                const std::string_view proof("\0key", 4);
                if (event.type == ENET_EVENT_TYPE_CONNECT)
                    enet_peer_send(event.peer, 1,
                                   enet_packet_create(proof.data(), proof.size(), ENET_PACKET_FLAG_RELIABLE));
            }
        };
        return talvenor::Until(server, listen, condition);
    };
    ASSERT_TRUE(until([&] { return server.last != nullptr; }));
    for (int i = 0; i < 9; ++i) server.last->Peer()->Send(std::vector<uint8_t>(1 << 20));
    EXPECT_TRUE(until([&] { return server.players.empty(); }));
    enet_host_destroy(host);
}

TEST(NetEvents, ABusySenderDoesNotBlockOthers) {
    struct Peer : NetPeer {
        void Send(std::span<const uint8_t>) override {}
        void Disconnect(std::span<const uint8_t>) override {}
        bool IsConnected() const override { return true; }
        std::string Address() const override { return ""; }
    };
    struct Listener : NetListener {
        std::vector<std::shared_ptr<NetPeer>> heard;
        void OnPeerConnected(const std::shared_ptr<NetPeer>&) override {}
        void OnPeerMessage(const std::shared_ptr<NetPeer>& peer, FrameReader&) override {
            heard.push_back(peer);
        }
        void OnPeerDisconnected(const std::shared_ptr<NetPeer>&, const DisconnectInfo&) override {}
    } listener;
    const std::shared_ptr<NetPeer> busy = std::make_shared<Peer>(), other = std::make_shared<Peer>();
    NetEvents events;
    for (int i = 0; i < 100; ++i) events.Add({NetEvents::Kind::Message, busy});
    events.Add({NetEvents::Kind::Message, other});
    EXPECT_TRUE(events.Deliver(listener, 3));
    EXPECT_EQ(listener.heard, (std::vector{busy, other, busy}));
    EXPECT_FALSE(events.Deliver(listener, 1000));
    EXPECT_EQ(listener.heard.size(), 101u);
}

TEST(TcpTransport, ClosesOnImpossibleSizes) {
    TestServer server;
    for (std::array<uint8_t, 5> bytes :
         {std::array<uint8_t, 5>{0, 0, 0, 0, 1}, {0, 0, 0x80, 1, 1}, {0xFF, 0xFF, 0xFF, 0xFF, 1}}) {
        int fd = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in to{AF_INET, htons(server.server.Port()), {htonl(INADDR_LOOPBACK)}, {}};
        ASSERT_EQ(connect(fd, reinterpret_cast<sockaddr*>(&to), sizeof to), 0);
        send(fd, bytes.data(), bytes.size(), 0);
        char answer;
        EXPECT_LE(recv(fd, &answer, 1, 0), 0);
        close(fd);
    }
}

struct TimeOuts : EngineTest, IReceiveNetDataHandler {
    TimeOutChecker checker{*this};
    std::vector<int> commands;
    void OnTimeRequestTimeOut(const RequestTimeOut& request) override { commands.push_back(request.command); }
};

TEST_F(TimeOuts, ComeOneAFrameAfterTheirTime) {
    int called = 0;
    checker.Add({{ENetType::REQUEST, 11, 1}}, 0.5f, [&] { ++called; });
    checker.Add({{ENetType::REQUEST, 12, 2}}, 0.5f);
    checker.Add({{ENetType::REQUEST, 13, 3}}, 0.5f);
    checker.Add({{ENetType::REQUEST, 14, 0}}, 0.1f);  // nobody waits for this one
    checker.Remove(2);
    Loop::Frame(0.5);
    checker.Update();
    EXPECT_TRUE(commands.empty()) << "the time has to be over";
    Loop::Frame(0.001);
    checker.Update();
    EXPECT_EQ(commands, std::vector{11});
    checker.Update();
    checker.Update();
    EXPECT_EQ(commands, (std::vector{11, 13}));
    EXPECT_EQ(called, 1);
}

TEST(RequestIds, BeginAnewAfterTheLast) {
    NetRouter<NetPlayer>::IDMaker = 2147483646;
    EXPECT_EQ(NetRouter<NetPlayer>::GenID(), 2147483647);
    EXPECT_EQ(NetRouter<NetPlayer>::GenID(), 1);
}

}  // namespace talvenor
