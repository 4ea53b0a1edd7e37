#pragma once

#include <string>

namespace talvenor {

/// Information about the device.
struct Device {
    /// Returns an id that is the same at every start.
    static std::string UniqueIdentifier();
    static std::string Model();
    static std::string OperatingSystem();
    static bool IsAndroid();
    static bool IsIos();
};

}  // namespace talvenor
