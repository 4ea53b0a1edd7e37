#include "model/net/transport/NetServer.h"

#include "model/net/transport/NetEvents.h"
#include "model/net/transport/NetTransport.h"
#include "model/net/transport/WakeEvent.h"

namespace talvenor {

NetServer::NetServer(NetListener& listener) : listener_(listener), events_(std::make_shared<NetEvents>()) {}
NetServer::~NetServer() { Stop(); }

void NetServer::Start(const std::string& address, int port, const std::string& key, bool takesTcp) {
    Stop();
    // A free UDP port may be taken for TCP, so this tries several.
    for (int attempt = 0;; ++attempt) {
        udp_ = std::make_unique<UdpTransport>(events_);
        udp_->Listen(address, port, key);
        if (!takesTcp) return;
        tcp_ = std::make_unique<TcpTransport>(events_);
        try {
            return tcp_->Listen(address, udp_->Port());
        } catch (...) {
            if (port != 0 || attempt == 20) {
                Stop();
                throw;
            }
        }
    }
}

void NetServer::Stop() {
    udp_.reset();
    tcp_.reset();
    events_->Clear();
}

int NetServer::Port() const { return udp_ ? udp_->Port() : 0; }

void NetServer::Update(std::chrono::milliseconds wait) {
    constexpr std::chrono::milliseconds kMax{20};
    if (wait.count() > 0) WakeEvent::Wait(wait);
    const auto end = std::chrono::steady_clock::now() + kMax;
    while (events_->Deliver(listener_, 1))
        if (std::chrono::steady_clock::now() >= end) return WakeEvent::Notify();
}

}  // namespace talvenor
