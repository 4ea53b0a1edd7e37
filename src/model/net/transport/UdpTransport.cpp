#include <enet/enet.h>
#include <enet/time.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstring>
#include <optional>
#include <thread>
#include <utility>

#include "engine/core/Log.h"
#include "model/net/transport/NameLookup.h"
#include "model/net/transport/NetEvents.h"
#include "model/net/transport/NetTransport.h"

namespace talvenor {

namespace {

using SteadyClock = std::chrono::steady_clock;

/// Frames have a channel of their own. The other one is for the connection itself: the key and its acceptance
/// at the beginning, the last words at the end.
enum Channel : uint8_t { kFrames, kControl, kChannels };
enum Control : uint8_t { kKey, kAccepted, kLastWords };
/// Sent with a disconnect to say why. 0 means that nothing was sent, as after a timeout.
enum DisconnectCode : uint32_t { kSilence, kClosed, kRejected };

constexpr size_t kMaxPeers = 1024;

}  // namespace

struct UdpTransport::Impl : std::enable_shared_from_this<Impl> {
    enum class State { Resolving, Connecting, CheckingKey, Connected, Closing, Closed };

    struct Peer : NetPeer, std::enable_shared_from_this<Peer> {
        std::shared_ptr<Impl> host;
        ENetPeer* peer = nullptr;  // null before its address is known, and once it has ended
        std::atomic<State> state = State::Resolving;
        std::optional<NameLookup> lookup;  // while Resolving
        bool isOutgoing = false;
        std::string address;
        SteadyClock::time_point deadline;  // when the connection must be accepted at the latest
        SteadyClock::time_point lastPacket, nextPing;
        std::vector<uint8_t> lastWords;
        size_t unacknowledged = 0;  // bytes that were sent

        void Send(std::span<const uint8_t> frame) override {
            if (frame.size() > host->params.MaxMessageSize) {
                LogError("A message of {} bytes is too large to be sent", frame.size());
                return;
            }
            std::lock_guard lock(host->mutex);
            if (state != State::Connected) return;
            ENetPacket* packet = enet_packet_create(frame.data(), frame.size(), ENET_PACKET_FLAG_RELIABLE);
            if (!packet) return;
            packet->userData = this;
            packet->freeCallback = [](ENetPacket* done) {
                if (done->flags & ENET_PACKET_FLAG_SENT)  // not if the connection has ended before
                    static_cast<Peer*>(done->userData)->unacknowledged -= done->dataLength;
            };
            if (enet_peer_send(peer, kFrames, packet) == 0)
                unacknowledged += frame.size();
            else
                enet_packet_destroy(packet);
            host->Wake();
        }
        void Flush() override {
            std::lock_guard lock(host->mutex);
            if (peer) enet_host_flush(host->host);
        }
        void Disconnect(std::span<const uint8_t> words) override {
            std::lock_guard lock(host->mutex);
            if (!peer || state == State::Closing) return;
            if (state == State::Connected && !words.empty()) host->PutControl(peer, kLastWords, words);
            state = State::Closing;
            enet_peer_disconnect_later(peer, kClosed);
            enet_host_flush(host->host);
            host->Wake();
        }
        bool IsConnected() const override { return state == State::Connected; }
        bool IsAllDelivered() const override {
            std::lock_guard lock(host->mutex);
            return unacknowledged == 0;
        }
        std::string Address() const override { return address; }
    };

    UdpParams params;
    std::shared_ptr<NetEvents> events;
    std::mutex mutex;  // protects all members below, and all calls to ENet
    ENetHost* host = nullptr;
    std::vector<std::shared_ptr<Peer>> peers;
    std::string key;
    size_t turn = 0;  // the place that MakeRoom looks at next
    int wake = eventfd(0, EFD_NONBLOCK);
    bool isQuiet = false;                          // nothing is waiting, so the thread sleeps longer
    SteadyClock::time_point lastLook, awakeSince;  // to notice that the process was halted
    bool isStopping = false;
    bool hasLoggedError = false;
    std::thread thread;

    ~Impl() { close(wake); }

    bool IsClient() const { return host->peerCount < kMaxPeers; }  // clients have a single place

    void Wake() {
        if (std::exchange(isQuiet, false)) eventfd_write(wake, 1);
    }

