#include "battle/replay/Recording.h"

#include "battle/replay/ReplayPackets.h"
#include "engine/io/Gzip.h"

namespace talvenor {

void Recording::Add(Packet packet) {
    bytes_.insert(bytes_.end(), packet.begin(), packet.end());
    ends_.push_back(static_cast<uint32_t>(bytes_.size()));
}

Recording::Packet Recording::operator[](size_t i) const {
    const uint32_t begin = i == 0 ? 0 : ends_[i - 1];
    return {bytes_.data() + begin, ends_[i] - begin};
}

std::string Recording::Pack(int frameRate) const {
    ReplaySnapshotData data;
    data.frameRate = frameRate;
    for (size_t i = 0; i < Size(); ++i) {
        const Packet packet = (*this)[i];
        data.list.emplace_back(packet.begin(), packet.end());
    }
    const std::vector<uint8_t> bytes = ToMessagePack(data);
    return Gzip({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

std::optional<Recording> Recording::Unpack(std::string_view file) {
    constexpr size_t kMax = 8 << 20;  // bytes; ten times as many as the longest battle has
    const std::optional<std::string> bytes = Gunzip(file, kMax);
    if (!bytes) return std::nullopt;
    return Read({reinterpret_cast<const uint8_t*>(bytes->data()), bytes->size()});
}

std::optional<Recording> Recording::Read(std::span<const uint8_t> bytes) {
    Result<ReplaySnapshotData> data = FromMessagePack<ReplaySnapshotData>(bytes);
    if (!data || data->list.empty()) return std::nullopt;
    Recording recording;
    for (const List<uint8_t>& packet : data->list) recording.Add(Packet(packet.data(), packet.size()));
    return recording;
}

}  // namespace talvenor
