#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// The version that players and the stores see, and its running number in the stores.
inline constexpr std::string_view kVersion = "0.1.0";
inline constexpr int kBuildNumber = 1;
/// ".1", behind the version.
inline std::string GetBundleVersionCode() { return "." + std::to_string(kBuildNumber); }

}  // namespace talvenor
