#pragma once

#include "engine/core/Event.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "foundation/ManualSingletonMono.h"
#include "model/net/transport/Frame.h"
#include "model/net/transport/NetPeer.h"
#include "spare/realtime/RealtimeMessages.h"

namespace talvenor {

class DatagramSocket;
class NetEvents;
class UdpTransport;

/// The older way to the servers: one API server and any number of battle servers, with packets of their own
/// form. The features of the game go through ServerAPINetwork. This client is left for servers that speak
/// nothing else.
///
///     ZKNetClient::Instance()->Request<MatchResponse>(std::make_shared<MatchRequest>(),
///         [](MatchResponse& response, const ZKURequestUnit&) {...}, 10);
///
/// Settings: realtime.host, .port, .serverEnv and .secret, the key that the API server wants to see.
class ZKNetClient : public ManualSingletonMono<ZKNetClient>, NetListener {
public:
    enum class ServerEnvironment { DEV, REAL };
    using Peer = std::shared_ptr<NetPeer>;

    ZKNetClient();
    ~ZKNetClient() override;

    std::string host;
    int port = 9000;
    ServerEnvironment serverEnv{};
    float pingTimeout = 2;          // seconds
    Text PlayFabId, SessionTicket;  // set by GameAuthenUI
    bool Connecting = false;

    Event<void(const Peer&)> OnConnected, OnConnectedAPI;
    /// Not raised if the server ends the connection with data that begins with an 'E'.
    Event<void(const Peer&, const DisconnectInfo&)> OnDisconnected;
    /// Always names a failed connection as the reason, whatever the real one is.
    Event<void(const DisconnectInfo&)> OnDisconnectedAPI;
    Event<void(FrameReader&)> OnReceiveBattleMessage;
    Event<void(FrameReader&)> OnReceivedPublicMessage, OnReceivedPrivateMessage, OnReceivedClanMessage;
    Event<void(bool isReachable)> OnReceivedPingPong;
    Event<void()> OnConnectToPlayfabSuccess;  // GameAuthenUI raises it

    /// Does nothing if there is a connection, or one is being made.
    void ConnectServerAPI(bool fromLogin);
    bool IsConnectedServerAPI() const { return api_ && api_->IsConnected(); }
    /// Connects to a battle server; throws when there is no address.
    void ConnectHost(std::string_view host, int port, const Text& playerId, const std::string& secretKey);
    void ConnectHostWithDelay(std::string host, int port, Text playerId, std::string secretKey, float delay);
    /// Returns whether there has been an attempt to connect since the session began.
    bool InitializedNetwork() const { return events_ != nullptr; }
    /// Ends the session: forgets the login, and closes all connections.
    void ManualDisconnect();

    /// Sends a request after `delay` seconds. The callback comes once: with the answer, or with
    /// REQUEST_TIME_OUT. It never comes if the request can't be sent, if another request of the same kind is
    /// under way, or if the session ends.
    template <class Response>
    void Request(std::shared_ptr<ZKUBaseRequest> request,
                 std::function<void(Response&, const ZKURequestUnit&)> callback, float timeOut,
                 float delay = 0) {
        SendRequest(std::make_shared<ZKURequestUnit>(
                        std::move(request),
                        [callback = std::move(callback)](FrameReader* answer, const ZKURequestUnit& unit) {
                            auto response = ZKUBaseReceiveResponse::GetResponseData<Response>(answer);
                            if (callback) callback(*response, unit);
                        },
                        timeOut),
                    delay);
    }
    bool IsProcessingRequest(RequestType type) const { return requests_.Contains(static_cast<int>(type)); }
    /// Cancels a request that was sent. Its callback won't come any more.
    bool CancelRequest(RequestType type) { return requests_.Remove(static_cast<int>(type)); }

    void SendMessageNetwork(const ZKUBaseMessageSender& message);
    /// Sets the receiver of a message. Does nothing if the message already has one.
    template <class Receiver>
    void AddMessageServerHandler(MessageFromServerAPI message) {
        if (!receivers_.Contains(message)) receivers_[message] = [] { return std::make_unique<Receiver>(); };
    }
    void RemoveMessageServerHandler(MessageFromServerAPI message) { receivers_.Remove(message); }

    /// Asks the server at an address such as "127.0.0.1:9000" whether it is running. Only one can be asked at
    /// a time.
    void PingPong(const std::string& address);

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    struct Link {
        std::unique_ptr<UdpTransport> transport;
        Peer peer;
    };

    Peer Connect(const std::string& host, int port);
    void InitNetwork();
    void CloseNetwork();
    void ForgetSession();

    void SendRequest(std::shared_ptr<ZKURequestUnit> unit, float delay);
    void SendRequestNow(const std::shared_ptr<ZKURequestUnit>& unit);
    void ProcessRequests();
    void AdvancePing();

    void OnPeerConnected(const Peer& peer) override;
    void OnPeerMessage(const Peer& peer, FrameReader& packet) override;
    void OnPeerDisconnected(const Peer& peer, const DisconnectInfo& info) override;
    void ReceiveDatagrams();
    void HandleResponse(FrameReader& packet);
    void HandleServerMessage(FrameReader& packet);

    std::shared_ptr<NetEvents> events_;  // null until there is an attempt to connect
    std::unique_ptr<DatagramSocket> datagrams_;
    std::vector<Link> links_;
    Peer api_;                      // also while the connection is being made
    std::string hostAPIConnected_;  // its address, kept after the connection has ended
    FrameWriter writer_;
    Map<int, std::shared_ptr<ZKURequestUnit>> requests_ = kEmpty;
    Map<MessageFromServerAPI, std::function<std::unique_ptr<ZKUBaseMessageReceiver>()>> receivers_ = kEmpty;
    bool isPinging_ = false;
    float currTimePing_ = 0;
};

}  // namespace talvenor
