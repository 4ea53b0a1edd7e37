#pragma once

#include <functional>
#include <thread>

#include "BackendTest.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/transport/NetRouter.h"
#include "net/transport/NetClient.h"

namespace talvenor::backend {

/// A client without a game around it.
struct TestClient : ClientReceiveNetDataHandler {
    BackendTest& test;
    std::string id, ticket,
        servers;  // what the login has brought: the player's ID, and JSON with the servers
    NetRouter<NetPlayer> router{"client"};
    std::shared_ptr<NetPlayer> me;
    bool hasEnded = false;
    SyncPlayerDataReceipt known;  // what the server has sent so far
    NetClient connection{"client", *this};

    explicit TestClient(BackendTest& test, const std::string& device = "device");
    ~TestClient() override { connection.Stop(); }

    /// Finds the server in the list, and logs in there, or at another port that leads there; returns the
    /// error.
    int Connect(LoginRequest login = {.createMaster = true, .serverId = 1}, int port = 0);
    /// Sends a request, and loses the connection before the server handles it.
    template <class Question>
    void AskInVain(Question question, const std::function<void()>& cut) {
        router.SendRequest(*me, question, {.finally = [](auto&, NetPlayer&) { FAIL() << "an answer"; }});
        while (!me->Peer()->IsAllDelivered()) std::this_thread::yield();
        cut();
    }

    template <class Question>
    typename Question::Answer Ask(Question question) {
        typename Question::Answer result;
        bool isDone = false;
        router.SendRequest(*me, question, {.finally = [&](typename Question::Answer& answer, NetPlayer&) {
            result = answer;
            isDone = true;
        }});
        EXPECT_TRUE(Until([&] { return isDone; })) << "no answer";
        return result;
    }
    template <class Question>
    int ErrorOf(Question question) {
        return Ask(question).Header.Error;
    }

    /// Changes the player's record on the server.
    void Change(auto change) {
        StoredPlayer& player = *test.backend->Game().Players().Find(id);
        test.backend->Game().Change(player, [&] { change(player); });
    }

    template <class Condition>
    bool Until(Condition condition) {
        return test.Until(condition, [this] { connection.Update(); });
    }
    void Take(const SyncPlayerDataReceipt& receipt) {
        for (const auto& [key, value] : receipt.Currency) known.Currency[key] = value;
        for (const auto& [key, value] : receipt.Statistic) known.Statistic[key] = value;
        for (const auto& [key, value] : receipt.JsonEntities) known.JsonEntities[key] = value;
        for (const Text& item : receipt.JsonUpdateItems) known.JsonUpdateItems.push_back(item);
        for (const Text& item : receipt.RevokeItems) known.RevokeItems.push_back(item);
        for (const auto& reward : receipt.ServerRewards) known.ServerRewards.push_back(reward);
    }
    /// Returns the instance ID of a hero that the player owns.
    Text Hero(const std::string& itemId) const;

    void Perform(NetClient&, const std::shared_ptr<NetPeer>&, FrameReader& frame) override {
        router.ReadAllPackets(frame, *me);
    }
    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override {
        me = std::make_shared<NetPlayer>(nullptr, peer);
    }
    void OnConnectFail(NetClient&, const std::shared_ptr<NetPeer>&, const DisconnectInfo& info) override {
        hasEnded = true;
        if (!info.AdditionalData.empty()) lastWords = info.AdditionalData;
    }
    void OnTimeRequestTimeOut(const RequestTimeOut&) override {}
    std::vector<uint8_t> lastWords;
};

}  // namespace talvenor::backend
