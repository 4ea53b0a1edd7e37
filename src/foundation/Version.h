#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// What players and the stores call this release, and its running number there.
inline constexpr std::string_view kVersion = "0.1.0";
inline constexpr int kBuildNumber = 1;
/// ".1", behind the version.
inline std::string GetBundleVersionCode() { return "." + std::to_string(kBuildNumber); }

}  // namespace talvenor
