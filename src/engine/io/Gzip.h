#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace talvenor {

/// Packs bytes as small as zlib can make them.
std::string Gzip(std::string_view bytes);
/// Unpacks bytes. Returns nullopt if they are damaged, or would become more than `most`: a few packed ones
/// can stand for gigabytes.
std::optional<std::string> Gunzip(std::string_view packed, size_t most = 64 << 20);

}  // namespace talvenor
