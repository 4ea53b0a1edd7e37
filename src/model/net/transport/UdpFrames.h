#pragma once

#include <chrono>
#include <cstddef>
#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <span>

struct _ENetPeer;

namespace talvenor {

/// The frames of one ENet connection, both ways. Each arrives once and in order, and small ones without long
/// delays even on a bad line.
///
/// ENet sends a lost packet again, but waits twice as long after each loss, which soon takes many seconds. So
/// copies of late frames are sent beside it without ENet's acknowledgement.
/// Numbers tell each side what the other has, and which packets it has seen before. Large frames aren't
/// copied, because they may not fit into one datagram. They can still be late.
class UdpFrames {
public:
    static constexpr size_t kHeaderSize = 8;  // bytes that a packet has in front of its frame

    explicit UdpFrames(uint8_t channel) : channel_(channel) {}

    void Send(_ENetPeer* to, std::span<const uint8_t> frame);
    /// Handles a packet of the channel. Returns its frame if that is the next one in order.
    std::optional<std::span<const uint8_t>> Receive(std::span<const uint8_t> packet);
    /// Call this after receiving. It acknowledges what has come, and sends copies of the oldest small
    /// frames that weren't acknowledged within `patience`.
    void Update(_ENetPeer* to, std::chrono::milliseconds patience);
    /// Acknowledges what has come, and sends nothing else. Call this before the connection ends.
    void SendAcknowledgement(_ENetPeer* to);
    /// Returns whether the other side has acknowledged all frames.
    bool AreAllAcknowledged() const { return unacknowledged_.empty(); }
    /// Returns the memory of frames that the other side hasn't acknowledged.
    size_t UnacknowledgedBytes() const { return unacknowledgedBytes_; }

private:
    struct Sent;
    void Put(_ENetPeer* to, const std::shared_ptr<Sent>& sent, uint32_t flag) const;

    uint8_t channel_;
    uint32_t sentCount_ = 0, receivedCount_ = 0;
    std::deque<std::shared_ptr<Sent>> unacknowledged_;
    size_t unacknowledgedBytes_ = 0;
    bool mustAcknowledge_ = false;
};

}  // namespace talvenor
