#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/describe/Enum.h"

namespace talvenor {

class FrameReader;

/// Why a connection ended, or never stood.
ENUM(DisconnectReason, int, ConnectionFailed, Timeout, HostUnreachable, NetworkUnreachable,
     RemoteConnectionClose, DisconnectPeerCalled, ConnectionRejected)

struct DisconnectInfo {
    DisconnectReason Reason{};
    int SocketErrorCode = 0;
    std::vector<uint8_t> AdditionalData;  // the other side's last words, such as a KickReason
};

/// One connection, seen from either end. Owners keep it as long as they like; once it has ended, sending does
/// nothing.
class NetPeer {
public:
    virtual ~NetPeer() = default;

    /// Sends one frame, reliably and in order. The bytes are copied.
    virtual void Send(std::span<const uint8_t> frame) = 0;
    /// Sends at once what otherwise waits for a few milliseconds.
    virtual void Flush() {}
    /// Ends the connection after what was sent before has arrived. Over TCP there are no last words.
    virtual void Disconnect(std::span<const uint8_t> lastWords = {}) = 0;

    /// The room that frames take which have come and wait to be read. When it's too much the other side has
    /// to wait, too.
    size_t Unread() const { return unread_; }
    static constexpr size_t kMaxUnread = 8 << 20;
    bool IsFull() const { return unread_ > kMaxUnread; }

    virtual bool IsConnected() const = 0;
    /// Whether the other side has got all that was sent; still known when the connection has ended. TCP can't
    /// tell.
    virtual bool HasArrived() const { return false; }
    /// "127.0.0.1:5000"
    virtual std::string Address() const = 0;

private:
    friend class NetEvents;
    std::atomic<size_t> unread_ = 0;
};

/// Told of what happens on connections, one call at a time, inside an Update on its own thread.
class NetListener {
public:
    virtual ~NetListener() = default;
    virtual void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) = 0;
    /// Each message of a transport is one frame.
    virtual void OnPeerMessage(const std::shared_ptr<NetPeer>& peer, FrameReader& frame) = 0;
    /// Also when a connection could not be made.
    virtual void OnPeerDisconnected(const std::shared_ptr<NetPeer>& peer, const DisconnectInfo& info) = 0;
};

}  // namespace talvenor
