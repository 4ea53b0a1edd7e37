#pragma once

namespace talvenor {

struct PlatformUtils {
    /// True if the program plays battles without a window and sound. Then purely visual things are not even
    /// made.
    static bool IsHeadless() { return isHeadless; }
    static inline bool isHeadless = false;
};

}  // namespace talvenor
