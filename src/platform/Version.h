#pragma once

#include <string_view>

namespace talvenor {

/// What players and the stores call this release, and its running number there.
inline constexpr std::string_view kVersion = "0.1.0";
inline constexpr int kBuildNumber = 1;

}  // namespace talvenor
