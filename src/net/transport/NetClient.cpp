#include "net/transport/NetClient.h"

#include <random>

#include "engine/core/Guard.h"
#include "engine/math/Random.h"
#include "model/net/Debugger.h"
#include "model/net/transport/NetEvents.h"

namespace talvenor {

NetClient::NetClient(std::string name, ClientReceiveNetDataHandler& handler)
    : name_(std::move(name)), handler_(handler), events_(std::make_shared<NetEvents>()) {}

NetClient::~NetClient() {
    transport_.reset();
    events_->Clear();  // events and connection hold each other
}

bool NetClient::Start(const char* transport, const std::string& address, int port) {
    Debugger::Write("Start {0}: name={1}....... with address={2}, port:{3}", transport, name_, address, port);
    if (peer_) {
        Debugger::WriteError("{0} already start!", transport);
        return false;
    }
    events_ = std::make_shared<NetEvents>();
    return true;
}

int NetClient::RandomClientPort() {
    static Random random(std::random_device{}());
    return random.Int(5000, 6000);
}

bool NetClient::StartUDP(const std::string& address, int port, const std::string& key, int clientPort) {
    if (!Start("UDP", address, port)) return false;
    auto transport = std::make_unique<UdpTransport>(events_, Params);
    peer_ = transport->Connect(address, port, key, clientPort);
    connecting_.emplace();
    transport_ = std::move(transport);
    return true;
}

bool NetClient::StartTCP(const std::string& address, int port) {
    if (!Start("TCP", address, port)) return false;
    auto transport = std::make_unique<TcpTransport>(events_);
    peer_ = transport->Connect(address, port);
    connecting_.emplace();
    transport_ = std::move(transport);
    return true;
}

void NetClient::Stop() {
    Debugger::Write("Stop NetClient: name={0}.......", name_);
    transport_.reset();
    connecting_.reset();
    peer_ = nullptr;
    events_->Clear();
}

void NetClient::Update() {
    // Keeps the events alive, because the handler may stop the connection and start another.
    std::shared_ptr<NetEvents> events = events_;
    events->Deliver(*this, 100);
}

void NetClient::OnPeerConnected(const std::shared_ptr<NetPeer>& peer) {
    connecting_.reset();
    Debugger::Write("NetClient: {0} has a PeerConnected event {1}", name_, peer->Address());
    Guarded("a new connection", [&] { handler_.OnPeerConnected(peer); });
}

void NetClient::OnPeerMessage(const std::shared_ptr<NetPeer>& peer, FrameReader& frame) {
    Guarded("a message", [&] { handler_.Perform(*this, peer, frame); });
}

void NetClient::OnPeerDisconnected(const std::shared_ptr<NetPeer>& peer, const DisconnectInfo& info) {
    connecting_.reset();
    Debugger::WriteError("NetClient: {0} has a PeerDisconnected reason={1}", name_, info.Reason);
    Guarded("the end of a connection", [&] { handler_.OnConnectFail(*this, peer, info); });
}

}  // namespace talvenor
