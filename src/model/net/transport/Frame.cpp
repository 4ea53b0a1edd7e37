#include "model/net/transport/Frame.h"

#include <stdexcept>

#include "engine/describe/MessagePack.h"

namespace talvenor {

namespace {

template <class T>
void Put(std::vector<uint8_t>& bytes, T value) {
    for (size_t i = 0; i < sizeof(T); ++i) bytes.push_back(static_cast<uint8_t>(value >> (8 * i)));
}

template <class T>
T Get(std::span<const uint8_t> bytes) {
    T value = 0;
    for (size_t i = 0; i < sizeof(T); ++i) value |= static_cast<T>(bytes[i]) << (8 * i);
    return value;
}

template <class Header>
void WriteCommonPart(FrameWriter& writer, const Header& header) {
    writer.PutUInt64(kHeaderHash<Header>);
    writer.PutInt32(static_cast<int>(header.NetType));
    writer.PutInt32(header.NetCommand);
    writer.PutInt32(header.RequestId);
}

void ReadCommonPart(FrameReader& reader, INetDataHeader& header) {
    header.NetType = static_cast<ENetType>(reader.GetInt32());
    header.NetCommand = reader.GetInt32();
    header.RequestId = reader.GetInt32();
}

}  // namespace

void FrameWriter::PutInt16(int16_t value) { Put(bytes_, static_cast<uint16_t>(value)); }
void FrameWriter::PutInt32(int32_t value) { Put(bytes_, static_cast<uint32_t>(value)); }
void FrameWriter::PutUInt64(uint64_t value) { Put(bytes_, value); }

void FrameWriter::PutInt32Array(std::span<const int32_t> values) {
    if (values.size() > UINT16_MAX) throw std::length_error("too many numbers for one array");
    PutInt16(static_cast<int16_t>(values.size()));
    for (int32_t value : values) PutInt32(value);
}

void FrameWriter::PutString(std::string_view text) {
    PutBytesWithLength({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
}

void FrameWriter::PutBytesWithLength(std::span<const uint8_t> bytes) {
    PutInt32(static_cast<int32_t>(bytes.size()));
    bytes_.insert(bytes_.end(), bytes.begin(), bytes.end());
}

void FrameWriter::PutBody(const Type& type, const void* value) {
    size_t lengthAt = bytes_.size();
    PutInt32(0);
    WriteMessagePack(type, value, bytes_);
    auto length = static_cast<uint32_t>(bytes_.size() - lengthAt - 4);
    for (size_t i = 0; i < 4; ++i) bytes_[lengthAt + i] = static_cast<uint8_t>(length >> (8 * i));
}

std::span<const uint8_t> FrameReader::Take(size_t count) {
    if (count > bytes_.size()) throw std::runtime_error("the frame ends too early");
    auto taken = bytes_.first(count);
    bytes_ = bytes_.subspan(count);
    return taken;
}

int16_t FrameReader::GetInt16() { return static_cast<int16_t>(Get<uint16_t>(Take(2))); }
int32_t FrameReader::GetInt32() { return static_cast<int32_t>(Get<uint32_t>(Take(4))); }
uint64_t FrameReader::GetUInt64() { return Get<uint64_t>(Take(8)); }

std::string FrameReader::GetString() {
    int32_t length = GetInt32();
    if (length <= 0) return {};
    auto bytes = Take(length);
    return {bytes.begin(), bytes.end()};
}

std::span<const uint8_t> FrameReader::GetBytesWithLength() {
    int32_t length = GetInt32();
    if (length < 0) throw std::runtime_error("the frame has a body of negative length");
    return Take(length);
}

void FrameReader::GetBody(const Type& type, void* value) {
    if (std::string error = ReadMessagePack(type, value, GetBytesWithLength()); !error.empty())
        throw std::runtime_error(error);
}

void WriteHeader(FrameWriter& writer, const RequestHeader& header) {
    WriteCommonPart(writer, header);
    writer.PutString(header.Token);
}

void WriteHeader(FrameWriter& writer, const ResponseHeader& header) {
    WriteCommonPart(writer, header);
    writer.PutInt32(header.Error);
}

const INetDataHeader& CommonPart(const AnyHeader& header) {
    return std::visit([](const auto& known) -> const INetDataHeader& { return known; }, header);
}

AnyHeader ReadHeader(FrameReader& reader) {
    uint64_t hash = reader.GetUInt64();
    if (hash == kHeaderHash<ResponseHeader>) {
        ResponseHeader header;
        ReadCommonPart(reader, header);
        header.Error = reader.GetInt32();
        return header;
    }
    RequestHeader header;
    if (hash == kHeaderHash<RequestHeader>) {
        ReadCommonPart(reader, header);
        header.Token = reader.GetString();
    }
    return header;
}

}  // namespace talvenor
