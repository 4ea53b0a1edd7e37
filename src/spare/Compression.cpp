/*
 * Wraps the gzip functions, turning a failed unpacking into an exception.
 */
#include "spare/Compression.h"

#include <stdexcept>

#include "engine/io/Gzip.h"

namespace talvenor {

std::string Compression::CompressDataIonicZlib(std::string_view bytes) { return Gzip(bytes); }

std::string Compression::DecompressDataIonicZlib(std::string_view packed) {
    auto bytes = Gunzip(packed);
    if (!bytes) throw std::runtime_error("the packed data are damaged");
    // Without the move, the text inside the result would be copied.
    return std::move(*bytes);
}

// The level isn't recorded in the output, so the caller has to pass a matching one to
// DecompressData. `Optimal` is the one that packs.
std::string Compression::CompressData(std::string_view bytes, CompressionLevel level) {
    return level == CompressionLevel::None ? std::string(bytes) : CompressDataIonicZlib(bytes);
}
std::string Compression::DecompressData(std::string_view packed, CompressionLevel level) {
    return level == CompressionLevel::None ? std::string(packed) : DecompressDataIonicZlib(packed);
}

}  // namespace talvenor
