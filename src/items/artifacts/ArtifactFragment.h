#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// Artifacts are found in pieces: what a reward names as one comes, and is shown, as a fragment of it. Any
/// other item is itself.
inline std::string AsFound(std::string_view itemId) {
    const bool isWhole = itemId.starts_with("ZEUS_") && !itemId.ends_with("_FRAGMENT");
    return std::string(itemId) + (isWhole ? "_FRAGMENT" : "");
}

}  // namespace talvenor
