#pragma once

#include <chrono>
#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <span>

struct _ENetPeer;

namespace talvenor {

/// The frames of one ENet connection, both ways: each arrives once, in its turn, and soon even on a bad line.
///
/// ENet repeats a lost packet, but after each loss it waits twice as long, and that soon is longer than
/// anybody waits for an answer. So copies of late frames go beside it, which nobody has to acknowledge;
/// numbers tell each side what the other has and which packets it has seen before.
class UdpFrames {
public:
    explicit UdpFrames(uint8_t channel) : channel_(channel) {}

    void Send(_ENetPeer* to, std::span<const uint8_t> frame);
    /// What came on the channel; holds a frame when it was the next one.
    std::optional<std::span<const uint8_t>> Receive(std::span<const uint8_t> packet);
    /// After receiving: says what has come, and sends again what should have arrived by now.
    void Update(_ENetPeer* to, std::chrono::milliseconds patience);
    /// Only the first of that, before the connection ends.
    void TellWhatHasCome(_ENetPeer* to);
    /// Whether the other side has all frames, as far as it has said.
    bool AreAllRead() const { return unread_.empty(); }
    /// What it takes to keep the frames that the other side hasn't read.
    size_t Unread() const { return unreadRoom_; }

private:
    struct Sent;
    void Put(_ENetPeer* to, const std::shared_ptr<Sent>& sent, uint32_t flag) const;

    uint8_t channel_;
    uint32_t sentCount_ = 0, readCount_ = 0;
    std::deque<std::shared_ptr<Sent>> unread_;  // by the other side, as far as it has said
    size_t unreadRoom_ = 0;
    bool hasNews_ = false;  // the other side doesn't know yet how many were read
};

}  // namespace talvenor