    /// Drops packets while a client has no connection, because anybody could pretend to be the server then.
    static int DropWhileDisconnected(ENetHost* client, ENetEvent*) {
        return client->peers->state == ENET_PEER_STATE_DISCONNECTED || DropIfPeerIsFull(client, nullptr);
    }
    /// Drops packets of a peer with too many unread frames. As they aren't acknowledged, ENet slows down and
    /// sends them again.
    static int DropIfPeerIsFull(ENetHost* host, ENetEvent*) {
        const ENetAddress& from = host->receivedAddress;
        return std::ranges::any_of(std::span(host->peers, host->peerCount), [&](const ENetPeer& peer) {
            const auto* known = static_cast<const Peer*>(peer.data);
            return known && known->IsFull() && peer.address.host == from.host &&
                   peer.address.port == from.port;
        });
    }

    void Open(const ENetAddress* address, bool isServer) {
        static const int ready = enet_initialize();
        if (ready != 0) throw std::runtime_error("the UDP library does not start");
        host = enet_host_create(address, isServer ? kMaxPeers : 1, kChannels, 0, 0);
        if (!host) return;
        host->intercept = isServer ? &DropIfPeerIsFull : &DropWhileDisconnected;
        host->maximumPacketSize = params.MaxMessageSize;
        host->maximumWaitingData = params.MaxMessageSize;
        thread = std::thread([this] { Run(); });
    }

    static void PutControl(ENetPeer* to, Control kind, std::span<const uint8_t> bytes = {}) {
        std::vector<uint8_t> all{kind};
        all.insert(all.end(), bytes.begin(), bytes.end());
        ENetPacket* packet = enet_packet_create(all.data(), all.size(), ENET_PACKET_FLAG_RELIABLE);
        if (packet && enet_peer_send(to, kControl, packet) != 0) enet_packet_destroy(packet);
    }

    void Run() {
        for (;;) {
            std::chrono::milliseconds rest = params.UpdateTime;
            {
                std::lock_guard lock(mutex);
                if (isStopping) return;
                SyncEnetTime();
                ENetEvent event;
                ConnectResolvedPeers();
                int result = 0;
                for (int i = 0; i < 256 && (result = enet_host_service(host, &event, 0)) > 0; ++i)
                    Handle(event);
                if (result < 0 && IsClient() && !std::exchange(hasLoggedError, true))
                    LogError("The UDP connection has a network error: {}", std::strerror(errno));
                EndOverduePeers();
                MakeRoom();
                PingSilentPeers();
                enet_host_flush(host);
                isQuiet = std::ranges::all_of(peers, [](const auto& peer) {
                    return peer->state == State::Connected && peer->unacknowledged == 0;
                });
                if (isQuiet) rest = std::max(rest, params.PingInterval / 4);
            }
            pollfd waiting[]{{host->socket, POLLIN, 0}, {wake, POLLIN, 0}};
            poll(waiting, std::size(waiting), static_cast<int>(rest.count()));
            eventfd_t woken;
            eventfd_read(wake, &woken);
        }
    }

    /// ENet uses the system clock. When that is changed, this corrects ENet's time, or else connections would
    /// seem to have been silent.
    static enet_uint32 SyncEnetTime() {
        using namespace std::chrono;
        constexpr enet_uint32 kDrift = 100;
        const auto now = duration_cast<milliseconds>(SteadyClock::now().time_since_epoch()).count();
        const auto time = static_cast<enet_uint32>(now), known = enet_time_get();
        if (ENET_TIME_DIFFERENCE(known, time) <= kDrift) return known;
        enet_time_set(time);
        return time;
    }

    void Handle(ENetEvent& event) {
        auto* peer = static_cast<Peer*>(event.peer->data);
        if (event.type == ENET_EVENT_TYPE_CONNECT) {
            if (!peer) {
                peer = AddPeer().get();
                Adopt(*peer, event.peer);
            }
            peer->state = State::CheckingKey;
            peer->deadline = ConnectDeadline();
            // ENet ends a connection when a single packet was lost too often. Here only silence counts: see
            // EndOverduePeers.
            constexpr enet_uint32 kNever = 3'600'000;
            enet_peer_timeout(event.peer, 0, kNever, kNever);
            enet_peer_ping_interval(event.peer, static_cast<enet_uint32>(params.PingInterval.count()));
            if (peer->isOutgoing)
                PutControl(event.peer, kKey, {reinterpret_cast<uint8_t*>(key.data()), key.size()});
        } else if (event.type == ENET_EVENT_TYPE_RECEIVE) {
            std::span<const uint8_t> bytes(event.packet->data, event.packet->dataLength);
            if (peer && event.channelID != kControl)
                Receive(*peer, bytes);
            else if (peer && !bytes.empty())
                ReceiveControl(*peer, bytes[0], bytes.subspan(1));
            enet_packet_destroy(event.packet);
        } else if (event.type == ENET_EVENT_TYPE_DISCONNECT && peer) {
            End(*peer, peer->state == State::Closing     ? DisconnectReason::DisconnectPeerCalled
                       : event.data == kRejected         ? DisconnectReason::ConnectionRejected
                       : peer->state != State::Connected ? DisconnectReason::ConnectionFailed
                       : event.data == kClosed           ? DisconnectReason::RemoteConnectionClose
                                                         : DisconnectReason::Timeout);
        }
    }

