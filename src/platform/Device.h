#pragma once

#include <string>

namespace talvenor {

/// What the device says of itself.
struct Device {
    /// The same at every start.
    static std::string UniqueIdentifier();
    static std::string Model();
    static std::string OperatingSystem();
    static bool IsAndroid();
    static bool IsIos();
};

}  // namespace talvenor
