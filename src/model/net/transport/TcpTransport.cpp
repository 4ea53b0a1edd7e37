#include <fcntl.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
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

constexpr auto kConnectTime = std::chrono::seconds(10);
constexpr size_t kMaxConnections = 256;
constexpr size_t kMaxUnsent = 4 << 20;  // a peer that reads nothing can't fill the memory

void SetUp(int fd) {
    fcntl(fd, F_SETFL, fcntl(fd, F_GETFL) | O_NONBLOCK);
    int yes = 1;
    setsockopt(fd, IPPROTO_TCP, TCP_NODELAY, &yes, sizeof yes);
}

}  // namespace

struct TcpTransport::Impl : std::enable_shared_from_this<Impl> {
    enum class State { Resolving, Connecting, Connected, Closing, Closed };

    struct Peer : NetPeer {
        std::shared_ptr<Impl> host;
        int fd = -1;
        std::atomic<State> state = State::Resolving;
        std::string serverName;
        int serverPort = 0;
        std::optional<NameLookup> lookup;  // while Resolving
        SteadyClock::time_point deadline;
        std::vector<uint8_t> received, unsent;

        void Send(std::span<const uint8_t> frame) override {
            if (frame.size() > MaxMessageSize) {
                LogError("A message of {} bytes is too large for TCP", frame.size());
                return;
            }
            std::lock_guard lock(host->mutex);
            if (state != State::Connected) return;
            for (int shift = 24; shift >= 0; shift -= 8)
                unsent.push_back(static_cast<uint8_t>(frame.size() >> shift));
            unsent.insert(unsent.end(), frame.begin(), frame.end());
            host->Wake();
        }
        void Disconnect(std::span<const uint8_t>) override {
            std::lock_guard lock(host->mutex);
            if (state == State::Closed) return;
            state = State::Closing;
            deadline = SteadyClock::now() + kConnectTime;
            host->Wake();
        }
        bool IsConnected() const override { return state == State::Connected; }
        std::string Address() const override { return serverName + ":" + std::to_string(serverPort); }
    };

    std::shared_ptr<NetEvents> events;
    std::mutex mutex;  // protects all members below
    std::vector<std::shared_ptr<Peer>> peers;
    int listening = -1;
    int wake = eventfd(0, EFD_NONBLOCK);
    bool isStopping = false;
    std::thread thread;

    ~Impl() { close(wake); }

    void Wake() { eventfd_write(wake, 1); }

    void Run() {
        for (;;) {
            std::vector<pollfd> polled{{wake, POLLIN, 0}};
            std::vector<std::shared_ptr<Peer>> asked;
            bool isAnyFull = false, isAnyOnItsWay = false;
            {
                std::lock_guard lock(mutex);
                if (isStopping) return;
                if (listening >= 0 && peers.size() < kMaxConnections)
                    polled.push_back({listening, POLLIN, 0});
                for (const auto& peer : peers) {
                    isAnyOnItsWay |= peer->state != State::Connected;
                    if (peer->fd < 0) continue;
                    const bool isFull = peer->IsFull();
                    const bool wantsToWrite = peer->state == State::Connecting || !peer->unsent.empty();
                    polled.push_back({peer->fd, 0, 0});
                    if (!isFull) polled.back().events |= POLLIN;
                    if (wantsToWrite) polled.back().events |= POLLOUT;
                    isAnyFull |= isFull;
                    asked.push_back(peer);
                }
            }
            poll(polled.data(), polled.size(), isAnyFull ? 5 : isAnyOnItsWay ? 100 : -1);
            eventfd_t woken;
            eventfd_read(wake, &woken);

            std::lock_guard lock(mutex);
            ConnectResolvedPeers();
            size_t firstPeer = polled.size() - asked.size();
            if (firstPeer == 2 && polled[1].revents) AcceptConnection();
            for (size_t i = 0; i < asked.size(); ++i) Serve(asked[i], polled[firstPeer + i].revents);
            EndOverduePeers();
        }
    }

