#include "model/net/transport/UdpFrames.h"

#include <enet/enet.h>

#include <algorithm>
#include <cstring>
#include <utility>
#include <vector>

namespace talvenor {
namespace {

using SteadyClock = std::chrono::steady_clock;

/// The header of each frame, in network byte order. A packet with nothing but this header only acknowledges
/// frames.
struct Numbers {
    uint32_t own, acknowledgedCount;
};
static_assert(sizeof(Numbers) == UdpFrames::kHeaderSize);

}  // namespace

struct UdpFrames::Sent {
    std::vector<uint8_t> bytes;
    SteadyClock::time_point last;

    size_t Room() const { return sizeof *this + bytes.size(); }
};

void UdpFrames::Send(ENetPeer* to, std::span<const uint8_t> frame) {
    auto sent = std::make_shared<Sent>();
    const Numbers numbers{htonl(sentCount_++), htonl(receivedCount_)};
    mustAcknowledge_ = false;
    sent->bytes.resize(sizeof numbers + frame.size());
    std::memcpy(sent->bytes.data(), &numbers, sizeof numbers);
    std::ranges::copy(frame, sent->bytes.begin() + sizeof numbers);
    unacknowledged_.push_back(sent);
    unacknowledgedBytes_ += sent->Room();
    Put(to, sent, ENET_PACKET_FLAG_RELIABLE);
}

void UdpFrames::Put(ENetPeer* to, const std::shared_ptr<Sent>& sent, uint32_t flag) const {
    sent->last = SteadyClock::now();
    ENetPacket* packet =
        enet_packet_create(sent->bytes.data(), sent->bytes.size(), flag | ENET_PACKET_FLAG_NO_ALLOCATE);
    if (!packet) return;
    packet->userData = new std::shared_ptr(sent);
    packet->freeCallback = [](ENetPacket* done) {
        delete static_cast<std::shared_ptr<Sent>*>(done->userData);
    };
    if (enet_peer_send(to, channel_, packet) != 0) enet_packet_destroy(packet);
}

std::optional<std::span<const uint8_t>> UdpFrames::Receive(std::span<const uint8_t> packet) {
    Numbers numbers{};
    if (packet.size() < sizeof numbers) return std::nullopt;
    std::memcpy(&numbers, packet.data(), sizeof numbers);
    const uint32_t firstUnacknowledged = sentCount_ - static_cast<uint32_t>(unacknowledged_.size());
    if (uint32_t read = ntohl(numbers.acknowledgedCount) - firstUnacknowledged;
        read <= unacknowledged_.size())
        for (; read > 0; --read) {
            unacknowledgedBytes_ -= unacknowledged_.front()->Room();
            unacknowledged_.pop_front();
        }
    if (packet.size() == sizeof numbers) return std::nullopt;

    const auto ahead = static_cast<int32_t>(ntohl(numbers.own) - receivedCount_);
    mustAcknowledge_ |= ahead <= 0;
    if (ahead != 0) return std::nullopt;  // received before, or earlier ones are still missing
    ++receivedCount_;
    return packet.subspan(sizeof numbers);
}

void UdpFrames::SendAcknowledgement(ENetPeer* to) {
    if (!std::exchange(mustAcknowledge_, false)) return;
    auto news = std::make_shared<Sent>();
    const Numbers numbers{0, htonl(receivedCount_)};
    news->bytes.resize(sizeof numbers);
    std::memcpy(news->bytes.data(), &numbers, sizeof numbers);
    Put(to, news, ENET_PACKET_FLAG_UNSEQUENCED);
}

void UdpFrames::Update(ENetPeer* to, std::chrono::milliseconds patience) {
    constexpr size_t kMax = 8;         // frames at once; later ones can't be read before these
    constexpr size_t kLargest = 1000;  // bytes that surely fit into one datagram
    SendAcknowledgement(to);
    const auto now = SteadyClock::now();
    for (size_t i = 0; i < std::min(unacknowledged_.size(), kMax); ++i)
        if (now - unacknowledged_[i]->last >= patience && unacknowledged_[i]->bytes.size() <= kLargest)
            Put(to, unacknowledged_[i], ENET_PACKET_FLAG_UNSEQUENCED);
}

}  // namespace talvenor
