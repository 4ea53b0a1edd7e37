#pragma once

namespace talvenor {

struct PlatformUtils {
    /// No window and no sound: the program plays battles for a server or a test. Nothing is drawn then, and
    /// what only the eye needs is not even made.
    static bool IsHeadless() { return isHeadless; }
    static inline bool isHeadless = false;
};

}  // namespace talvenor