    void ConnectResolvedPeers() {
        for (size_t i = peers.size(); i-- > 0;) {
            std::shared_ptr<Peer> peer = peers[i];
            if (peer->state != State::Resolving || !peer->lookup->IsDone()) continue;
            const NameLookup::Address& to = peer->lookup->Found();
            if (to.length == 0) {
                End(peer, DisconnectReason::HostUnreachable);
                continue;
            }
            peer->fd = socket(to.socket.ss_family, SOCK_STREAM | SOCK_CLOEXEC, 0);
            SetUp(peer->fd);
            peer->state = State::Connecting;
            if (connect(peer->fd, reinterpret_cast<const sockaddr*>(&to.socket), to.length) != 0 &&
                errno != EINPROGRESS)
                End(peer, DisconnectReason::ConnectionFailed, errno);
        }
    }

    void AcceptConnection() {
        sockaddr_storage from;
        socklen_t length = sizeof from;
        int fd = accept4(listening, reinterpret_cast<sockaddr*>(&from), &length, SOCK_CLOEXEC);
        if (fd < 0) return;
        SetUp(fd);
        auto peer = std::make_shared<Peer>();
        peer->host = shared_from_this();
        peer->fd = fd;
        char name[NI_MAXHOST] = "", port[NI_MAXSERV] = "0";
        getnameinfo(reinterpret_cast<sockaddr*>(&from), length, name, sizeof name, port, sizeof port,
                    NI_NUMERICHOST | NI_NUMERICSERV);
        peer->serverName = name;
        peer->serverPort = std::atoi(port);
        peer->state = State::Connected;
        peers.push_back(peer);
        events->Add({NetEvents::Kind::Connected, peer});
    }

    void Serve(const std::shared_ptr<Peer>& peer, short what) {
        if (peer->fd < 0) return;
        if (peer->state == State::Connecting && what) {
            int error = 0;
            socklen_t length = sizeof error;
            getsockopt(peer->fd, SOL_SOCKET, SO_ERROR, &error, &length);
            if (error) return End(peer, DisconnectReason::ConnectionFailed, error);
            peer->state = State::Connected;
            events->Add({NetEvents::Kind::Connected, peer});
        }
        if (what & (POLLIN | POLLHUP | POLLERR)) Read(peer);
        if (peer->fd >= 0) Write(peer);
    }

    void Read(const std::shared_ptr<Peer>& peer) {
        uint8_t bytes[65536];
        ssize_t count = recv(peer->fd, bytes, sizeof bytes, 0);
        if (count < 0 && (errno == EAGAIN || errno == EINTR)) return;
        if (count <= 0)
            return End(peer,
                       peer->state == State::Closing ? DisconnectReason::DisconnectPeerCalled
                                                     : DisconnectReason::RemoteConnectionClose,
                       count < 0 ? errno : 0);
        if (peer->state != State::Connected) return;

        auto& received = peer->received;
        received.insert(received.end(), bytes, bytes + count);
        size_t at = 0;
        while (received.size() - at >= 4) {
            size_t length =
                received[at] << 24u | received[at + 1] << 16 | received[at + 2] << 8 | received[at + 3];
            if (length < 1 || length > MaxMessageSize) {
                LogError("TCP: {} sends a message of {} bytes, the connection ends", peer->Address(), length);
                return End(peer, DisconnectReason::DisconnectPeerCalled);
            }
            if (received.size() - at - 4 < length) break;
            auto begin = received.begin() + at + 4;
            events->Add({NetEvents::Kind::Message, peer, {begin, begin + length}});
            at += 4 + length;
        }
        received.erase(received.begin(), received.begin() + at);
    }

