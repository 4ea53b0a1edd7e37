#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "battle/replay/ReplayType.h"
#include "engine/describe/MessagePack.h"

namespace talvenor {

/// A battle as packets, in the order they were made. A mark ends the packets of each step.
class Recording {
public:
    using Packet = std::span<const uint8_t>;
    static constexpr uint8_t kBattle = 0;  // the id of the battle itself

    /// Adds a packet for the participant with this id.
    template <class T>
    void Add(uint8_t id, ReplayType type, T packet) {
        packet.replayObjectId = id;
        packet.replayType = type;
        WriteMessagePack(TypeOf<T>::value, &packet, bytes_);
        ends_.push_back(static_cast<uint32_t>(bytes_.size()));
    }
    void Add(Packet packet);
    void EndStep() { Add(Packet(&kMark, 1)); }

    size_t Size() const { return ends_.size(); }
    Packet operator[](size_t i) const;
    static bool IsMark(Packet packet) { return packet.size() == 1 && packet[0] == kMark; }

    /// Write and read a replay file.
    std::string Pack(int frameRate) const;
    static std::optional<Recording> Unpack(std::string_view file);
    /// Reads the unpacked content of a replay file.
    static std::optional<Recording> Read(std::span<const uint8_t> bytes);

private:
    static constexpr uint8_t kMark = 255;

    // All packets in one block, because a battle has many thousands of them.
    std::vector<uint8_t> bytes_;
    std::vector<uint32_t> ends_;
};

}  // namespace talvenor
