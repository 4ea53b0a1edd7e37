#pragma once

#include <string>
#include <string_view>

namespace talvenor {

/// kVersion is the version that players and the app stores see. kBuildNumber counts the builds in the stores.
inline constexpr std::string_view kVersion = "0.1.0";
inline constexpr int kBuildNumber = 1;
/// Returns the build number as a suffix for the version, such as ".1".
inline std::string GetBundleVersionCode() { return "." + std::to_string(kBuildNumber); }

}  // namespace talvenor
