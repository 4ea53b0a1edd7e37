#include "engine/io/Gzip.h"

#include <zlib.h>

#include <algorithm>

namespace talvenor {
namespace {

constexpr int kGzipFormat = 15 + 16;  // the largest window, with gzip's header

Bytef* Begin(std::string_view bytes) { return reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data())); }

}  // namespace

std::string Gzip(std::string_view bytes) {
    z_stream stream{};
    if (deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, kGzipFormat, 9, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = Begin(bytes);
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = Begin(packed);
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::optional<std::string> Gunzip(std::string_view packed, size_t most) {
    z_stream stream{};
    if (inflateInit2(&stream, kGzipFormat) != Z_OK) throw std::bad_alloc();
    stream.next_in = Begin(packed);
    stream.avail_in = static_cast<uInt>(packed.size());
    std::string bytes;
    int state = Z_OK;
    while (state == Z_OK && bytes.size() <= most) {
        size_t done = bytes.size();
        bytes.resize(std::min(most + 1, std::max<size_t>(done * 2, 4096)));
        stream.next_out = Begin(bytes) + done;
        stream.avail_out = static_cast<uInt>(bytes.size() - done);
        state = inflate(&stream, Z_NO_FLUSH);
        bytes.resize(bytes.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    if (state != Z_STREAM_END || bytes.size() > most) return std::nullopt;
    return bytes;
}

}  // namespace talvenor
