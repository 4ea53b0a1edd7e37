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

/// Why a connection ended or couldn't be made.
ENUM(DisconnectReason, int, ConnectionFailed, Timeout, HostUnreachable, NetworkUnreachable,
     RemoteConnectionClose, DisconnectPeerCalled, ConnectionRejected)

struct DisconnectInfo {
    DisconnectReason Reason{};
    int SocketErrorCode = 0;
    std::vector<uint8_t> AdditionalData;  // the other side's last words, such as a KickReason
};

/// One connection, seen from either end. Owners keep it as long as they like. Sending does nothing unless it
/// is connected.
class NetPeer {
public:
    virtual ~NetPeer() = default;

    /// Sends one frame, reliably and in order. The bytes are copied.
    virtual void Send(std::span<const uint8_t> frame) = 0;
    /// Sends at once what otherwise waits for a few milliseconds.
    virtual void Flush() {}
    /// Ends the connection after sending everything that still waits. TCP can't send `lastWords`.
    virtual void Disconnect(std::span<const uint8_t> lastWords = {}) = 0;

    /// Returns the memory of received frames that haven't been handled yet. When it is too much, the
    /// transport accepts no more, so the other side has to wait.
    size_t Unread() const { return unread_; }
    static constexpr size_t kMaxUnread = 8 << 20;
    bool IsFull() const { return unread_ > kMaxUnread; }

    virtual bool IsConnected() const = 0;
    /// Returns whether the other side has acknowledged all frames, even after the connection has ended.
    /// Always false over TCP.
    virtual bool IsAllDelivered() const { return false; }
    /// Returns the address of the other side, such as "127.0.0.1:5000".
    virtual std::string Address() const = 0;

private:
    friend class NetEvents;
    std::atomic<size_t> unread_ = 0;
};

/// Receives the events of connections, one call at a time, on the owner's thread.
class NetListener {
public:
    virtual ~NetListener() = default;
    virtual void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) = 0;
    /// Each message of a transport is one frame.
    virtual void OnPeerMessage(const std::shared_ptr<NetPeer>& peer, FrameReader& frame) = 0;
    /// Also called when a connection couldn't be made.
    virtual void OnPeerDisconnected(const std::shared_ptr<NetPeer>& peer, const DisconnectInfo& info) = 0;
};

}  // namespace talvenor
