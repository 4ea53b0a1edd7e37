#pragma once

#include <chrono>
#include <memory>
#include <string>

#include "model/net/transport/NetPeer.h"

namespace talvenor {

class NetEvents;

/// Has a thread of its own, so connections survive while the game is busy loading.
/// The destructor ends all connections.
class NetTransport {
public:
    virtual ~NetTransport() = default;

protected:
    explicit NetTransport(std::shared_ptr<NetEvents> events) : events_(std::move(events)) {}
    std::shared_ptr<NetEvents> events_;
};

/// Timeouts and limits of a UDP connection.
struct UdpParams {
    std::chrono::milliseconds UpdateTime{15}, DisconnectTimeout{10000}, PingInterval{1000},
        ReconnectDelay{500};
    int MaxConnectAttempts = 10;
    size_t MaxMessageSize = 4 << 20;
};

/// Reliable UDP. A client is only connected once it has shown the right key.
class UdpTransport : public NetTransport {
public:
    explicit UdpTransport(std::shared_ptr<NetEvents> events, const UdpParams& params = {});
    ~UdpTransport() override;

    /// Port 0 stands for any free port. Listen throws if the port is taken. Connect takes another one if
    /// `clientPort` is taken. Both throw if `address` is empty.
    void Listen(const std::string& address, int port, const std::string& key);
    std::shared_ptr<NetPeer> Connect(const std::string& address, int port, const std::string& key,
                                     int clientPort = 0);
    int Port() const;

private:
    struct Impl;
    std::shared_ptr<Impl> impl_;
};

/// TCP: each frame with its length in front, in 4 big-endian bytes.
class TcpTransport : public NetTransport {
public:
    static constexpr size_t MaxMessageSize = 32768;

    explicit TcpTransport(std::shared_ptr<NetEvents> events);
    ~TcpTransport() override;

    void Listen(const std::string& address, int port);
    std::shared_ptr<NetPeer> Connect(const std::string& address, int port);
    int Port() const;

private:
    struct Impl;
    std::shared_ptr<Impl> impl_;
};

}  // namespace talvenor
