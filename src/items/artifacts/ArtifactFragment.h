#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// Returns the id of an artifact's fragments, or any other id unchanged.
inline std::string ToFragmentId(std::string_view itemId) {
    const bool isWhole = itemId.starts_with("ZEUS_") && !itemId.ends_with("_FRAGMENT");
    return std::string(itemId) + (isWhole ? "_FRAGMENT" : "");
}

}  // namespace talvenor
