#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace talvenor {

/// As small as zlib can make it.
std::string Gzip(std::string_view bytes);
/// None when the bytes are damaged or would become more than `most`: a few packed ones can stand for
/// gigabytes.
std::optional<std::string> Gunzip(std::string_view packed, size_t most = 64 << 20);

}  // namespace talvenor
