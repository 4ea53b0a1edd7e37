#pragma once

#include <string>
#include <string_view>

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(CompressionLevel, int, None, Optimal)

/// Compresses bytes to the gzip format, and back. Throws if the data is damaged.
struct Compression {
    static std::string CompressDataIonicZlib(std::string_view bytes);
    static std::string DecompressDataIonicZlib(std::string_view packed);
    /// `None` returns the bytes as they are.
    static std::string CompressData(std::string_view bytes, CompressionLevel level);
    static std::string DecompressData(std::string_view packed, CompressionLevel level);
};

}  // namespace talvenor