    void Receive(Peer& peer, std::span<const uint8_t> packet) {
        // The server only sends frames to clients that it has accepted, so its acceptance is just late.
        if (peer.state == State::CheckingKey && peer.isOutgoing) Accept(peer);
        if (peer.state != State::Connected) return;
        peer.lastPacket = SteadyClock::now();
        events->Add({NetEvents::Kind::Message, peer.shared_from_this(), {packet.begin(), packet.end()}});
    }

    void ReceiveControl(Peer& peer, uint8_t kind, std::span<const uint8_t> bytes) {
        if (kind == kKey && !peer.isOutgoing && peer.state == State::CheckingKey) {
            if (std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()) == key) {
                PutControl(peer.peer, kAccepted);
                Accept(peer);
            } else {
                enet_peer_disconnect(peer.peer, kRejected);
            }
        } else if (kind == kAccepted && peer.isOutgoing && peer.state == State::CheckingKey) {
            Accept(peer);
        } else if (kind == kLastWords && peer.state == State::Connected) {
            peer.lastWords.assign(bytes.begin(), bytes.end());
        }
    }

    void Accept(Peer& peer) {
        peer.state = State::Connected;
        peer.lastPacket = SteadyClock::now();
        events->Add({NetEvents::Kind::Connected, peer.shared_from_this()});
    }

    void EndOverduePeers() {
        constexpr auto kHalt = std::chrono::seconds(2);
        const auto now = SteadyClock::now();
        if (now - std::exchange(lastLook, now) > kHalt) awakeSince = now;
        for (size_t i = peers.size(); i-- > 0;) {
            Peer& peer = *peers[i];
            if (peer.state == State::Resolving) continue;
            const auto isLost = [&] {
                return std::min(TimeSinceLastPacket(peer), now - awakeSince) > params.DisconnectTimeout ||
                       peer.unacknowledged > NetPeer::kMaxUnread;
            };
            if (WasConnected(peer) ? isLost() : now > peer.deadline) Drop(peer);
        }
    }

    /// ENet ignores new clients while all places are taken. So when few are free, this drops half-open
    /// connections: clients that haven't shown the key yet, and peers that are leaving. It takes the places
    /// in turn, because a client that has just come needs a moment.
    void MakeRoom() {
        constexpr ptrdiff_t kFree = 32;
        const std::span places(host->peers, host->peerCount);
        if (IsClient()) return;
        auto free = std::ranges::count(places, ENET_PEER_STATE_DISCONNECTED, &ENetPeer::state);
        for (size_t seen = 0; free < kFree && seen < places.size(); ++seen) {
            ENetPeer& place = places[turn++ % places.size()];
            auto* peer = static_cast<Peer*>(place.data);
            if (place.state == ENET_PEER_STATE_DISCONNECTED || (peer && peer->state == State::Connected))
                continue;
            peer ? Drop(*peer) : enet_peer_reset(&place);
            ++free;
        }
    }

    static bool WasConnected(const Peer& peer) {
        return peer.state == State::Connected || peer.state == State::Closing;
    }
    void Drop(Peer& peer) {
        enet_peer_reset(peer.peer);
        End(peer, WasConnected(peer) ? DisconnectReason::Timeout : DisconnectReason::ConnectionFailed);
    }

    /// On a bad line, ENet may stop pinging while it waits for a lost packet.
    void PingSilentPeers() {
        const auto now = SteadyClock::now();
        for (const auto& peer : peers) {
            if (peer->state != State::Connected) continue;
            if (TimeSinceLastPacket(*peer) < params.PingInterval || now < peer->nextPing) continue;
            enet_peer_ping(peer->peer);
            peer->nextPing = now + params.ReconnectDelay;
        }
    }

    /// Returns the time since anything was heard from the other side. ENet only counts acknowledgements.
    static SteadyClock::duration TimeSinceLastPacket(const Peer& peer) {
        const enet_uint32 now = SyncEnetTime();
        const std::chrono::milliseconds answered{ENET_TIME_DIFFERENCE(now, peer.peer->lastReceiveTime)};
        return std::min<SteadyClock::duration>(answered, SteadyClock::now() - peer.lastPacket);
    }

