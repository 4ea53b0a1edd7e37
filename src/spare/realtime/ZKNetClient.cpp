/*
 * Holds one connection to the API server and others to battle servers, and matches answers to
 * waiting requests. Packets are built in the shared writer_; without a live API connection they go
 * as datagrams to the address where that server was last connected. OnFrame does the receiving: it
 * delivers what the transports have queued, reads datagrams, then ends late requests and advances
 * the ping. Waiting requests are keyed by type, so only one of each type can be under way. A
 * session reset drops requests, rooms and connections but keeps the message receivers.
 */
#include "spare/realtime/ZKNetClient.h"

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/io/Settings.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "foundation/SessionReset.h"
#include "model/net/transport/NetEvents.h"
#include "net/NetSignals.h"
#include "net/accounts/PlayFabClient.h"
#include "net/transport/NetClient.h"
#include "spare/realtime/DatagramSocket.h"
#include "spare/realtime/ZKRoomManager.h"

namespace talvenor {

namespace {

// Drops what the writer held and puts the 16-bit header first, where OnPeerMessage and
// ReceiveDatagrams also expect it in incoming packets.
void Begin(FrameWriter& writer, MessageHeader header) {
    writer.Reset();
    writer.PutInt16(static_cast<int16_t>(header));
}

}  // namespace

ZKNetClient::ZKNetClient() : host(Settings::Get("realtime.host")) {
    if (host.empty()) host = "localhost";
    if (std::string own = Settings::Get("realtime.port"); !own.empty()) port = std::atoi(own.c_str());
    if (Settings::Get("realtime.serverEnv") == "REAL") serverEnv = ServerEnvironment::REAL;
}

ZKNetClient::~ZKNetClient() = default;

void ZKNetClient::InitNetwork() {
    if (!datagrams_) datagrams_ = std::make_unique<DatagramSocket>();
    if (!events_) events_ = std::make_shared<NetEvents>();
}

void ZKNetClient::CloseNetwork() {
    api_ = nullptr;
    links_.clear();  // first: until then their threads still add events
    // Cleared as well as released, because OnFrame may be delivering from a reference of its own.
    if (events_) events_->Clear();
    events_ = nullptr;
    datagrams_ = nullptr;
    Connecting = isPinging_ = false;
}

/// Connects to a server. `writer_` holds what the server wants to see of a new client.
ZKNetClient::Peer ZKNetClient::Connect(const std::string& host, int port) {
    InitNetwork();
    UdpParams params;
    params.ReconnectDelay = std::chrono::milliseconds(200);
    auto transport = std::make_unique<UdpTransport>(events_, params);
    auto data = writer_.Bytes();
    Peer peer = transport->Connect(host, port, {data.begin(), data.end()}, NetClient::RandomClientPort());
    // Keeps the transport alive after this call, until OnPeerDisconnected or CloseNetwork drops
    // the link.
    links_.push_back({std::move(transport), peer});
    Connecting = true;
    return peer;
}

void ZKNetClient::ConnectServerAPI(bool fromLogin) {
    if (api_) return;
    if (!PlayFabClient::IsLoggedIn()) {
        LogError("Client not connected to PlayFab");
        return;
    }
    writer_.Reset();
    writer_.PutString(PlayFabId);
    writer_.PutString(SessionTicket);
    writer_.PutString(Settings::Get("realtime.secret"));
    // Written only when true; otherwise the data ends with the setting above.
    if (fromLogin) writer_.PutBool(true);
    LogInfo("Connecting to Server");
    // If Connect throws, api_ stays null, so a later call can try again.
    if (!Guarded("the connection to the API server", [&] { api_ = Connect(host, port); })) Connecting = false;
}

void ZKNetClient::ConnectHost(std::string_view host, int port, const Text& playerId,
                              const std::string& secretKey) {
    writer_.Reset();
    writer_.PutString(secretKey);
    writer_.PutString(playerId);
    Connect(std::string(Trim(host)), port);
}

void ZKNetClient::ConnectHostWithDelay(std::string host, int port, Text playerId, std::string secretKey,
                                       float delay) {
    // Set during the wait too, although no connection is being made yet.
    Connecting = true;
    After(delay, Ref(this), [=, this] {
        // Connect sets it again once the attempt has begun. If ConnectHost throws, it stays false.
        Connecting = false;
        ConnectHost(host, port, playerId, secretKey);
    });
}

void ZKNetClient::ManualDisconnect() {
    LogWarning("Manually disconnected from the server");
    PlayFabClient::ForgetCredentials();
    // Runs ForgetSession, which OnCreated has added as a handler.
    OnSessionReset()();
}
void ZKNetClient::ForgetSession() {
    requests_.clear();
    ZKRoomManager::Instance().Clear();
    // Without an address nothing falls back to datagrams, so the next session can't reach the old
    // server that way.
    hostAPIConnected_.clear();
    CloseNetwork();
}

void ZKNetClient::OnCreated() {
    ManualSingletonMono::OnCreated();
    OnSessionReset().Add<&ZKNetClient::ForgetSession>(this);
}
void ZKNetClient::OnDestroyed() {
    ManualSingletonMono::OnDestroyed();
    CloseNetwork();
}

void ZKNetClient::OnFrame() {
    // Keeps a reference while it runs, because a handler may end the session.
    if (std::shared_ptr<NetEvents> events = events_) events->Deliver(*this, 1000);
    // Receiving comes before ProcessRequests, so an answer handled in this frame still counts,
    // even if the request's time is just over.
    ReceiveDatagrams();
    ProcessRequests();
    AdvancePing();
}

// Only SendRequestNow adds the unit to requests_, so the delay doesn't count towards its time
// limit, and IsProcessingRequest returns false for it until then.
void ZKNetClient::SendRequest(std::shared_ptr<ZKURequestUnit> unit, float delay) {
    if (PlayFabId.empty())
        LogError("PlayFabId IsNullOrEmpty");
    else if (delay > 0)
        After(delay, Ref(this), [=, this] { SendRequestNow(unit); });
    else
        SendRequestNow(unit);
}

void ZKNetClient::SendRequestNow(const std::shared_ptr<ZKURequestUnit>& unit) {
    // Checked when sending, not when asked: during a delay the session may have ended, or a
    // request of the same type may have gone out.
    if (!events_ || requests_.Contains(unit->Id)) return;
    bool isConnected = IsConnectedServerAPI();
    if (!isConnected && hostAPIConnected_.empty()) {
        LogError("Request Failed: cannot reach host");
        return;
    }
    requests_[unit->Id] = unit;
    Begin(writer_, isConnected ? MessageHeader::OnRequestResponse : MessageHeader::OnUnconnectedRequest);
    writer_.PutInt32(unit->Id);
    // A datagram belongs to no connection, so the player's id goes with it, between the request's
    // id and its body.
    if (!isConnected) writer_.PutString(PlayFabId);
    unit->Request->Write(writer_);
    // InitNetwork makes the socket before events_, so the check of events_ above covers it.
    if (!isConnected) return datagrams_->Send(hostAPIConnected_, writer_.Bytes());
    api_->Send(writer_.Bytes());
    api_->Flush();
}

void ZKNetClient::ProcessRequests() {
    // Late units are collected first, because removing them, or a callback that sends a new
    // request, would change the map during the loop. All are removed before the first callback, so
    // that it can ask for the same type again.
    std::vector<std::shared_ptr<ZKURequestUnit>> late;
    for (const auto& [id, unit] : requests_)
        if (unit->IsTimeOut()) late.push_back(unit);
    for (const auto& unit : late) requests_.Remove(unit->Id);
    for (const auto& unit : late) unit->OnTimeout();
    // Added after the check, so a limit is noticed one frame later: with a TimeOut of 1 and frames
    // of 0.25 seconds, four passes add up to 1 and the fifth ends the request.
    for (const auto& [id, unit] : requests_) unit->TimeElapsed += Clock::UnscaledFrameTime();
}

void ZKNetClient::SendMessageNetwork(const ZKUBaseMessageSender& message) {
    bool isConnected = IsConnectedServerAPI();
    if (!isConnected && (!datagrams_ || hostAPIConnected_.empty())) {
        LogError("Message Failed: cannot reach host");
        return;
    }
    Begin(writer_, isConnected ? MessageHeader::OnPeerSendMessage : MessageHeader::OnUnconnectedMessage);
    writer_.PutInt32(message.GetId(SenderType::API));
    // Unlike in a request, the player's id is written on both ways.
    writer_.PutString(PlayFabId);
    message.Write(writer_);
    if (!isConnected) return datagrams_->Send(hostAPIConnected_, writer_.Bytes());
    api_->Send(writer_.Bytes());
    api_->Flush();
}

void ZKNetClient::PingPong(const std::string& address) {
    if (isPinging_) return;
    // Makes only the socket, not events_, so a ping works before any attempt to connect and leaves
    // InitializedNetwork false.
    if (!datagrams_) datagrams_ = std::make_unique<DatagramSocket>();
    Begin(writer_, MessageHeader::OnPingPong);
    datagrams_->Send(address, writer_.Bytes());
    isPinging_ = true;
}

void ZKNetClient::AdvancePing() {
    if (!isPinging_) return;
    currTimePing_ += Clock::FrameTime();
    if (currTimePing_ < pingTimeout) return;
    currTimePing_ -= pingTimeout;
    OnReceivedPingPong(false);
    isPinging_ = false;
}

void ZKNetClient::OnPeerConnected(const Peer& peer) {
    Connecting = false;
    bool isAPI = peer == api_;
    // Kept for the time after the connection: datagrams are sent to it, and answers by datagram
    // are accepted only from it.
    if (isAPI) hostAPIConnected_ = peer->Address();
    LogInfo("Connected {}", isAPI ? "API" : "Battle");
    OnConnected(peer);
    if (isAPI) OnConnectedAPI(peer);
}

void ZKNetClient::OnPeerDisconnected(const Peer& peer, const DisconnectInfo& info) {
    Connecting = false;
    // Found out before api_ is emptied, because the events below still depend on it.
    bool isAPI = peer == api_;
    if (isAPI) api_ = nullptr;
    std::erase_if(links_, [&](const Link& link) { return link.peer == peer; });
    if (!info.AdditionalData.empty() && info.AdditionalData[0] == 'E') return;

    // An address means that the API server was connected before in this session. A first attempt
    // that fails raises only OnDisconnected.
    isAPI = isAPI && !hostAPIConnected_.empty();
    constexpr int kNotConnected = 10057;
    if (isAPI) OnDisconnectedAPI({DisconnectReason::ConnectionFailed, kNotConnected, {}});
    OnDisconnected(peer, info);
    LogError("Network Error. Reason = {}", ToString(info.Reason));
    if (isAPI && (info.Reason == DisconnectReason::RemoteConnectionClose ||
                  info.Reason == DisconnectReason::DisconnectPeerCalled))
        Messages::Send(MessageType::OnPeerDisconnected, Text(Translate("UI_NETWORK_ERROR")));
}

void ZKNetClient::OnPeerMessage(const Peer& peer, FrameReader& packet) {
    Guarded("a packet of a realtime server", [&] {
        switch (static_cast<MessageHeader>(packet.GetInt16())) {
            case MessageHeader::OnRequestResponse:
                return HandleResponse(packet);
            case MessageHeader::OnServerEmit:
                // Receivers exist only for the API server. A battle message is handed on raw, with
                // the reader just past the header.
                return peer == api_ ? HandleServerMessage(packet) : OnReceiveBattleMessage(packet);
            case MessageHeader::OnPublicMessage:
                return OnReceivedPublicMessage(packet);
            case MessageHeader::OnPrivateMessage:
                return OnReceivedPrivateMessage(packet);
            case MessageHeader::OnClanMessage:
                return OnReceivedClanMessage(packet);
            default:
                return;
        }
    });
}

void ZKNetClient::ReceiveDatagrams() {
    std::string sender;
    std::vector<uint8_t> bytes;
    // The socket is checked in each round, because a handler may have closed the network. What is
    // left after 100 datagrams waits for the next frame.
    for (int i = 0; i < 100 && datagrams_ && datagrams_->Receive(sender, bytes); ++i) {
        FrameReader packet(bytes);
        if (packet.AvailableBytes() < 2) continue;
        auto header = static_cast<MessageHeader>(packet.GetInt16());
        if (header == MessageHeader::OnPingPong) {
            // Cleared before the event, so that a handler can start the next ping.
            isPinging_ = false;
            OnReceivedPingPong(true);
        } else if (header == MessageHeader::OnUnconnectedRequest && sender == hostAPIConnected_) {
            Guarded("a datagram of the API server", [&] { HandleResponse(packet); });
        }
    }
}

void ZKNetClient::HandleResponse(FrameReader& packet) {
    int id = packet.GetInt32();
    std::shared_ptr<ZKURequestUnit> unit = requests_.Get(id);
    if (!unit) {
        LogError("Could not found request handler for requestType = {}", id);
    } else if (packet.AvailableBytes() < 4) {
        // Four bytes are the error code that every answer starts with. The unit stays in
        // requests_, where ProcessRequests ends it when its time is over.
        LogError("Could not read the data of requestType = {}", id);  // treated as if no answer had come
    } else {
        requests_.Remove(id);  // first: its callback may ask the same again
        unit->OnCompleted(packet);
    }
}

void ZKNetClient::HandleServerMessage(FrameReader& packet) {
    auto message = static_cast<MessageFromServerAPI>(packet.GetInt32());
    auto create = receivers_.Get(message);
    if (!create) {
        LogError("Could not found message handler for messageType = {}", static_cast<int>(message));
        return;
    }
    // If Read throws, Process is skipped, so a receiver doesn't act on half a message.
    Guarded(ToString(message), [&] {
        auto receiver = create();
        receiver->Read(packet);
        receiver->Process();
    });
}

}  // namespace talvenor
