#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/describe/TypeOf.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

/// Writes the bytes of a frame. Reset keeps the memory for the next one.
class FrameWriter {
public:
    FrameWriter() { bytes_.reserve(64); }
    void Reset() { bytes_.clear(); }

    void PutBool(bool value) { bytes_.push_back(value); }
    void PutInt16(int16_t value);
    void PutInt32(int32_t value);
    /// Writes the values, with their count in front as 16 bits.
    void PutInt32Array(std::span<const int32_t> values);
    void PutUInt64(uint64_t value);
    void PutString(std::string_view text);
    void PutBytesWithLength(std::span<const uint8_t> bytes);
    /// Writes a described value as MessagePack, with its length in front.
    void PutBody(const Type& type, const void* value);

    std::span<const uint8_t> Bytes() const { return bytes_; }

private:
    std::vector<uint8_t> bytes_;
};

/// Reads a received frame. Throws if it ends too early.
class FrameReader {
public:
    explicit FrameReader(std::span<const uint8_t> bytes) : bytes_(bytes) {}

    int16_t GetInt16();
    int32_t GetInt32();
    uint64_t GetUInt64();
    std::string GetString();  // a negative length is an empty text
    /// Returns bytes that stay valid as long as the frame.
    std::span<const uint8_t> GetBytesWithLength();
    void GetBody(const Type& type, void* value);

    size_t AvailableBytes() const { return bytes_.size(); }

private:
    std::span<const uint8_t> Take(size_t count);

    std::span<const uint8_t> bytes_;
};

/// 64-bit FNV-1a over UTF-16 units.
struct HashName {
    static constexpr uint64_t GetHash(std::u16string_view name) {
        uint64_t hash = 0xCBF29CE484222325;
        for (char16_t unit : name) hash = (hash ^ unit) * 0x100000001B3;
        return hash;
    }
};

/// A header begins with the hash of its name. The names are part of the protocol: they stay, whatever the
/// classes are called here.
template <class Header>
inline constexpr uint64_t kHeaderHash = 0;
template <>
inline constexpr uint64_t kHeaderHash<RequestHeader> =
    HashName::GetHash(u"Share.NetworkV2.TransportData.Header.RequestHeader");
template <>
inline constexpr uint64_t kHeaderHash<ResponseHeader> =
    HashName::GetHash(u"Share.NetworkV2.TransportData.Header.ResponseHeader");

void WriteHeader(FrameWriter& writer, const RequestHeader& header);
void WriteHeader(FrameWriter& writer, const ResponseHeader& header);

/// Writes the whole frame of a message: writer.Reset(); WriteFrame(writer, message);
template <class Message>
void WriteFrame(FrameWriter& writer, const Message& message) {
    WriteHeader(writer, message.Header);
    writer.PutBody(TypeOf<Message>::value, &message);
}

/// The header of a received frame, which can be of either kind.
using AnyHeader = std::variant<RequestHeader, ResponseHeader>;
/// Returns what both kinds of header have.
const INetDataHeader& CommonPart(const AnyHeader& header);
/// Reads the header. Returns an empty request header if the kind is unknown.
AnyHeader ReadHeader(FrameReader& reader);

}  // namespace talvenor