    std::shared_ptr<Peer> AddPeer() {
        auto peer = std::make_shared<Peer>();
        peer->host = shared_from_this();
        peers.push_back(peer);
        return peer;
    }

    SteadyClock::time_point ConnectDeadline() const {
        return SteadyClock::now() + params.ReconnectDelay * params.MaxConnectAttempts;
    }

    void Adopt(Peer& peer, ENetPeer* from) {
        peer.peer = from;
        peer.state = State::Connecting;
        char ip[64] = "";
        enet_address_get_host_ip(&from->address, ip, sizeof ip);
        peer.address = ip + (":" + std::to_string(from->address.port));
        peer.deadline = ConnectDeadline();
        from->data = &peer;
    }

    void ConnectResolvedPeers() {
        for (size_t i = peers.size(); i-- > 0;) {
            Peer& peer = *peers[i];
            if (peer.state != State::Resolving || !peer.lookup->IsDone()) continue;
            const NameLookup::Address& found = peer.lookup->Found();
            const auto& to = reinterpret_cast<const sockaddr_in&>(found.socket);
            ENetAddress server{to.sin_addr.s_addr, ntohs(to.sin_port)};
            ENetPeer* remote = found.length ? enet_host_connect(host, &server, kChannels, 0) : nullptr;
            if (remote)
                Adopt(peer, remote);
            else
                End(peer, DisconnectReason::HostUnreachable);
        }
    }

    void End(Peer& peer, DisconnectReason reason) {
        bool wasKnown = peer.isOutgoing || peer.state == State::Connected || peer.state == State::Closing;
        if (peer.peer) peer.peer->data = nullptr;
        peer.peer = nullptr;
        peer.state = State::Closed;
        std::shared_ptr<Peer> shared = peer.shared_from_this();
        std::erase(peers, shared);
        if (wasKnown)
            events->Add({NetEvents::Kind::Disconnected, shared, {}, {reason, 0, std::move(peer.lastWords)}});
    }

    void Stop() {
        {
            std::lock_guard lock(mutex);
            isStopping = true;
            Wake();
        }
        if (thread.joinable()) thread.join();
        std::lock_guard lock(mutex);
        if (!host) return;
        enet_host_flush(host);
        for (const auto& peer : peers) {
            if (peer->peer) enet_peer_disconnect_now(peer->peer, kClosed);
            peer->peer = nullptr;
            peer->state = State::Closed;
        }
        peers.clear();
        enet_host_destroy(host);
        host = nullptr;
    }
};

UdpTransport::UdpTransport(std::shared_ptr<NetEvents> events, const UdpParams& params)
    : NetTransport(std::move(events)), impl_(std::make_shared<Impl>()) {
    impl_->events = events_;
    impl_->params = params;
}

UdpTransport::~UdpTransport() { impl_->Stop(); }

void UdpTransport::Listen(const std::string& address, int port, const std::string& key) {
    ENetAddress own{ENET_HOST_ANY, static_cast<enet_uint16>(port)};
    if (enet_address_set_host_ip(&own, address.c_str()) != 0)
        throw std::runtime_error("no address to listen on: " + address);
    impl_->key = key;
    impl_->Open(&own, true);
    if (!impl_->host) throw std::runtime_error("UDP port " + std::to_string(port) + " is taken");
}

std::shared_ptr<NetPeer> UdpTransport::Connect(const std::string& address, int port, const std::string& key,
                                               int clientPort) {
    if (address.empty()) throw std::runtime_error("the server has no address");
    impl_->key = key;
    if (clientPort > 0) {
        ENetAddress own{ENET_HOST_ANY, static_cast<enet_uint16>(clientPort)};
        impl_->Open(&own, false);
    }
    if (!impl_->host) impl_->Open(nullptr, false);  // if that port is taken, any other will do
    if (!impl_->host) throw std::runtime_error("no free UDP port");

    std::lock_guard lock(impl_->mutex);
    std::shared_ptr<Impl::Peer> peer = impl_->AddPeer();
    peer->isOutgoing = true;
    peer->address = address + ":" + std::to_string(port);
    peer->lookup.emplace(address, port, AF_INET);
    impl_->ConnectResolvedPeers();  // at once if it is a numeric address
    impl_->Wake();
    return peer;
}

int UdpTransport::Port() const {
    ENetAddress own{};
    if (impl_->host) enet_socket_get_address(impl_->host->socket, &own);
    return own.port;
}

}  // namespace talvenor