    void Write(const std::shared_ptr<Peer>& peer) {
        auto& unsent = peer->unsent;
        if (!unsent.empty()) {
            ssize_t count = send(peer->fd, unsent.data(), unsent.size(), MSG_NOSIGNAL);
            if (count > 0) unsent.erase(unsent.begin(), unsent.begin() + count);
            if (unsent.size() > kMaxUnsent) return End(peer, DisconnectReason::Timeout);
        }
        if (unsent.empty() && peer->state == State::Closing)
            End(peer, DisconnectReason::DisconnectPeerCalled);
    }

    void EndOverduePeers() {
        auto now = SteadyClock::now();
        for (size_t i = peers.size(); i-- > 0;) {
            std::shared_ptr<Peer> peer = peers[i];
            if (peer->state == State::Connected) continue;
            if (peer->state == State::Closing &&
                (peer->fd < 0 || peer->unsent.empty() || now > peer->deadline))
                End(peer, DisconnectReason::DisconnectPeerCalled);
            else if (now > peer->deadline)
                End(peer, DisconnectReason::ConnectionFailed);
        }
    }

    void End(const std::shared_ptr<Peer>& peer, DisconnectReason reason, int error = 0) {
        if (peer->fd >= 0) close(std::exchange(peer->fd, -1));
        peer->state = State::Closed;
        events->Add({NetEvents::Kind::Disconnected, peer, {}, {reason, error, {}}});
        std::erase(peers, std::shared_ptr<Peer>(peer));
    }

    void Start() {
        thread = std::thread([this] { Run(); });
    }

    void Stop() {
        {
            std::lock_guard lock(mutex);
            isStopping = true;
            Wake();
        }
        if (thread.joinable()) thread.join();
        std::lock_guard lock(mutex);
        if (listening >= 0) close(std::exchange(listening, -1));
        for (const auto& peer : peers) {
            if (peer->fd >= 0) {
                if (!peer->unsent.empty())
                    send(peer->fd, peer->unsent.data(), peer->unsent.size(), MSG_NOSIGNAL);
                close(std::exchange(peer->fd, -1));
            }
            peer->state = State::Closed;
        }
        peers.clear();
    }
};

TcpTransport::TcpTransport(std::shared_ptr<NetEvents> events)
    : NetTransport(std::move(events)), impl_(std::make_shared<Impl>()) {
    impl_->events = events_;
}

TcpTransport::~TcpTransport() { impl_->Stop(); }

void TcpTransport::Listen(const std::string& address, int port) {
    NameLookup lookup(address, port, AF_UNSPEC);
    const NameLookup::Address& own = lookup.Found();
    if (!lookup.IsDone() || own.length == 0) throw std::runtime_error("no address to listen on: " + address);
    int fd = socket(own.socket.ss_family, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    int yes = 1;
    setsockopt(fd, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    if (bind(fd, reinterpret_cast<const sockaddr*>(&own.socket), own.length) != 0 || listen(fd, 16) != 0) {
        close(fd);
        throw std::runtime_error("TCP port " + std::to_string(port) + " is taken");
    }
    impl_->listening = fd;
    impl_->Start();
}

std::shared_ptr<NetPeer> TcpTransport::Connect(const std::string& address, int port) {
    auto peer = std::make_shared<Impl::Peer>();
    peer->host = impl_;
    peer->serverName = address;
    peer->serverPort = port;
    peer->lookup.emplace(address, port, AF_UNSPEC);
    peer->deadline = SteadyClock::now() + kConnectTime;
    impl_->peers.push_back(peer);
    impl_->Start();
    impl_->Wake();
    return peer;
}

int TcpTransport::Port() const {
    sockaddr_storage own{};
    socklen_t length = sizeof own;
    char port[NI_MAXSERV] = "0";
    if (getsockname(impl_->listening, reinterpret_cast<sockaddr*>(&own), &length) == 0)
        getnameinfo(reinterpret_cast<sockaddr*>(&own), length, nullptr, 0, port, sizeof port, NI_NUMERICSERV);
    return std::atoi(port);
}

}  // namespace talvenor
