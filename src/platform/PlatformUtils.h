#pragma once

namespace talvenor {

struct PlatformUtils {
    /// True if there is no window and no sound, because the program plays battles for a server or a test.
    /// Then nothing is drawn, and purely visual things are not even made.
    static bool IsHeadless() { return isHeadless; }
    static inline bool isHeadless = false;
};

}  // namespace talvenor
